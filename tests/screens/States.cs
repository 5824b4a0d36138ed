using System.Numerics;

namespace Touchline.Screens;

/// <summary>What is photographed. A state sets things up and steps some frames; the picture is taken after it. Add yours here.</summary>
static partial class States
{
    public static readonly (string Name, Action BringAbout)[] All =
    [
        ("stadium-wide", () => { MatchPicture.Stage(); MatchPicture.Look(new(58.5f, 62, -62), new(58.5f, 4, 44), 48); Frames(3); }),
        ("stadium-broadcast", () => { MatchPicture.Stage(); MatchPicture.Look(new(69, 17.5f, -28), new(76, 0, 36), 21); Frames(3); }),
        ("stadium-goal", () => { MatchPicture.Stage(); MatchPicture.Look(new(96, 5.5f, 12), new(112, 1.5f, 44), 50); Frames(3); }),
        ("stadium-low", () => { MatchPicture.Stage(); MatchPicture.Look(new(60, 1.6f, 30), new(66, 2.4f, 50), 40); Frames(3); }),
        ("footballer-close", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(9, 2.9f); Frames(3); }),
        ("footballer-face", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(7, 1.3f, 1.62f); Frames(3); }),
        ("footballer-back", () => { MatchPicture.Stage(); MatchPicture.LookAtMan(5, -2.9f); Frames(3); }),
        ("kits", () => { MatchPicture.Lineup(); Frames(3); }),
        ("pieces-to-press", () => ShowPieces("PiecesToPress")),
        ("pieces-to-fill-in", () => ShowPieces("PiecesToFillIn")),
        ("pieces-to-read", () => ShowPieces("PiecesToRead"))
    ];

    static void ShowPieces(string scene)
    {
        UiLook.Ground = new(Color.Parse("#7A1435"), Color.Parse("#9AD0EE"));
        Content.LoadScene(scene);
        Frames(60);
    }

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++) Loop.RunFrame(1 / 60f);
    }
}
