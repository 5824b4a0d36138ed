using Turf;

namespace Touchline;

/// <summary>Turns an enumeration that names an animator's parameters into their hashes.</summary>
public static class AnimatorEnumHasher
{
    /// <summary>By member name; the last member is the count.</summary>
    public static Dictionary<string, int> GetHashes<T>(Animator animator) where T : struct, Enum
    {
        string[] names = Enum.GetNames<T>();
        int count = animator.Parameters.Count;
        if (names.Length != count + 1) Log.Warn($"[AnimatorEnumHasher] Animator Parameter Count {count} doesnt match with the enum. You may need to fix it.");

        var hashes = new Dictionary<string, int>(names.Length);
        foreach (string name in names.AsSpan(0, names.Length - 1)) hashes[name] = Animator.Hash(name);
        return hashes;
    }
}
