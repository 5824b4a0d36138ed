namespace Turf;

/// <summary>Something wrong in an authored file.</summary>
public sealed record ContentFault(string File, int Line, string What)
{
    public override string ToString() => $"{File}({Line}): {What}";
}
