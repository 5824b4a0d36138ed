using Turf;

namespace Touchline;

/// <summary>Menu music, and the sounds of everything that is pressed.</summary>
public sealed class UINavigationAudio : AudioMaster<UINavigationAudio>
{
    protected override void Enabled()
    {
        base.Enabled();
        EventManager.Subscribe<UIPointerEnterEvent>(PointerEnter);
        EventManager.Subscribe<UIClickEvent>(Click);
        Ui.Sounded += PieceSounded;
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.UnSubscribe<UIPointerEnterEvent>(PointerEnter);
        EventManager.UnSubscribe<UIClickEvent>(Click);
        Ui.Sounded -= PieceSounded;
    }

    void PointerEnter(UIPointerEnterEvent e) => Play("POINTER_ENTER");

    void Click(UIClickEvent e) => Play("POINTER_ENTER");

    /// <summary>The sound that a piece's style names: a kick for the ball, a stud for other buttons.</summary>
    void PieceSounded(string name) => Play(name);

    void Play(string id)
    {
        if (audioManager is { IsLoaded: true }) audioManager.Play(id, 1, false, false);
    }
}
