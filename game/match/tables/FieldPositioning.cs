using System.Numerics;

namespace Touchline;

/// <summary>A spot for one position, in shares of the pitch seen from the side's own goal line.</summary>
public struct FieldPosition
{
    public Positions Position;
    public float HorizontalPlacement; // across
    public float VerticalPlacement; // along

    public FieldPosition(Positions position) => Position = position;

    public FieldPosition(FieldPosition other) => this = other;

    public readonly string Name => Position.ToString();
}

/// <summary>The spots of one side at a dead ball.</summary>
public interface IFieldPositioning
{
    FieldPosition[] FieldPositions { get; }
}

/// <summary>A settings asset with a spot for each position that can be asked for.</summary>
public abstract class BasePositionsData<T> : SerializedSingletonScriptable<T> where T : class
{
    public FieldPosition[] FieldPositions = [];

    Dictionary<Positions, FieldPosition>? _byPosition;

    public virtual FieldPosition GetPosition(Positions position)
    {
        _byPosition ??= FieldPositions.ToDictionary(spot => spot.Position);
        return _byPosition.TryGetValue(position, out var found) ? found : throw new KeyNotFoundException($"{ObjectName} has no spot for {position}");
    }
}

/// <summary>The spots of open play.</summary>
public sealed class FormalPositioning : BasePositionsData<FormalPositioning>;

/// <summary>For the side that waits for the kick-off.</summary>
public sealed class KickOffPositioning : BasePositionsData<KickOffPositioning>;

/// <summary>For the side that kicks off.</summary>
public sealed class KickOffPositioning_Starter : BasePositionsData<KickOffPositioning_Starter>;

/// <summary>A dead ball's spots: those of the side that takes it (Attacker) or of the other one (Defender).</summary>
public abstract class SetPiecePositioning<T> : BasePositionsData<T>, IFieldPositioning where T : class
{
    FieldPosition[] IFieldPositioning.FieldPositions => FieldPositions;
}

public sealed class AttackerCornerPositioning : SetPiecePositioning<AttackerCornerPositioning>;
public sealed class DefenderCornerPositioning : SetPiecePositioning<DefenderCornerPositioning>;
public sealed class AttackerFreeKickLeft : SetPiecePositioning<AttackerFreeKickLeft>;
public sealed class AttackerFreeKickRight : SetPiecePositioning<AttackerFreeKickRight>;
public sealed class DefenderFreeKickLeft : SetPiecePositioning<DefenderFreeKickLeft>;
public sealed class DefenderFreeKickRight : SetPiecePositioning<DefenderFreeKickRight>;
public sealed class AttackerPenaltyPositioning : SetPiecePositioning<AttackerPenaltyPositioning>;
public sealed class DefenderPenaltyPositioning : SetPiecePositioning<DefenderPenaltyPositioning>;

public static class FieldPositionUtility
{
    /// <summary>On the pitch; netDirection is where the side's own goal faces, and decides from which end it looks.</summary>
    public static Vector3 PositionToVector3(Vector3 netDirection, float fieldEndX, float fieldEndY, FieldPosition placement)
    {
        float x = placement.VerticalPlacement * fieldEndX, z = placement.HorizontalPlacement * fieldEndY;
        return netDirection.X < 0 ? new(fieldEndX - x, 0, fieldEndY - z) : new(x, 0, z);
    }
}
