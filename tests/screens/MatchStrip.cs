/*
 * Makes a contact sheet of fifteen close pictures from a running match. Draw lets PlayedMatch
 * start the match and play it unseen until a suitable man is found, then follows him with a camera
 * of its own and pastes the pictures together.
 */
using System.Numerics;

namespace Touchline.Screens;

/// <summary>A real match, seen close up frame by frame: the man next to the ball, or the one with a clip that somebody waits for.</summary>
static class MatchStrip
{
    const int Width = 320, Height = 330, Columns = 5, Rows = 3;

    /// <param name="clip">None: any moment of play.</param>
    public static Texture Draw(string clip, float apart = 0.08f)
    {
        PlayedMatch.Start();
        PlayedMatch.PlayUnseenUntil(() => MatchManager.Current.MatchFlags == MatchStatus.Playing, 60);
        float begin = Clock.GameTime + 5;
        PlayerBase? man = null;
        // The condition also sets man, and stays false for the first five seconds of play. A clip
        // that is being blended in counts before the current one, so the strip catches its
        // beginning.
        PlayedMatch.PlayUnseenUntil(() => Clock.GameTime > begin && (man = clip == "" ? Nearest() : MatchManager.AllPlayers.FirstOrDefault(player => player.PlayerController.Animator.animator is var a && (a.Next() ?? a.Current()).Name == clip)) != null, 1800);
        if (man == null) throw new TimeoutException($"nobody plays {clip}");

        var target = new RenderTexture(Width, Height);
        var camera = new SceneObject("Close").Add<Camera>(c => (c.IsEnabled, c.FieldOfView, c.Target) = (false, 22, target));
        var pictures = new List<Texture>();
        var aside = man.PlayerController.EngineObject.Place.Right * 7 + man.PlayerController.Forward * 2;
        // Z 0 to 76 is kept: from Z 72, an offset of 7 would reach 79, so the camera changes sides
        // to 65.
        if (man.Position.Z + aside.Z < 0 || man.Position.Z + aside.Z > 76) aside = -aside;
        for (int i = 0; i < Columns * Rows; i++)
        {
            camera.Place.Position = man.Position + aside + new Vector3(0, 1.7f, 0);
            camera.Place.LookAt(man.Position + new Vector3(0, 0.95f, 0));
            camera.DrawNow();
            pictures.Add(target.ReadBack());
            // Rounds up to whole steps: 0.05 apart runs three frames.
            for (float time = 0; time < apart; time += 0.02f) Loop.RunFrame(0.02f);
        }
        return Texture.Painted(Width * Columns, Height * Rows, canvas =>
        {
            for (int i = 0; i < pictures.Count; i++)
            {
                using var image = pictures[i].ToImage();
                // Picture 7 goes to column 2, row 1, at 640, 330.
                canvas.DrawImage(image, i % Columns * Width, i / Columns * Height, new SkiaSharp.SKSamplingOptions());
            }
        });
    }

    static PlayerBase Nearest() => MatchManager.AllPlayers.MinBy(player => Vector3.Distance(player.Position, Ball.Current.Place.Position))!;
}
