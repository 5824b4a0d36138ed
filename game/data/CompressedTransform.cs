namespace Touchline;

/// <summary>A place and a rotation in seven whole numbers: hundredths of a metre, and shares of 32767.</summary>
public record struct CompressedTransform(short posX, short posY, short posZ, short rotX, short rotY, short rotZ, short rotW);
