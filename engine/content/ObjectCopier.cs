using System.Collections;
using System.Runtime.CompilerServices;

namespace Turf;

/// <summary>Copies scene objects with all below them. References among them point into the copy, everything outside and every asset stays shared.</summary>
sealed class ObjectCopier
{
    readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    readonly List<(Component From, Component To)> _components = [];

    /// <summary>Outside of any scene; no hook has run.</summary>
    public SceneObject Copy(SceneObject source)
    {
        var copy = CopyTree(source, null);
        foreach (var (from, to) in _components) CopyMembers(from, to);
        return copy;
    }

    /// <summary>A copy of plain data, such as a settings asset that the caller wants to change alone.</summary>
    public T CopyOf<T>(T asset) where T : class
    {
        object copy = Activator.CreateInstance(asset.GetType())!;
        _copies[asset] = copy;
        CopyMembers(asset, copy);
        return (T)copy;
    }

    SceneObject CopyTree(SceneObject source, SceneObject? parent)
    {
        var copy = parent == null ? SceneObject.Detached(source.Name) : new SceneObject(source.Name, parent);
        (copy.Tag, copy.Layer, copy.IsOn, copy.HidesOnceStarted) = (source.Tag, source.Layer, source.IsOn, source.HidesOnceStarted);
        copy.Place.SetPosed(source.Place.LocalPosition, source.Place.LocalRotation);
        copy.Place.LocalScale = source.Place.LocalScale;
        _copies[source] = copy;
        foreach (var component in source.Components)
        {
            var twin = copy.Attach(component.GetType());
            _copies[component] = twin;
            _components.Add((component, twin));
        }
        foreach (var child in source.Children) CopyTree(child, copy);
        return copy;
    }

    void CopyMembers(object from, object to)
    {
        var members = Members.Of(from.GetType());
        foreach (var member in members.Values)
        {
            object? value = member.Get(from);
            if (!member.IsReadOnly) member.Set(to, Counterpart(value));
            else if (value is IList { IsFixedSize: false } list && member.Get(to) is IList own && own != list)
            {
                own.Clear();
                foreach (object? item in list) own.Add(Counterpart(item));
            }
        }
        foreach (var member in members.Events)
            if (member.Get(from) is SceneEventBase source && member.Get(to) is SceneEventBase copy)
                foreach (var call in source.WiredCalls) copy.Wire(call.For(Counterpart));
    }

    object? Counterpart(object? value)
    {
        if (value == null || value is string) return value;
        if (_copies.TryGetValue(value, out object? known)) return known;

        var type = value.GetType();
        if (type.IsPrimitive || type.IsEnum) return value;
        if (value is Template template) return _copies.TryGetValue(template.Source, out object? row) ? new Template((SceneObject)row) : value;
        if (value is Array array) return CopyArray(array);
        if (value is IList list && type.IsGenericType) return CopyList(list, type);
        if (value is IDictionary map && type.IsGenericType) return CopyMap(map, type);
        return IsOwnData(value, type) ? CopyRecord(value, type) : value;
    }

    Array CopyArray(Array array)
    {
        var copy = (Array)array.Clone();
        _copies[array] = copy;
        if (array.Rank == 1 && !array.GetType().GetElementType()!.IsPrimitive)
            for (int i = 0; i < copy.Length; i++) copy.SetValue(Counterpart(array.GetValue(i)), i);
        return copy;
    }

    IList CopyList(IList list, Type type)
    {
        if (type.GetConstructor([]) == null) return list;
        var copy = (IList)Activator.CreateInstance(type)!;
        _copies[list] = copy;
        foreach (object? item in list) copy.Add(Counterpart(item));
        return copy;
    }

    IDictionary CopyMap(IDictionary map, Type type)
    {
        object?[] comparer = type.GetProperty("Comparer") is { } property ? [property.GetValue(map)] : [];
        if (type.GetConstructor([]) == null || Activator.CreateInstance(type, comparer) is not IDictionary copy) return map;
        _copies[map] = copy;
        foreach (DictionaryEntry entry in map) copy[Counterpart(entry.Key)!] = Counterpart(entry.Value);
        return copy;
    }

    object CopyRecord(object record, Type type)
    {
        object copy = type.IsValueType ? RuntimeHelpers.GetObjectValue(record) : Activator.CreateInstance(type)!;
        if (!type.IsValueType) _copies[record] = copy;
        CopyMembers(record, copy);
        return copy;
    }

    /// <summary>The game's plain records; engine classes and what <see cref="Content"/> hands out are shared by everybody.</summary>
    static bool IsOwnData(object value, Type type) =>
        Classes.IsOurs(type) && type.Assembly != typeof(ObjectCopier).Assembly && value is not (Component or Delegate)
        && (type.IsValueType || type.GetConstructor([]) != null) && !Content.IsShared(value);
}
