namespace Touchline;

public delegate void ObservablePropertyDelegate(IObservableProperty property);

/// <summary>A typed value of a profile that tells of its changes and can hand out only what changed.</summary>
public interface IObservableProperty
{
    ushort Key { get; }
    event ObservablePropertyDelegate? OnDirtyEvent;
    void MarkDirty();

    byte[] ToBytes();
    void FromBytes(byte[] data);

    // Reading texts and JSON changes the value silently.
    string Serialize();
    void Deserialize(string value);
    VexJson ToJson();
    void FromJson(VexJson json);
    void FromJson(string json);

    /// <summary>What changed since <see cref="ClearUpdates"/>, for another copy's <see cref="ApplyUpdates"/>.</summary>
    byte[] GetUpdates();
    void ApplyUpdates(byte[] data);
    void ClearUpdates();

    TCast? As<TCast>() where TCast : class, IObservableProperty;
}

public interface IObservableProperty<T> : IObservableProperty
{
    T Value { get; set; }
}
