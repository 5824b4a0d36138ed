namespace Touchline;

/// <summary>Where a networked object was at one moment.</summary>
public struct AIData
{
    public uint id;
    public CompressedTransform trans;
    public double timeServer; // s
    public bool teleport;
}
