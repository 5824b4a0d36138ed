using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>Lets a gamepad's focus stand on the text field beside it.</summary>
public sealed class InteractiveInput : Component, ISnappable
{
    const float StillCurrent = 0.1f; // s after editing, so that the key that ended it moves no focus

    /// <summary>The field being edited.</summary>
    public static TextInput? Current { get; private set; }

    TextInput inputField = null!;

    protected override void Started()
    {
        inputField = Get<TextInput>() ?? throw new InvalidOperationException($"{this} stands beside no text field");
        inputField.Selected.Add(_ => Current = inputField);
        inputField.EditEnded.Add(_ => Later.Call(StillCurrent, () => Current = null));
    }

    public bool IsInteractable => true;
    public Vector3 position => Place.Position;
    public bool blockHorizontalNavigation => false;
    public bool isSnappable => this.IsPresent() && IsActive;
    public SceneObject? gObject => this.IsPresent() ? Object : null;
    public ScrollView? OnSnap() => Object.Above<ScrollView>(alsoHidden: true);
    public void OnSnapLeft() { }

    public void OnClick()
    {
        if (inputField.IsFocused) Ui.Selected = null;
        else inputField.Focus();
    }
}
