namespace FootballWorld;

/// <summary>The eighteen formations in the game's order, each with the positions of its eleven places.</summary>
public static class Formations
{
    static readonly (string Name, string Places)[] All =
    [
        ("4-4-2", "GK LB CB CB RB LMF CM CM RMF ST ST"), ("3-5-2", "GK CB CB CB LMF CM CM CM RMF ST ST"), ("4-1-4-1", "GK LB CB CB RB DMF LMF CM CM RMF ST"),
        ("4-3-2-1", "GK LB CB CB RB DMF CM CM AMF AMF ST"), ("4-2-3-1-A", "GK LB CB CB RB DMF DMF LMF RMF AMF ST"), ("4-2-3-1-B", "GK LB CB CB RB DMF DMF LMF RMF CM ST"),
        ("4-3-3", "GK LB CB CB RB LMF CM RMF LW RW ST"), ("4-1-3-2", "GK LB CB CB RB DMF CM RMF LMF ST ST"), ("3-1-2-3-1", "GK CB CB CB DMF LMF CM CM RMF AMF ST"),
        ("3-2-1-3-1", "GK CB CB CB DMF DMF LMF CM RMF AMF ST"), ("3-2-3-2", "GK CB CB CB DMF DMF LMF CM RMF ST ST"), ("3-4-3", "GK CB CB CB LMF CM CM RMF LW ST RW"),
        ("5-3-2", "GK LB CB CB CB RB LMF CM RMF ST ST"), ("5-4-1", "GK LB CB CB CB RB LMF CM CM RMF ST"), ("5-1-1-2-1-A", "GK LB CB CB CB RB DMF LMF CM RMF ST"),
        ("5-1-1-2-1-B", "GK LB CB CB CB RB CM AMF LW RW ST"), ("2-3-5", "GK CB CB LMF CM RMF LW ST ST ST RW"), ("5-2-3", "GK LB CB CB CB RB CM CM ST ST ST"),
    ];

    public static int Count => All.Length;

    public static int Number(string name) => Array.FindIndex(All, f => f.Name == name) is >= 0 and var number ? number : throw new InvalidDataException($"There is no formation {name}");

    /// <summary>The positions in line-up order, none for a number that is no formation.</summary>
    public static string[] Places(int number) => All.ElementAtOrDefault(number).Places?.Split(' ') ?? [];

    /// <summary>The name that team files use, such as _4_4_2.</summary>
    public static string Word(int number) => "_" + All.ElementAtOrDefault(number).Name?.Replace('-', '_');
}
