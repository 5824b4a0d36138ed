namespace Touchline;

public sealed partial class MatchManager
{
    /// <summary>What a match is created from. True means that a side wears its away kit.</summary>
    public sealed class MatchDetails(TeamEntry home, TeamEntry away, bool homeKit, bool awayKit)
    {
        public readonly TeamEntry homeTeam = home, awayTeam = away;
        public readonly bool homeKitSelection = homeKit, awayKitSelection = awayKit;

        /// <summary>None for a replay.</summary>
        public UpcomingMatchEvent? matchEvent { get; }

        public MatchDetails(UpcomingMatchEvent matchEvent, bool homeKit, bool awayKit)
            : this(matchEvent.details.homeTeam, matchEvent.details.awayTeam, homeKit, awayKit) => this.matchEvent = matchEvent;
    }
}
