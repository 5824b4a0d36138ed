using Turf;

namespace Touchline;

/// <summary>What surrounds all screens: the overlays, the menu sounds and whose turn the input is.</summary>
public sealed class Shell : Component, IMenus
{
    public QuestionPanel question = null!;

    /// <summary>Once, at the start of a program with a user.</summary>
    public static void Open()
    {
        var template = Content.Resource<Template>("screens/Shell") ?? throw new FileNotFoundException("There is no content screens/Shell");
        template.Copy().SurvivesSceneLoads = true;
    }

    protected override void Enabled() => Neighbours.Menus = this;

    protected override void Disabled()
    {
        if (Neighbours.Menus == this) Neighbours.Menus = null;
    }

    protected override void Started() => UINavigationAudio.Current?.LoadCollection();

    public void Ask(string text, Action ok) => question.Ask(text, ok);
    public void SwitchInputToUI() => GameInput.SwitchToUI();
    public void SwitchInputToMatch() => GameInput.SwitchToMatchEngine();

    // There is no history of screens to keep yet.
    public void ClearHistory() { }
    public void ReturnLiveModeHome() { }
    public void AllowNavigation(bool allowed) { }
    public void UpdateLayer(SceneObject screen) { }
    public void ShowDetailButton() { }
}
