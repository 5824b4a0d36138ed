/*
 * Holds a user's properties by 16-bit key, and beside them the set of those that changed. Add
 * subscribes to a property's dirty event; from then on a change files the property in
 * propertiesToBeSent and raises OnPropertyUpdatedEvent. GetUpdates packs the filed properties,
 * another copy takes them in with ApplyUpdates, and ClearUpdates starts afresh. Full and partial
 * forms share one layout, a count and then key, length and bytes for each entry, and the length
 * lets a reader step over keys it doesn't have.
 */
using System.Collections;
using System.Collections.Concurrent;

namespace Touchline;

public delegate void ProfilePropertyUpdateDelegate(ushort key, IObservableProperty property);

/// <summary>A user's properties. Copies of it on clients, room servers and the master server send each other only what changed.</summary>
public class ObservableProfile : IEnumerable<IObservableProperty>, IDisposable
{
    protected bool isDisposed;
    /// <summary>
    /// A property is in here once however often it changes; what exactly changed is kept by the
    /// property itself.
    /// </summary>
    protected readonly ConcurrentDictionary<ushort, IObservableProperty> propertiesToBeSent = [];

    /// <summary>
    /// A property put in here directly, and not through Add, would have no subscription, so its
    /// changes would go unnoticed.
    /// </summary>
    public ConcurrentDictionary<ushort, IObservableProperty> Properties { get; } = [];

    public event ProfilePropertyUpdateDelegate? OnPropertyUpdatedEvent;

    public int Count => Properties.Count;
    public bool HasDirtyProperties => !propertiesToBeSent.IsEmpty;

    /// <summary>Of two with one key the first stays.</summary>
    public void Add(IObservableProperty property)
    {
        // A key that is taken is passed over quietly; the error below needs another thread to add
        // the same key between the two checks.
        if (Properties.ContainsKey(property.Key)) return;
        if (Properties.TryAdd(property.Key, property)) property.OnDirtyEvent += OnDirtyPropertyEventHandler;
        else Logs.Error($"Could not add property {property.Key} to profile");
    }

    /// <summary>
    /// Throws KeyNotFoundException for a missing key, unlike the generic forms.
    /// </summary>
    public IObservableProperty Get(ushort key) => Properties[key];

    /// <summary>
    /// Null has two causes: a missing key, which is logged, and a property of another type, which
    /// is not.
    /// </summary>
    public T? Get<T>(ushort key) where T : class, IObservableProperty
    {
        if (Properties.TryGetValue(key, out var property)) return property.As<T>();
        Logs.Error($"Observable property with key [{key}] does not exist");
        return null;
    }

    public T? Get<T>(string name) where T : class, IObservableProperty => Get<T>(name.ToUint16Hash());

    /// <summary>True when the key is there; the result is still null when it is of another type.</summary>
    public bool TryGet<T>(ushort key, out T? result) where T : class, IObservableProperty
    {
        bool found = Properties.TryGetValue(key, out var property);
        result = property?.As<T>();
        return found;
    }

    public bool TryGet<T>(string name, out T? result) where T : class, IObservableProperty => TryGet(name.ToUint16Hash(), out result);

    public byte[] ToBytes() => SerializationExtensions.Written(writer => Write(Properties, property => property.ToBytes(), writer));

    /// <summary>Properties that this copy doesn't have are skipped.</summary>
    public void FromBytes(byte[] data)
    {
        using var reader = SerializationExtensions.ReaderOf(data);
        for (int left = reader.ReadSize(); left > 0; left--)
        {
            var (key, bytes) = ReadEntry(reader);
            if (Properties.TryGetValue(key, out var property)) property.FromBytes(bytes);
        }
    }

    public void FromStrings(Dictionary<ushort, string> texts)
    {
        foreach (var (key, text) in texts)
            if (Properties.TryGetValue(key, out var property)) property.Deserialize(text);
    }

    public byte[] GetUpdates() => SerializationExtensions.Written(WriteUpdates);

    public void WriteUpdates(EndianBinaryWriter writer) => Write(propertiesToBeSent, property => property.GetUpdates(), writer);

    public void ApplyUpdates(byte[] data)
    {
        using var reader = SerializationExtensions.ReaderOf(data);
        ReadUpdates(reader);
    }

    public void ReadUpdates(EndianBinaryReader reader)
    {
        // All entries are read before the first is applied, so a failure while reading leaves the
        // properties untouched. If a key comes twice, only the later bytes count.
        var updates = new Dictionary<ushort, byte[]>();
        for (int left = reader.ReadSize(); left > 0; left--)
        {
            var (key, bytes) = ReadEntry(reader);
            updates[key] = bytes;
        }
        foreach (var (key, bytes) in updates)
            if (Properties.TryGetValue(key, out var property)) property.ApplyUpdates(bytes);
    }

    /// <summary>
    /// Whoever sends updates must hold one lock over GetUpdates and this call, or a change landing
    /// between them is cleared unsent.
    /// </summary>
    public void ClearUpdates()
    {
        foreach (var property in propertiesToBeSent.Values) property.ClearUpdates();
        propertiesToBeSent.Clear();
    }

    /// <summary>For people to read: fields have the names of the properties, where this process knows them.</summary>
    public VexJson ToJson()
    {
        var json = VexJson.EmptyObject;
        foreach (var property in this) json.AddField(property.Key.FromHash(), property.ToJson());
        return json;
    }

    public void FromJson(string json) => FromJson(new VexJson(json));

    /// <summary>Looks for the keys as numbers, not for the names.</summary>
    public void FromJson(VexJson json)
    {
        // A field that is missing or null leaves its property as it was.
        foreach (var property in this)
            if (json.GetField(property.Key.ToString()) is { IsNull: false } field) property.FromJson(field);
    }

    public override string ToString() => ToJson().ToString();

    public IEnumerator<IObservableProperty> GetEnumerator() => Properties.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) { }

    protected virtual void OnDirtyPropertyEventHandler(IObservableProperty property)
    {
        // Filed before the event is raised, so a listener already finds HasDirtyProperties true.
        propertiesToBeSent.TryAdd(property.Key, property);
        OnPropertyUpdatedEvent?.Invoke(property.Key, property);
    }

    static void Write(ConcurrentDictionary<ushort, IObservableProperty> properties, Func<IObservableProperty, byte[]> bytesOf, EndianBinaryWriter writer)
    {
        // Works on a snapshot, so the count in front matches the entries even if another thread
        // files a property meanwhile. A property of 4 bytes takes 2 + 4 + 4 = 10.
        var written = properties.ToArray();
        writer.Write(written.Length);
        foreach (var (key, property) in written)
        {
            byte[] bytes = bytesOf(property);
            writer.Write(key);
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }
    }

    /// <summary>
    /// C# evaluates from left to right, so key, length and bytes are read in the order in which
    /// Write puts them.
    /// </summary>
    static (ushort Key, byte[] Bytes) ReadEntry(EndianBinaryReader reader) => (reader.ReadUInt16(), reader.ReadBytes(reader.ReadSize()));
}
