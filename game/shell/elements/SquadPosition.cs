using Turf;

namespace Touchline;

/// <summary>A place on the pitch in letters.</summary>
public sealed class SquadPosition : Component
{
    public Label positionText = null!;

    public void SetPosition(Positions position) => positionText.Text = position == Positions.ParametersCount ? "ALL" : position.ToString();
}
