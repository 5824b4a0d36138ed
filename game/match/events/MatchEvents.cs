using System.Numerics;

namespace Touchline;

// The course of the match: whistles, restarts, goals on the board, the clock and the sides' tactics.

/// <summary>Only at minute 0, before the <see cref="KickOffEvent"/>.</summary>
public sealed record FirstWhistleEvent : IBaseEvent;

public sealed record KickOffEvent : IBaseEvent;

public sealed record RefereeShortWhistleEvent : IBaseEvent;

public sealed record RefereeLongWhistleEvent : IBaseEvent;

/// <summary>At the end of every half; the <see cref="FinalWhistleEvent"/> follows.</summary>
public sealed record RefereeLastWhistleEvent : IBaseEvent;

/// <summary>Every half ends with one; EndMatch tells whether the match is over.</summary>
public sealed record FinalWhistleEvent(TeamEntry HomeTeam, TeamEntry AwayTeam, bool EndMatch) : IBaseEvent;

/// <summary>Part as in <see cref="OutEvent"/>.</summary>
public sealed record CornerEvent(int Part) : IBaseEvent;

/// <summary>Team: 1 or 2, the side that takes it.</summary>
public sealed record FreeKickEvent(Vector3 Position, bool IsPenalty, bool IsDirect, int Team) : IBaseEvent;

/// <summary>A goal kick is given. Power is the ball's speed.</summary>
public sealed record ShootWentOutEvent(float Power) : IBaseEvent;

/// <summary>In match minutes, every fifth frame at most.</summary>
public readonly record struct GameTimeEvent(float GameTime) : IBaseEvent;

/// <summary>The goal is on the board. Side: true for the away side.</summary>
public readonly record struct GoalScoredEvent(bool Side, PlayerEntry Scorer, int Minute) : IBaseEvent;

public sealed record MatchDetailsEvent(MatchManager.MatchDetails matchDetails) : IBaseEvent;

public sealed record MatchInitializationCompletedEvent : IBaseEvent;

/// <summary>Null when the camera has lost its target.</summary>
public sealed record MatchCameraActiveEvent : IBaseEvent;

/// <summary>Null when the match goes on.</summary>
public sealed record MatchPauseEvent : IBaseEvent;

public sealed record SkipEvent : IBaseEvent;

public sealed record TeamChangedTactic(GameTeam Team, TacticPresetTypes TacticPreset) : IBaseEvent;
