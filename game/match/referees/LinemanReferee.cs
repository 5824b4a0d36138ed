using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Keeps level with an offside line, half a metre outside his touch line and within his half.</summary>
public sealed class LinemanReferee : AbstractReferee
{
    const float BesideLine = 0.5f;

    public bool Side; // true: the far touch line

    public LinemanReferee(MatchPlayer matchPlayer, GameTeam? gameTeam, Material? kitMaterial) : base(matchPlayer, gameTeam, kitMaterial) =>
        PlayerController.SetAsLineReferee();

    protected override void Follow(int fieldEndX, int fieldEndY, float deltaTime, float homeTeamOffSideLine, float awayTeamOffSideLine, Ball ball)
    {
        int half = fieldEndX / 2;
        float x = Side ? Math.Clamp(awayTeamOffSideLine, 0, half) : Math.Clamp(homeTeamOffSideLine, half, fieldEndX);
        LookTo(deltaTime, Side ? -Vector3.UnitZ : Vector3.UnitZ, Vector3.Zero);
        MoveTo(deltaTime, new(x, 0, Side ? fieldEndY + BesideLine : -BesideLine), false, MovementType.BestHeCanDo);
    }
}
