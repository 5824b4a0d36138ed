using System.Numerics;

namespace Touchline;

// How pass and dribble decisions see him.
partial class PlayerBase : IFootballer
{
    /// <summary>The dribble system's latest decision for him.</summary>
    public DecideAction LastDribbleAction { get; set; }

    /// <summary>Runs once when the clip under way has ended.</summary>
    public Action? ActionNext;

    Vector3 IFootballer.Facing => PlayerController.Forward;
    Positions IFootballer.Role => MatchPlayer.Position;
    int IFootballer.PassingSkill => MatchPlayer.Player.passing;
    int IFootballer.LongBallSkill => MatchPlayer.Player.longBall;
    bool IFootballer.IsOffside => m_isInOffside || CaughtInOffside;
    float IFootballer.LastWallPassTime => LastWallPassTime;
}
