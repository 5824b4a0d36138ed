using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A match official: a body like a footballer's that takes no part in play.</summary>
public abstract class AbstractReferee : PlayerBase
{
    protected AbstractReferee(MatchPlayer matchPlayer, GameTeam? gameTeam, Material? kitMaterial) : base(gameTeam!, matchPlayer, kitMaterial) =>
        PlayerController.IsPhysicsEnabled = false;

    /// <summary>One frame of movement; the offside lines are x coordinates.</summary>
    public abstract void RefereeBehave(int fieldEndX, int fieldEndY, MatchStatus matchStatus, float deltaTime, float homeTeamOffSideLine, float awayTeamOffSideLine, Ball ball);
}
