/*
 * Holds a property's key and value and raises the event by which a profile learns of changes.
 * Setting Value raises it without comparing, so writing an equal value counts as a change too.
 * ObservableScalar suits values without partial updates: an update is the full bytes.
 */
namespace Touchline;

/// <summary>Base of all profile properties.</summary>
public abstract class ObservableBase<T>(ushort key, T value) : IObservableProperty<T>, IEquatable<IObservableProperty<T>>
{
    /// <summary>
    /// Writing here directly is silent; code that wants the change sent must call MarkDirty as
    /// well.
    /// </summary>
    protected T _value = value;

    protected ObservableBase(ushort key) : this(key, default!) { }

    public ushort Key => key;

    public event ObservablePropertyDelegate? OnDirtyEvent;

    public virtual T Value
    {
        get => _value;
        set
        {
            _value = value;
            MarkDirty();
        }
    }

    public virtual void MarkDirty() => OnDirtyEvent?.Invoke(this);

    public abstract byte[] ToBytes();
    public abstract void FromBytes(byte[] data);
    public abstract string Serialize();
    public abstract void Deserialize(string value);
    public abstract VexJson ToJson();
    public abstract void FromJson(VexJson json);
    public abstract void FromJson(string json);
    public abstract byte[] GetUpdates();
    public abstract void ApplyUpdates(byte[] data);
    public abstract void ClearUpdates();

    public string ToBase64String() => Convert.ToBase64String(ToBytes());
    public void FromBase64String(string value) => FromBytes(Convert.FromBase64String(value));

    /// <summary>
    /// Null when the property is of another type, with no exception.
    /// </summary>
    public TCast? As<TCast>() where TCast : class, IObservableProperty => this as TCast;

    /// <summary>Of the same key, whatever the values.</summary>
    public virtual bool Equals(IObservableProperty<T>? other) => other?.Key == Key;
    public override bool Equals(object? other) => Equals(other as IObservableProperty<T>);
    /// <summary>
    /// Must follow the key as Equals does: two properties with key 7 are equal even if their values
    /// differ.
    /// </summary>
    public override int GetHashCode() => Key;
    public override string ToString() => Serialize();
}

/// <summary>A property that always sends its whole value.</summary>
public abstract class ObservableScalar<T>(ushort key, T value) : ObservableBase<T>(key, value)
{
    public override byte[] GetUpdates() => ToBytes();
    public override void ApplyUpdates(byte[] data) => FromBytes(data);
    public override void ClearUpdates() { }

    /// <summary>
    /// Raises the event as the setter does, so a value taken in from another copy is filed for
    /// sending again.
    /// </summary>
    protected void Read(T value)
    {
        _value = value;
        MarkDirty();
    }

    /// <summary>
    /// Takes at most one quote from each end, and each end on its own, so a text with only an
    /// opening quote loses just that.
    /// </summary>
    protected static string Unquoted(string text)
    {
        if (text.StartsWith('"')) text = text[1..];
        return text.EndsWith('"') ? text[..^1] : text;
    }
}
