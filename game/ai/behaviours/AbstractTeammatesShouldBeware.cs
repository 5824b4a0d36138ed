/*
 * Pairs ranks: a man's place, counted from the back of his side, gives him the opponent of the
 * same place, counted from the front. ShouldIBeware counts the place and Attacker picks the
 * opponent. Both break ties by list order, so that men with equal progress still get different
 * places and different attackers.
 */
namespace Touchline;

/// <summary>Shares out the most advanced opponents among the deepest men while a side attacks.</summary>
public abstract class AbstractTeammatesShouldBeware : BallChasingBehaviour
{
    const int MAX_MARKING = 3;

    /// <summary>The deepest man takes the most advanced attacker, the second the second; whoever is left over is free.</summary>
    public (bool MustMark, PlayerBase? Attacker) ShouldIBeware(bool ignoreOffside)
    {
        int place = 0;
        bool isBeforeMe = true;
        foreach (var mate in teammates)
        {
            if (mate == Player) isBeforeMe = false;
            else if (!mate.IsGK && (mate.PlayerFieldProgress < Player.PlayerFieldProgress || (isBeforeMe && mate.PlayerFieldProgress == Player.PlayerFieldProgress))) place++;
        }
        if (place >= MAX_MARKING || Player.IsGK) return (false, null);
        var attacker = Attacker(place, ignoreOffside);
        return (attacker != null, attacker);
    }

    /// <summary>
    /// Searches in rounds instead of sorting: each takes the most advanced opponent who comes after
    /// the last one chosen. With 0.8, 0.6 and 0.6, place 2 goes through 0.8 and the first 0.6 to
    /// the second. Null when too few opponents count.
    /// </summary>
    PlayerBase? Attacker(int place, bool ignoreOffside)
    {
        PlayerBase? chosen = null;
        for (; place >= 0; place--)
        {
            PlayerBase? next = null;
            bool isPastChosen = chosen == null;
            foreach (var opponent in opponents)
            {
                if (opponent == chosen) isPastChosen = true;
                else if (opponent.IsGK || (!ignoreOffside && opponent.m_isInOffside)) continue;
                else if (chosen != null && !(opponent.PlayerFieldProgress < chosen.PlayerFieldProgress || (isPastChosen && opponent.PlayerFieldProgress == chosen.PlayerFieldProgress))) continue;
                else if (next == null || opponent.PlayerFieldProgress > next.PlayerFieldProgress) next = opponent;
            }
            if (next == null) return null;
            chosen = next;
        }
        return chosen;
    }
}
