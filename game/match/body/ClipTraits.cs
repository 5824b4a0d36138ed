using Turf;

namespace Touchline;

/// <summary>What a clip means for the man who plays it and for his ball.</summary>
[Flags]
public enum ClipTraits
{
    None = 0,
    BlocksBehaviours = 1,
    BlocksHits = 2,
    LocksMove = 4,
    Catches = 8,
    BallFollows = 16,
    BallFollowsMove = 32,
    BallFollowsVirtual = 64,
    MovesWithOrders = 128 // carried by its own steps while orders still count
}

/// <summary>The clip lists of the ball-hit settings, turned round: one look-up tells all about a clip.</summary>
static class ClipTraitTable
{
    static readonly Dictionary<int, ClipTraits> Traits = [];
    static EngineOptions_BallHitAnimations? _source;

    public static ClipTraits Of(int clip)
    {
        if (_source != EngineOptions_BallHitAnimations.Current) Read(EngineOptions_BallHitAnimations.Current);
        return Traits.GetValueOrDefault(clip);
    }

    static void Read(EngineOptions_BallHitAnimations settings)
    {
        _source = settings;
        Traits.Clear();
        Note(settings.BlockBehavioursWhenThisClipsAreaPlaying, ClipTraits.BlocksBehaviours);
        Note(settings.BallHitActionBlockers, ClipTraits.BlocksHits);
        Note(settings.AnimsLockMoveControl, ClipTraits.LocksMove);
        Note(settings.AnimsCachingGK, ClipTraits.Catches);
        Note(settings.BallFollowAnim, ClipTraits.BallFollows);
        Note(settings.BallFollowMoveAnim, ClipTraits.BallFollowsMove);
        Note(settings.BallFollowVirualBallAnim, ClipTraits.BallFollowsVirtual);
        Note(settings.AnimsCombineControl, ClipTraits.MovesWithOrders);
    }

    static void Note(List<string> clips, ClipTraits trait)
    {
        foreach (string clip in clips) Traits[Animator.Hash(clip)] = Traits.GetValueOrDefault(Animator.Hash(clip)) | trait;
    }
}
