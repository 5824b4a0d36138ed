using System.Reflection;

namespace Turf;

/// <summary>Finds the classes of the engine, the game and the tests by the simple names that content uses.</summary>
static class Classes
{
    static ILookup<string, Type>? _byName;

    static Classes() => AppDomain.CurrentDomain.AssemblyLoad += (_, _) => _byName = null;

    /// <summary>The class of that name that is a <paramref name="kind"/>; null when there is none or more than one. Where two share a name, "Players.PlayerUI" names the one in the deeper namespace.</summary>
    public static Type? Find(string name, Type kind)
    {
        _byName ??= All().ToLookup(type => type.Name);
        Type? found = null;
        int dot = name.LastIndexOf('.');
        foreach (var type in _byName[name[(dot + 1)..]])
        {
            if (!kind.IsAssignableFrom(type) || type.IsAbstract) continue;
            if (dot > 0 && !type.FullName!.EndsWith("." + name, StringComparison.Ordinal)) continue;
            if (found != null && Depth(found) == Depth(type)) return null;
            if (found == null || Depth(type) < Depth(found)) found = type;
        }
        return found;

        static int Depth(Type type) => type.FullName!.Count(c => c == '.');
    }

    public static IEnumerable<Type> All() => Ours().SelectMany(assembly => assembly.GetTypes());

    public static bool IsOurs(Type type) => IsOurs(type.Assembly.GetName());

    static bool IsOurs(AssemblyName name) => name.Name is { } text && (text.StartsWith("Turf", StringComparison.Ordinal) || text.StartsWith("Touchline", StringComparison.Ordinal));

    // An assembly is loaded when its code first runs, which may be after the first scene names its classes.
    static List<Assembly> Ours()
    {
        var found = AppDomain.CurrentDomain.GetAssemblies().Where(assembly => IsOurs(assembly.GetName())).ToList();
        for (int i = 0; i < found.Count; i++)
            foreach (var name in found[i].GetReferencedAssemblies())
                if (IsOurs(name) && !found.Exists(known => known.GetName().Name == name.Name)) found.Add(Assembly.Load(name));
        return found;
    }
}
