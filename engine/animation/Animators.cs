/*
 * Steps the joined animators in order, then lets the constraints follow. Leave only blanks an
 * entry, so indexes hold while Run loops; the next pass closes the gaps, and an animator that
 * joins midway waits for it.
 */
namespace Turf;

/// <summary>Runs all animators once a frame, in the order in which they were switched on.</summary>
static class Animators
{
    static readonly List<Animator?> All = [];
    static bool _hasGaps;
    static int _begun;

    public static void Join(Animator animator) => All.Add(animator);

    public static void Leave(Animator animator)
    {
        int place = All.IndexOf(animator);
        if (place < 0) return;
        All[place] = null;
        _hasGaps = true;
    }

    /// <summary>
    /// Multiples of 0.618, cut to their fraction, spread the values below 4: first 2.472, then
    /// 0.944.
    /// </summary>
    public static float NextOwnTime() => 4 * (++_begun * 0.618f % 1);

    public static void Reset() => _begun = 0;

    public static void Run()
    {
        if (_hasGaps)
        {
            All.RemoveAll(static animator => animator == null);
            _hasGaps = false;
        }
        for (int i = 0, count = All.Count; i < count; i++)
        {
            if (All[i] is not { } animator) continue;
            try { animator.Run(); }
            catch (Exception e) { Log.Error($"{animator}: animation failed", e); }
        }
        Constraint.Run();
    }
}
