/*
 * Joins the player arrays of two sides into one read-only list without copying: Count and the
 * indexer ask the teams anew at each access, while a foreach keeps the two arrays it got at its
 * start.
 */
using System.Collections;

namespace Touchline;

/// <summary>Every footballer of the match, team 1 first: a view of the two sides as they stand now, without garbage.</summary>
public sealed class BothTeams(GameTeam team1, GameTeam team2) : IReadOnlyList<PlayerBase>
{
    /// <summary>
    /// Both teams are null here, so the null checks below yield empty arrays and Count is 0.
    /// </summary>
    public static readonly BothTeams Nobody = new(null!, null!);

    PlayerBase[] First => team1?.GamePlayers ?? [];
    PlayerBase[] Second => team2?.GamePlayers ?? [];

    public int Count => First.Length + Second.Length;
    /// <summary>
    /// With 11 players in the first side, index 11 gives the second side's first.
    /// </summary>
    public PlayerBase this[int index] => index < First.Length ? First[index] : Second[index - First.Length];

    public Walk GetEnumerator() => new(First, Second);
    IEnumerator<PlayerBase> IEnumerable<PlayerBase>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Walk(PlayerBase[] first, PlayerBase[] second) : IEnumerator<PlayerBase>
    {
        int _at = -1;

        public readonly PlayerBase Current => _at < first.Length ? first[_at] : second[_at - first.Length];
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => ++_at < first.Length + second.Length;
        public void Reset() => _at = -1;
        public readonly void Dispose() { }
    }
}
