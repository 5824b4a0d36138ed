namespace Touchline;

/// <summary>The situation one side plays under.</summary>
public enum TeamBehaviour
{
    Defending = 0,
    Attacking = 1,
    BallChasing = 2, // loose, and nobody has held it yet
    WaitingForTeamGK = 3, // our goalkeeper has it in his hands
    WaitingForOpponentGK = 4,
    TeamThrowIn = 5,
    OpponentThrowIn = 6,
    ParameterCount = 7,
    TeamFreeKick = 8,
    OpponentFreeKick = 9
}
