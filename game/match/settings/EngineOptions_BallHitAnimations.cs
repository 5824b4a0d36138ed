namespace Touchline;

/// <summary>Which clips kick, take and carry the ball, and what a footballer can't do while they play. Lists hold clip names.</summary>
public sealed class EngineOptions_BallHitAnimations : SerializedSingletonScriptable<EngineOptions_BallHitAnimations>
{
    public SerializableEnumDictionary<PlayerAnimatorVariable, bool> AnimSettings = new(); // kick clips that may play
    public List<string> BlockBehavioursWhenThisClipsAreaPlaying = [];
    public List<string> BallHitActionBlockers = [];
    public List<string> AnimsLockMoveControl = [];
    public List<string> AnimsCachingGK = [];
    public List<string> BallFollowAnim = [];
    public List<string> BallFollowMoveAnim = [];
    public List<string> BallFollowVirualBallAnim = [];
    public List<string> AnimsCombineControl = [];
    public List<string> DribbleLeft45 = [];
    public List<string> DribbleRight45 = [];
    public List<string> AllMoveSkills = []; // footballers name them by number, from 1
    public List<string> DribbleLeft60 = [];
    public List<string> DribbleRight60 = [];
    public List<string> DribbleLeft90 = [];
    public List<string> DribbleRight90 = [];
    public List<string> DribbleBack180 = [];
    public List<string> TakeBallMedium = [];
    public List<string> CoachLose = [];
    public List<string> CoachWin = [];
    public List<string> PlayerCelebaration = [];
    public float Header_VelMulti = 0.5f;
    public float BALL_HEIGHT_VOLLEY_END = 1.75f;
    public float BALL_HEIGHT_VOLLEY_START = 1.5f;
    public float BALL_HEIGHT_GROUND_HEADER_UNTIL = 1.1f;
    public float SPECIAL_BALL_HIT_TIME_OFFSET = 0.2f;
}
