/*
 * Measures animation against the ground and the ball, and adds it up over the matches of a
 * process. Look runs after every frame: for each player and referee it reads the pose, decides
 * which feet stand, and follows each foot from landing to leaving. Meet runs when the ball is hit
 * and measures how far the ball is from the nearest striking point. The results go into static
 * tallies by clip or pace, which Tell prints at the end. The men and their feet belong to one
 * instance, so each match needs its own.
 */
using System.Numerics;

namespace Touchline.Soak;

/// <summary>
/// Watches how the men of whole matches move: which clips play, how far standing feet slide, and where the ball is when a foot,
/// a head or a hand meets it.
/// </summary>
sealed class MoveWatch
{
    const float OnGrass = 0.012f; // m; the lower foot stands when it is no higher
    const float Tolerance = 0.008f; // m; both stand when their heights differ less
    const float LongSlide = 0.25f, FarBall = 0.35f; // m

    /// <summary>
    /// Offsets in metres in the space of the foot's bone; Read turns them into places on the pitch.
    /// </summary>
    static readonly Vector3[] SolePoints = [new(0, -0.08f, -0.065f), new(0, -0.08f, 0.115f), new(0, -0.08f, 0.185f)]; // heel, ball, toe from the ankle

    // What touches a ball, from its joint
    static readonly (BodyPart Part, Vector3 Place)[] Surface =
    [
        .. new[] { BodyPart.RightFoot, BodyPart.LeftFoot }.SelectMany(foot => new[] { (0.03f, -0.03f), (0.08f, -0.04f), (0.13f, -0.05f), (0.17f, -0.06f), (-0.04f, -0.04f) }.Select(p => (foot, new Vector3(0, p.Item2, p.Item1)))),
        (BodyPart.Head, new(0, 0.12f, 0.02f)), (BodyPart.RightHand, new(0, -0.05f, 0)), (BodyPart.LeftHand, new(0, -0.05f, 0))
    ];

    sealed class Man(PlayerBase player)
    {
        public readonly PlayerBase Player = player;
        public readonly Foot[] Feet = [new(), new()];
        /// <summary>
        /// Hash of the clip seen last, so that a clip is counted when it begins and not in every
        /// frame.
        /// </summary>
        public int State;
        public Vector3 Position;
    }

    sealed class Foot
    {
        /// <summary>
        /// Where the three points of the sole were when the pose was last read.
        /// </summary>
        public readonly Vector3[] Sole = new Vector3[3];
        public bool Stands;
        /// <summary>
        /// Slid is the confirmed slide of this step. Last is the newest frame's movement, held back
        /// until the next frame shows that the foot still stands.
        /// </summary>
        public float Slid, Last; // m; the frames in which it lands and leaves don't count
        /// <summary>
        /// The name the step had on landing; it is filed under this even if the clip changes
        /// meanwhile.
        /// </summary>
        public string Move = "";
    }

    sealed class Tally
    {
        public int Count, Bad;
        public double Sum, Most;

        public void Add(float value, float bad)
        {
            Count++;
            Sum += value;
            Most = Math.Max(Most, value);
            if (value > bad) Bad++;
        }

        public override string ToString() => $"{Sum / Math.Max(1, Count) * 100,6:0.0} cm  {Count,6} times  most {Most * 100,5:0} cm  {(double)Bad / Math.Max(1, Count):0%} bad";
    }

    static readonly SortedDictionary<string, int> Played = [];
    static readonly SortedDictionary<string, Tally> Slides = [], Kicks = [];

    readonly Dictionary<PlayerBase, Man> _men = [];
    /// <summary>
    /// Scratch space shared by Look and Meet. Each fills it with ReadPose before use, so nothing in
    /// it may be relied on from one call to the next.
    /// </summary>
    readonly Matrix4x4[] _bones = new Matrix4x4[Human.Bones];

    /// <summary>
    /// PlayerHitBall must already be set when the ball raises the event.
    /// </summary>
    public MoveWatch(Ball ball) => ball.OnBallHit += _ => Meet(ball.PlayerHitBall!);

    /// <summary>After every frame.</summary>
    public void Look(MatchManager match)
    {
        foreach (var player in MatchManager.AllPlayers) Look(player);
        foreach (var referee in match.Referees ?? []) Look(referee);
    }

    void Look(PlayerBase player)
    {
        if (!_men.TryGetValue(player, out var man)) _men[player] = man = new(player);
        var animator = player.PlayerController.Animator.animator;
        // During a blend the clip that is coming in counts, not the one that fades out.
        var state = animator.Next() ?? animator.Current();
        if (state.Hash != man.State) Played[state.Name] = Played.GetValueOrDefault(state.Name) + 1;
        man.State = state.Hash;
        if (!animator.ReadPose(_bones)) return;

        string move = NameOf(player, state.Name);
        var (right, left) = (man.Feet[0], man.Feet[1]);
        var (before, now) = (man.Position, player.Position);
        man.Position = now;
        float rightHeight = Read(right, BodyPart.RightFoot, out float rightMoved), leftHeight = Read(left, BodyPart.LeftFoot, out float leftMoved);
        float lowest = MathF.Min(rightHeight, leftHeight);
        // At 50 frames a second, 1 m in a frame would be 50 m/s, so nobody ran it. Such a frame
        // counts as not standing, which ends the step instead of adding the jump to its slide.
        bool isPlaced = Vector3.Distance(before, now) > 1; // put somewhere else
        // Heights are plain Y, so the grass lies at 0. With feet at 0.005 and 0.010 both stand, as
        // they differ by less than Tolerance; with 0.005 and 0.020 only the lower one does. With
        // both above OnGrass, as in a jump, neither does.
        Note(right, !isPlaced && rightHeight < lowest + Tolerance && lowest < OnGrass, rightMoved, move);
        Note(left, !isPlaced && leftHeight < lowest + Tolerance && lowest < OnGrass, leftMoved, move);
    }

