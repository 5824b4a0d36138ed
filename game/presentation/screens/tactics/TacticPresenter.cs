using System.Collections;
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>One side's tactic: its name, and its place between all men back and all men forward.</summary>
public sealed class TacticPresenter : Panel, IMovable, IRotatable, IDynamicFloat
{
    const float StaysFor = 4; // s of game time after the last change

    public Label tacticText = null!, teamText = null!;
    public Panel tacticTextPanel = null!;
    public UiRect imageRect = null!;
    public Picture image = null!;
    public KeyedCurve movementCurve = new(new CurveKey(0, 0, 0, 3), new CurveKey(1, 1)), colorCurve = KeyedCurve.EaseInOut(0, 0, 1, 1);
    public float movementSpeed = 3, colorSpeed = 3; // progress a second
    public float[] xPoints = new float[6]; // by preset, in design pixels
    public Gradient colorGradient = new((0, Color.White));

    AnimationQuery? currentAnimQuery;
    TacticPresetTypes tacticPreset;
    float closeIn; // game time
    bool isAppearing;
    float colorPoint;

    public void Set(TacticPresetTypes preset)
    {
        tacticText.Text = preset.Title();
        tacticPreset = preset;
        if (isAppearing) return; // the slide follows when the banner is there
        if (IsActive) Slide();
        else Appear();
    }

    protected override void OnAppearing()
    {
        base.OnAppearing();
        isAppearing = true;
    }

    protected override void OnAppeared()
    {
        base.OnAppeared();
        isAppearing = false;
        tacticTextPanel.Appear();
        Slide();
        Run(CloseInTime());
    }

    /// <summary>A cut-short appearance must not block the next one.</summary>
    protected override void Deactivated()
    {
        base.Deactivated();
        isAppearing = false;
    }

    IEnumerator CloseInTime()
    {
        while (closeIn > Clock.GameTime) yield return null;
        tacticTextPanel.Disappear();
        Disappear();
    }

    void Slide()
    {
        closeIn = Clock.GameTime + StaysFor;
        Run(SlideWhenFree());
    }

    IEnumerator SlideWhenFree()
    {
        while (currentAnimQuery != null) yield return null;
        var target = new Vector3(xPoints[(int)tacticPreset], GetPosition().Y, 0);
        currentAnimQuery = new();
        currentAnimQuery.AddToQuery(new MovementAction(this, target, movementSpeed, movementCurve));
        currentAnimQuery.AddToQuery(new DynamicFloatAction(this, colorPoint, ((int)tacticPreset + 1) / 6f, colorSpeed, colorCurve));
        currentAnimQuery.Start(this, () => currentAnimQuery = null);
    }

    /// <summary>Its routines ended with it, the slide too.</summary>
    protected override void Disabled()
    {
        base.Disabled();
        currentAnimQuery = null;
    }

    public void SetAlpha(float alpha) => canvasGroup.Alpha = alpha;

    public Vector3 GetPosition() => new(imageRect.AnchoredPosition, 0);
    public void SetPosition(Vector3 targetPosition) => imageRect.AnchoredPosition = new(targetPosition.X, targetPosition.Y);
    public Quaternion GetRotation() => imageRect.Place.LocalRotation;
    public void SetRotation(Quaternion rotation) => throw new NotImplementedException("The bar only slides");
    public float GetFloat() => colorPoint;

    public void SetFloat(float dynamicFloat)
    {
        colorPoint = dynamicFloat;
        image.Color = colorGradient.At(dynamicFloat);
    }
}
