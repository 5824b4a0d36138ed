using Turf;

namespace Touchline;

/// <summary>A team on a small pitch, to look at.</summary>
public sealed class TeamPreviewUser : Component
{
    public Template PlayerPrefab = null!;
    public SceneObject Field = null!; // its group fades the card
    public SceneObject? Panel;
    public Label? TeamNameTx, formationTx;
    public TextureView? logoImage;
    public GroundColors? ground;

    List<SceneObject> ObjectsHide = [];

    public TeamEntry teamEntry { get; set; } = null!;

    public void Show(List<SceneObject> objectsHide)
    {
        ObjectsHide = objectsHide;
        foreach (var hidden in ObjectsHide) hidden.IsOn = false;
        if (Panel != null) Panel.IsOn = true;
        if (TeamNameTx != null) TeamNameTx.Literal = teamEntry.TeamName;
        if (formationTx != null) formationTx.Text = teamEntry.Formation.ToString()[1..].Replace("_A", "").Replace("_B", "").Replace('_', '-');
        if (logoImage != null) TeamBadge.Show(logoImage, teamEntry);
        if (ground != null) (ground.First, ground.Second) = (teamEntry.HomeKit.Color1, teamEntry.HomeKit.Color2);
        DrawStarters();
    }

    public void Close()
    {
        foreach (var hidden in ObjectsHide) hidden.IsOn = true;
        if (Panel != null) Panel.IsOn = false;
    }

    void DrawStarters()
    {
        foreach (var old in Field.Children.ToArray())
            if (old.Get<StarterMark>() != null) old.Remove();
        var positions = FormationRules.GetTeamFormation(teamEntry.Formation).Positions;
        var places = FormalPositioning.Current;
        for (int i = 0; i < positions.Length && i < teamEntry.Players.Length; i++)
            PlayerPrefab.Copy(Field).Get<StarterMark>()!.Show(teamEntry, i, places.GetPosition(positions[i]));
    }
}

/// <summary>A starter on a small pitch: his shirt's colours and number, and his name.</summary>
public sealed class StarterMark : Component
{
    const float Lowest = 0.08f, Reach = 1.12f; // shares of the pitch; nobody plays beyond three quarters of it

    public Picture shirt = null!;
    public Label numberText = null!, nameText = null!;

    public void Show(TeamEntry team, int index, FieldPosition place)
    {
        var rect = Get<UiRect>()!;
        rect.AnchorMin = rect.AnchorMax = new(1 - place.HorizontalPlacement, Lowest + Reach * place.VerticalPlacement);
        var kit = team.KitChange ? team.AwayKit : team.HomeKit;
        (shirt.Color, numberText.Color) = index == 0 ? (kit.GKColor1, kit.GKTextColor) : (kit.Color1, kit.TextColor);
        numberText.Text = (index + 1).ToString();
        nameText.Literal = team.Players[index].Name;
    }
}