    /// <summary>The foot's height, and how far the point that bears the weight has moved.</summary>
    float Read(Foot foot, BodyPart part, out float moved)
    {
        float lowest = float.MaxValue, height = float.MaxValue;
        moved = 0;
        for (int i = 0; i < 3; i++)
        {
            var bone = _bones[(int)part];
            // The third point hangs on the bone that follows the foot in BodyPart, with its own
            // offset, so the order of that enum matters here.
            if (i == 2) bone = _bones[(int)part + 1];
            var place = Vector3.Transform(i == 2 ? new Vector3(0, -0.023f, 0.06f) : SolePoints[i], bone);
            // The point that was lowest over both frames together carries the weight. A heel going
            // from 0.002 to 0.030 sums to 0.032, a ball of the foot from 0.010 to 0.004 to 0.014,
            // so the latter's movement counts. The old place must be read before it is overwritten
            // below.
            if (place.Y + foot.Sole[i].Y < lowest) (lowest, moved) = (place.Y + foot.Sole[i].Y, (place - foot.Sole[i]).Flat().Length());
            height = MathF.Min(height, place.Y);
            foot.Sole[i] = place;
        }
        return height;
    }

    static void Note(Foot foot, bool stands, float moved, string move)
    {
        if (stands && foot.Stands)
        {
            // Adding one frame late drops the frame before leaving. If a foot moves 5 cm on
            // landing, then 1, 2 and 3 cm, and then lifts, the slide is 1 + 2 = 3 cm.
            foot.Slid += foot.Last;
            foot.Last = moved;
        }
        else if (foot.Stands) Of(Slides, foot.Move).Add(foot.Slid, LongSlide);
        if (stands && !foot.Stands) (foot.Slid, foot.Last, foot.Move) = (0, 0, move);
        foot.Stands = stands;
    }

    /// <summary>Runs by direction and pace, everything else by its clip.</summary>
    static string NameOf(PlayerBase player, string state)
    {
        // Other clips keep their own name. The leading space of the names made up below sorts them
        // ahead of the clips.
        if (state is not ("Locomotion" or "empty")) return state;
        var body = player.PlayerController;
        if (body.MoveSpeed < 0.6f) return " stands";
        // No direction counts as straight ahead, as a zero vector has no angle. Someone moving 30
        // degrees off his front at 5 m/s becomes " half ahead 4 to 6 m/s".
        float angle = body.Direction == Vector3.Zero ? 0 : Geometry.Angle(body.Forward, body.Direction);
        string way = angle switch { < 25 => "ahead", < 70 => "half ahead", < 110 => "aside", < 155 => "half back", _ => "back" };
        return $" {way} {(body.MoveSpeed < 2 ? "under 2" : body.MoveSpeed < 4 ? "2 to 4" : body.MoveSpeed < 6 ? "4 to 6" : "over 6")} m/s";
    }

    void Meet(PlayerBase player)
    {
        var animator = player.PlayerController.Animator.animator;
        if (!animator.ReadPose(_bones)) return;
        var ball = Ball.Current.Place.Position;
        // From the ball's centre to the closest of the 13 points, whichever limb the clip means to
        // use.
        float nearest = Surface.Min(point => Vector3.Distance(ball, Vector3.Transform(point.Place, _bones[(int)point.Part])));
        Of(Kicks, (animator.Next() ?? animator.Current()).Name).Add(nearest, FarBall);
    }

    static Tally Of(SortedDictionary<string, Tally> tallies, string name) => tallies.TryGetValue(name, out var tally) ? tally : tallies[name] = new();

    /// <summary>About all matches of this run.</summary>
    public static void Tell()
    {
        Console.WriteLine("Standing feet slide a step:");
        foreach (var (name, tally) in Slides) Console.WriteLine($"  {name,-26}{tally}");
        // Total length over total steps, so a name with many steps weighs more than a rare one.
        Console.WriteLine($"  {"all",-26}{Slides.Values.Sum(t => t.Sum) / Slides.Values.Sum(t => t.Count) * 100,6:0.0} cm");
        Console.WriteLine("From the middle of the ball to what strikes it (0.12 touches):");
        foreach (var (name, tally) in Kicks) Console.WriteLine($"  {name,-26}{tally}");
        Console.WriteLine($"  {"all",-26}{Kicks.Values.Sum(t => t.Sum) / Kicks.Values.Sum(t => t.Count) * 100,6:0.0} cm");
        Console.WriteLine($"Clips played: {string.Join(", ", Played.Select(p => $"{p.Key} {p.Value}"))}");
        // Finds enum names that no played clip matches exactly.
        Console.WriteLine($"Never: {string.Join(", ", Enum.GetNames<PlayerAnimatorVariable>().Where(name => !Played.ContainsKey(name)))}");
    }
}
