namespace Touchline.Screens;

static partial class States
{
    /// <summary>A scene of the user interface in a club's colours, after its movements.</summary>
    static void ShowScreen(string scene)
    {
        UiLook.Ground = new(Color.Parse("#7A1435"), Color.Parse("#9AD0EE"));
        Content.LoadScene(scene);
        Frames(60);
    }
}
