/*
 * Draws each clip as two rows of eight frozen footballers, from the side and from the front, and
 * stacks the rows into one labelled picture. The public Draw sets up the stadium once and calls
 * the private Draw for each clip; that one places the men through Man, freezes them with Pose and
 * photographs each row with Shoot. Part splits the text of a clip into its name and its span.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Touchline.Screens;

/// <summary>
/// Shows clips on a dressed footballer, moment by moment from the side and from the front. A clip goes by its name, a run by
/// "ahead,right" in metres per second, and a moment after a slash: "Pass_R", "-4,1", "Pass_R/0.3-0.4".
/// </summary>
static class MoveStrips
{
    const int Moments = 8, Width = 1600, Height = 290;
    const float Apart = 1.9f; // m between two moments
    const float Distance = 60; // m, so that men at the ends are seen like those in the middle

    static readonly Vector3 Middle = new(58.5f, 0, 38);

    public static Texture Draw(string[] clips)
    {
        MatchPicture.StageWithoutMen();
        var strips = clips.Select(Draw).ToArray();
        return Texture.Painted(Width, Height * 2 * strips.Length, canvas =>
        {
            for (int i = 0; i < strips.Length; i++)
                for (int view = 0; view < 2; view++)
                {
                    using var image = strips[i][view].ToImage();
                    // Each clip takes two rows: the front view of the second clip begins at 290 *
                    // 3 = 870.
                    canvas.DrawImage(image, 0, Height * (2 * i + view), new SKSamplingOptions());
                }
            using var ink = new SKPaint { Color = SKColors.White };
            using var letters = new SKFont(SKTypeface.Default, 20);
            for (int i = 0; i < clips.Length; i++) canvas.DrawText(clips[i], 8, Height * 2 * i + 22, SKTextAlign.Left, letters, ink);
        });
    }

    static Texture[] Draw(string clip)
    {
        // The side row stands at Z 0 and the front row at Z 12, each centred on Middle, with men
        // from X 51.85 to 65.15. The camera's aim in the loop below repeats the 12, so change both
        // together.
        var stages = new[] { (Turn: 90f, Z: 0f), (Turn: 180f, Z: 12f) }.Select(view => Enumerable.Range(0, Moments)
            .Select(i => Man(clip, i, Middle + new Vector3((i - (Moments - 1) / 2f) * Apart, 0, view.Z), view.Turn)).ToArray()).ToArray();
        Loop.RunFrame(1 / 60f);
        var pictures = new Texture[2];
        for (int view = 0; view < 2; view++)
        {
            // The rows stand behind one another, so the other one is switched off for the picture.
            foreach (var other in stages[1 - view]) other.IsOn = false;
            foreach (var man in stages[view]) man.IsOn = true;
            // Posed once more after being switched on; the speed of 0 then holds the pose through
            // the next frame.
            foreach (var man in stages[view]) Pose(man, clip, Array.IndexOf(stages[view], man));
            Loop.RunFrame(1 / 60f);
            pictures[view] = Shoot(Middle + new Vector3(0, 0.95f, view * 12));
        }
        foreach (var man in stages.SelectMany(men => men)) man.Remove();
        return pictures;
    }

    static Texture Shoot(Vector3 at)
    {
        var texture = new RenderTexture(Width, Height);
        // The height that fits the picture's shape when its width holds eight men: 1.9 * 8 * 290 /
        // 1600 = 2.755 m. Seen from 60 m that is an angle of about 2.6 degrees.
        float tall = Apart * Moments * Height / Width;
        var camera = new SceneObject("Strip").Add<Camera>(c => (c.IsEnabled, c.FieldOfView, c.Target) = (false, 2 * float.RadiansToDegrees(MathF.Atan(tall / 2 / Distance)), texture));
        camera.Place.Position = at + new Vector3(0, 8, -Distance);
        camera.Place.LookAt(at);
        camera.DrawNow();
        camera.Object.Remove();
        return texture.ReadBack();
    }

    static SceneObject Man(string clip, int moment, Vector3 place, float turn)
    {
        var man = MatchPicture.Man(clip.StartsWith("Referee") || clip.StartsWith("Lines") ? 2 : 0, IsKeepers(clip) ? 0 : 9, place, turn, 0);
        // Pose looks this child up by name, so it has to exist before the call.
        new SceneObject("Ball", man).Add<BallLook>();
        Pose(man, clip, moment);
        return man;
    }

    static bool IsKeepers(string clip) => clip.StartsWith("GK") || clip.StartsWith("catch") || clip.StartsWith("Keeper") || clip.StartsWith("Hand") || clip.StartsWith("KickWith") || clip.StartsWith("Goal_");

    static void Pose(SceneObject man, string clip, int moment)
    {
        var animator = man.Get<Animator>()!;
        if (clip.StartsWith("Coach")) animator.Controller = Content.Resource<AnimatorController>("animation/coach");
        animator.Speed = 0;
        var (name, from, to) = Part(clip);
        // Both ends are included: for "Pass_R/0.3-0.4" moment 0 is 0.3 and moment 7 is 0.4. A
        // named clip stops at 0.999 of its share, so that the end is not taken for the start of
        // another round.
        float share = from + (to - from) * moment / (Moments - 1);
        if (name.Contains(','))
        {
            // Ahead, then right: "-4,1" gives Vertical -0.44, Horizontal 0.11 and MoveSpeed 4.12.
            // A third number is allowed: 1 sets IsHoldingBall, any other StandDefend.
            float[] pace = [.. name.Split(',').Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            float all = new Vector2(pace[0], pace[1]).Length();
            animator.Set(Animator.Hash("Vertical"), pace[0] / 9);
            animator.Set(Animator.Hash("Horizontal"), pace[1] / 9);
            animator.Set(Animator.Hash("MoveSpeed"), all);
            if (pace.Length > 2) animator.Set(Animator.Hash(pace[2] == 1 ? "IsHoldingBall" : "StandDefend"), true);
            animator.Play(Animator.Hash("Locomotion"), 0, share);
        }
        else animator.Play(Animator.Hash(name), 0, share * 0.999f);
        // Applies the pose without letting time pass; only then does ClipBall stand where the clip
        // has the ball at this moment.
        animator.Evaluate(0);
        var ball = man.Child("Ball")!;
        ball.Place.Position = animator.ClipBall!.Place.Position;
    }

    static (string Name, float From, float To) Part(string clip)
    {
        // Without exactly one slash the whole text is the name, played from 0 to 1. A single
        // number is both start and end, so all eight men show the same moment.
        if (clip.Split('/') is not [var name, var part]) return (clip, 0, 1);
        float[] ends = [.. part.Split('-').Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
        return (name, ends[0], ends[^1]);
    }
}
