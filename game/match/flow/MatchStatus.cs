namespace Touchline;

/// <summary>State of the match. One value at a time, except in a goal celebration: Freeze and Special together.</summary>
[Flags]
public enum MatchStatus
{
    None = 0,
    NotPlaying = 1,
    WaitingForKickOff = 2, // ball placed for a restart, not yet played
    Playing = 4, // the ball is live and the clock runs
    Freeze = 8, // a restart is being prepared
    Special = 16, // intro, half-time, end of the match, celebration
    WaitingForFreeKick = 32 // a free kick or penalty is being taken
}

/// <summary>Kind of the present stoppage.</summary>
public enum eMatchFoul
{
    None = 0,
    Conner = 1,
    FreeKick = 2,
    Penalty = 3,
    Throwin = 4,
    GoalKick = 5,
    Goal = 6
}
