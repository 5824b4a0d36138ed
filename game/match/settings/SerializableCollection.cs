namespace Touchline;

public sealed class Entry<Key, Value>
{
    public Key Id = default!;
    public Value Val = default!;
}

/// <summary>A small authored table. An unknown key gets the first value.</summary>
public sealed class SerializableCollection<Key, Value>
{
    public Entry<Key, Value>[] Entries = [];

    public Value Find(Key key)
    {
        foreach (var entry in Entries)
            if (EqualityComparer<Key>.Default.Equals(entry.Id, key)) return entry.Val;
        return Entries[0].Val;
    }
}

public sealed class EnumEntry<Key, Value> where Key : struct, Enum
{
    public Key Id;
    public Value Val = default!;
}

/// <summary>A small authored table. An unknown key gets the default value, such as false.</summary>
public sealed class SerializableEnumDictionary<Key, Value> where Key : struct, Enum
{
    public EnumEntry<Key, Value>[] Entries = [];

    public Value? Find(Key key)
    {
        foreach (var entry in Entries)
            if (EqualityComparer<Key>.Default.Equals(entry.Id, key)) return entry.Val;
        return default;
    }
}
