namespace Turf;

/// <summary>The three ways in which the game's texts are written; names, order and null rules are contracts with saves and peers.</summary>
public static class Json
{
    /// <summary>Public fields in declaration order, an absent text as "".</summary>
    public static string Record(object o, bool indent = false) => throw new NotImplementedException();

    /// <summary>Fields or properties under declared names, an absent text as null, enumerations as numbers.</summary>
    public static string Mapped(object o, bool indent = false) => throw new NotImplementedException();

    /// <summary>A missing key keeps the constructor's value, an unknown one is ignored, lists are replaced.</summary>
    public static T? Read<T>(string text) where T : class => throw new NotImplementedException();

    internal static object? Read(Type type, string text) => throw new NotImplementedException();

    public static void ReadInto(string text, object target) => throw new NotImplementedException();
}
