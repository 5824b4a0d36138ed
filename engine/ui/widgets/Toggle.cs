/*
 * Holds a yes or no that a click flips, and paints it as a switch, a tick or whatever the base
 * control paints. Shown starts the spot's glide and, if the toggle is now on, goes through the
 * list of enabled toggles and turns off those with the same group. That list is filled by Enabled
 * and emptied by Disabled.
 */
using SkiaSharp;

namespace Turf;

/// <summary>On or off. In a group, turning one on turns the others off.</summary>
public class Toggle : Control<bool>, ITakesClick
{
    /// <summary>None: the nearest one above.</summary>
    public ToggleGroup? Group;

    readonly Glide _spot = new();

    void ITakesClick.Clicked(PointerEvent e) => PointerClicked(e);

    /// <summary>A subclass may run this and add its own.</summary>
    protected virtual void PointerClicked(PointerEvent e)
    {
        if (e.Button != 0 || !TakesInput) return;
        Ui.Sound(Look.Sound);
        // Only a group that does not allow none holds a click back, and only on a toggle that is
        // on. Without a group the pattern does not match and the click goes through.
        if (!Value || GroupNow is not { AllowsNone: false }) Value = !Value;
    }

    protected override string DefaultStyle => "switch";

    /// <summary>
    /// A group set by hand comes before one found above.
    /// </summary>
    ToggleGroup? GroupNow => Group.IsPresent() ? Group : Object.Above<ToggleGroup>(alsoHidden: true);

    protected override void Shown(bool isQuiet)
    {
        base.Shown(isQuiet);
        _spot.MoveTo(this, Value ? 1 : 0);
        // Going off leaves the others alone, so turning them off below does not spread from toggle
        // to toggle.
        if (!Value || Object == null || GroupNow is not { } group) return;
        foreach (var other in Shown<Toggle>.All.ToArray()) // a listener may hide or add some
        {
            // GroupNow is looked up for each toggle, so those with Group set and those that merely
            // sit below the group count alike.
            if (other == this || !other.Value || other.GroupNow != group) continue;
            if (isQuiet) other.SetQuietly(false);
            else other.Value = false;
        }
    }

    protected override void Enabled() => Shown<Toggle>.Add(this);
    protected override void Disabled() => Shown<Toggle>.Drop(this);

    protected override UiState StateNow(bool takesInput) => base.StateNow(takesInput) | (Value ? UiState.Chosen : UiState.Normal);

    /// <summary>
    /// The fixed numbers are the sizes that PaintSwitch and PaintTick use: 99 by 54 for the track,
    /// 42 for the tick box. The tick's 18 is the space before its text.
    /// </summary>
    public override float Preferred(Axis axis) => (Look.Part, axis) switch
    {
        ("switch", Axis.X) => 99 + (Text == "" ? 0 : 24 + Lettering.Width(Text, Look.Type)),
        ("switch", _) => 54,
        ("tick", Axis.X) => 42 + (Text == "" ? 0 : 18 + Lettering.Width(Text, Look.Type)),
        ("tick", _) => 42,
        _ => base.Preferred(axis)
    };

    protected internal override void Paint(UiBrush brush)
    {
        if (Look.Part == "switch") PaintSwitch(brush);
        else if (Look.Part == "tick") PaintTick(brush);
        else base.Paint(brush);
    }

    // The track fills, the spot moves across.
    void PaintSwitch(UiBrush brush)
    {
        var (on, area) = (brush.On, brush.Box);
        bool isFaint = IsRefused || !brush.IsInteractive;
        // Runs between 0 and 1 during the glide; colours, frame and spot all follow it, so they
        // change together.
        float share = _spot.At(Value ? 1 : 0);
        var box = new SKRect(area.Right - 99, area.MidY - 27, area.Right, area.MidY + 27);
        if (Text != "") brush.Write(Text, Look.Type, on.Text, area.Left, area.MidY);
        brush.Fill(box, Tone.Mix(on.Well, isFaint ? on.Soft : on.Chosen, share), 27);
        if (share < 1) brush.Frame(box, Tone.Mix(isFaint ? on.Rule : on.Soft, on.Chosen, share), 3, 27);
        // The centre goes from 27 to 27 + 45 = 72, which leaves 27 pixels to either end of the 99
        // wide track.
        brush.Disc(box.Left + 27 + 45 * share, box.MidY, 18, Tone.Mix(isFaint ? on.Rule : on.Soft, on.OnChosen, share));
        if (share > 0.5f) brush.Sign("check", box.Left + 33, box.MidY, 24, on.OnChosen);
    }

    /// <summary>
    /// Follows Value directly, without the glide, so the tick appears at once.
    /// </summary>
    void PaintTick(UiBrush brush)
    {
        var (on, area) = (brush.On, brush.Box);
        var box = new SKRect(area.Left, area.MidY - 21, area.Left + 42, area.MidY + 21);
        brush.Fill(box, Value ? on.Chosen : on.Well, 9);
        if (Value) brush.Sign("check", box.MidX, box.MidY, 27, on.OnChosen);
        else brush.Frame(box, on.Soft, 3, 9);
        if (Text != "") brush.Write(Text, Look.Type, IsRefused ? on.Soft : on.Text, box.Right + 18, box.MidY);
    }
}

/// <summary>Toggles of which one is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>A click may also turn the last one off; code always may.</summary>
    public bool AllowsNone;
}
