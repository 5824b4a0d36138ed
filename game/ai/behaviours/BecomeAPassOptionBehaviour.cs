/*
 * Offers a pass to the team-mate who holds the ball. Behave asks AmIBestOption whether this man is
 * the one to come, ChooseSpot picks a free place around the holder, and Run takes him there over
 * later calls. The spot is fixed when chosen and does not follow the holder. _isRunning carries
 * the run from call to call and ends when he arrives, stands offside, or his side no longer holds
 * the ball.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Comes towards the man with the ball into free space, so that he has somebody to pass to.</summary>
public sealed class BecomeAPassOptionBehaviour : BaseBehaviour
{
    const float RANGE_FOR_PASS_OPTION = 10, MIN_DISTANCE_FOR_PASS_OPTION = 15, MAX_DISTANCE_FOR_PASS_OPTION = 35;
    const float PASS_OPTION_DELAY_AS_SECONDS = 10, MIN_X_DIFFERENCE = 10;
    const int SpotsTried = 3;

    static readonly Vector3 BOX_CAST_SIZE_FOR_CHECK = new(3, 1, 3);
    /// <summary>
    /// Steps, not unit vectors: times 10 m, a straight one gives 10 m and a diagonal one about 14.1
    /// m.
    /// </summary>
    static readonly Vector3[] Directions = [new(1, 0, 0), new(1, 0, 1), new(1, 0, -1), new(-1, 0, 0), new(-1, 0, 1), new(-1, 0, -1), new(0, 0, 1), new(0, 0, -1)];

    static LayerMask? _men;

    readonly Collider[] m_alloc = new Collider[10];
    float nextPassOption; // game time
    Vector3 targetPosition;
    bool _isRunning; // from the choice of a spot until he is there, or the next choice is due

    public override bool Behave(bool isAlreadyActive)
    {
        if (Player.IsHoldingBall || this.IsBallAtMyFeet()) return false;
        if (ball.HolderPlayer is not { } holder || holder.GameTeam != Player.GameTeam) return _isRunning = false;

        // The pause starts only when a spot is found, so a failed search is repeated on the next
        // call.
        if (time > nextPassOption) _isRunning = AmIBestOption(holder) && ChooseSpot(holder.Position, holder);
        return _isRunning && Run();
    }

    bool Run()
    {
        if (Player.m_isInOffside || IsTheBallGoingOutside()) return _isRunning = false;
        Player.CurrentAct = Acts.BecomeAPassOption;
        var target = targetPosition;
        // Works on a copy, so that the detours do not add up in targetPosition.
        Player.AvoidMarkers(teammates, ref target, 5);
        KeepInField(ref target);
        return _isRunning = !Player.MoveTo(deltaTime, target, false, MovementType.BestHeCanDo);
    }

    /// <summary>The nearest of those who are neither too near nor too far.</summary>
    bool AmIBestOption(PlayerBase holder)
    {
        var from = holder.Position;
        PlayerBase? best = null;
        // Starts at the upper limit, so one comparison serves for both the range and the minimum.
        // Of mates at 12, 18 and 30 m, the one at 18 m wins, provided he is more than 10 m away
        // along X.
        float nearest = MAX_DISTANCE_FOR_PASS_OPTION;
        foreach (var mate in teammates)
        {
            if (mate == holder || mate.IsGK) continue;
            var place = mate.Position;
            float distance = Vector3.Distance(place, from);
            if (distance <= MIN_DISTANCE_FOR_PASS_OPTION || distance >= nearest || MathF.Abs(place.X - from.X) <= MIN_X_DIFFERENCE) continue;
            nearest = distance;
            best = mate;
        }
        return best == Player;
    }

    bool ChooseSpot(Vector3 from, PlayerBase holder)
    {
        Span<bool> tried = stackalloc bool[Directions.Length];
        // Each round takes the untried spot nearest to him. Three rounds out of eight directions
        // leave one to find, so the index below is not -1.
        for (int i = 0; i < SpotsTried; i++)
        {
            int nearest = -1;
            float least = float.PositiveInfinity;
            for (int d = 0; d < Directions.Length; d++)
            {
                float distance = Vector3.DistanceSquared(Spot(from, d), Player.Position);
                if (tried[d] || distance >= least) continue;
                least = distance;
                nearest = d;
            }
            tried[nearest] = true;
            var spot = Spot(from, nearest);
            if (!IsInBounds(spot) || !IsFree(spot, holder)) continue;

            targetPosition = spot;
            nextPassOption = time + PASS_OPTION_DELAY_AS_SECONDS;
            return true;
        }
        return false;
    }

    static Vector3 Spot(Vector3 from, int direction) => from + Directions[direction] * RANGE_FOR_PASS_OPTION;

    public bool IsInBounds(Vector3 position) => position.X > 0 && position.X < fieldEndX && position.Z >= 0 && position.Z < fieldEndY;

    bool IsFree(Vector3 spot, PlayerBase holder)
    {
        int count = Physics.OverlapBox(spot, BOX_CAST_SIZE_FOR_CHECK, m_alloc, _men ??= LayerMask.Of(Tags.PLAYER_LAYER));
        // The holder may stand in the box; the body of anybody else spoils the spot.
        for (int i = 0; i < count; i++)
            if (m_alloc[i].Body != holder.PlayerController.GetRigidbody) return false;
        return true;
    }
}
