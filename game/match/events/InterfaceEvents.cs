namespace Touchline;

// A screen opens on the event that belongs to it and closes on null.

public sealed record BigLoadingEvent : IBaseEvent;

/// <summary>Every open screen closes.</summary>
public sealed record CloseAllPanelsEvent : IBaseEvent;

public sealed record ErrorEvent(string Error) : IBaseEvent;

public sealed record InfoboardEvent : IBaseEvent;

/// <summary>Message is a text key; without one only the loading screen shows.</summary>
public sealed record LoadingEvent(string? Message = null) : IBaseEvent;

public sealed record MainMenuEvent : IBaseEvent;

public sealed record MatchCompleteEvent : IBaseEvent;

/// <summary>The kits that the two sides wear in this match.</summary>
public sealed record MatchKitsEvent(KitEntry HomeTeamKit, KitEntry AwayTeamKit) : IBaseEvent;

public sealed record MatchStatisticsEvent : IBaseEvent;

public sealed record OptionsEvent : IBaseEvent;

public sealed record ShowScoreboardEvent : IBaseEvent;

public sealed record UpcomingMatchEvent(MatchCreateRequest details) : IBaseEvent;

public sealed record UIClickEvent : IBaseEvent;

public sealed record UIPointerEnterEvent : IBaseEvent;

public sealed record UIPointerExitEvent : IBaseEvent;
