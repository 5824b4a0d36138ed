using System.Numerics;

namespace Turf;

/// <summary>Something painted in a rectangle that may take the pointer.</summary>
public abstract class UiElement : Component
{
    public Color Color = Color.White;
    public bool TakesPointer = true;

    public UiRect Rect => Get<UiRect>() ?? Object.Add<UiRect>();
}

/// <summary>Rich text: b, color and link tags. <see cref="Literal"/> shows text typed by users as it is.</summary>
public class Label : UiElement
{
    string _text = "";

    public float Size = 27;
    public string Alignment = "left";
    public string Style = "";

    public string Text
    {
        get => _text;
        set => (_text, IsLiteral) = (value ?? "", false);
    }

    public string Literal
    {
        set => (_text, IsLiteral) = (value ?? "", true);
    }

    internal bool IsLiteral { get; private set; }

    public Vector2 MeasuredSize => default;

    public string? LinkAt(Vector2 screen) => null;
}

public enum FillWay { None, Right, Left, Up, Down, Circle }

/// <summary>A sprite, or a plain colour without one.</summary>
public class Picture : UiElement
{
    public Sprite? Sprite, Override;
    public Material? Material;
    public FillWay Fill;
    public float FillAmount = 1; // any value may be written; 0..1 is shown
    public bool KeepsAspect;
}

/// <summary>A whole texture, such as what a camera drew; its colour without one.</summary>
public sealed class TextureView : UiElement
{
    public Texture? Texture;
    public Material? Material;
}

public class Button : UiElement
{
    public bool Interactive = true;
    public string Style = "";

    public SceneEvent Clicked { get; } = new();

    public void Click()
    {
        if (Interactive) Clicked.Raise();
    }
}

/// <summary>A piece with a value. It tells only of changes, also of those from code.</summary>
public abstract class Control<T> : UiElement
{
    T _value = default!;

    public bool Interactive = true;

    public SceneEvent<T> Changed { get; } = new();

    public virtual T Value
    {
        get => _value;
        set
        {
            value = Limit(value);
            if (EqualityComparer<T>.Default.Equals(_value, value)) return;
            _value = value;
            Shown();
            Changed.Raise(value);
        }
    }

    public void SetQuietly(T value)
    {
        _value = Limit(value);
        Shown();
    }

    protected virtual T Limit(T value) => value;
    protected virtual void Shown() { }
}

public class Toggle : Control<bool>
{
    public ToggleGroup? Group;
}

public sealed class ToggleGroup : Component;

public class Slider : Control<float>
{
    public float Minimum, Maximum = 1;
    public bool WholeNumbers;

    protected override float Limit(float value)
    {
        value = Math.Clamp(value, Minimum, Maximum);
        return WholeNumbers ? MathF.Round(value) : value;
    }
}

public class Dropdown : Control<int>
{
    public readonly List<string> Options = [];

    public string Caption => Value >= 0 && Value < Options.Count ? Options[Value] : "";
}

public class TextInput : UiElement
{
    public string Text = "", Placeholder = "";
    public bool IsPassword, Interactive = true;
    public int MaxLength;

    public SceneEvent<string> Selected { get; } = new();
    public SceneEvent<string> Edited { get; } = new();
    public SceneEvent<string> EditEnded { get; } = new();

    public void Focus() => Ui.Selected = this;
}

public class ScrollView : UiElement
{
    public UiRect Content = null!;
    public bool Horizontal, Vertical = true;
    public float WheelSpeed = 60;

    /// <summary>0, 0 is the bottom left.</summary>
    public Vector2 Position { get; set; }
}

/// <summary>Clips everything below it to its rectangle.</summary>
public sealed class Mask : Component;

/// <summary>What the whole user interface shares.</summary>
public static class Ui
{
    public static UiElement? Selected { get; set; }

    /// <summary>All elements under a point, the top one first.</summary>
    public static List<UiElement> At(Vector2 screen) => [];
}
