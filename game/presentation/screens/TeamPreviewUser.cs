/*
 * Draws a team's starters on a small pitch. teamEntry must be set before Show, which fills
 * whichever of the optional labels, badge and ground are there and then has DrawStarters copy a
 * StarterMark for each position of the formation. Places are shares of the pitch: PlaceOf turns a
 * formal position into one, and MakeRoom pushes neighbours apart. Close switches the objects that
 * Show hid on again.
 */
using System.Numerics;
using Turf;

namespace Touchline;

/// <summary>A team on a small pitch, to look at.</summary>
public sealed class TeamPreviewUser : Component
{
    const float Lowest = 0.08f, Reach = 1.12f; // shares of the pitch; nobody plays beyond three quarters of it
    const float Room = 0.2f, OneLine = 0.11f; // shares of its width and length that a man takes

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
        // Drops the first character and the variant before hyphens replace the underscores:
        // X4_3_3_A would become 4-3-3. In the other order "-A" would be left over.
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
        // Removing a child changes the list, so a copy is walked. Only marks go; whatever else
        // lies on the field stays.
        foreach (var old in Field.Children.ToArray())
            if (old.Get<StarterMark>() != null) old.Remove();
        var positions = FormationRules.GetTeamFormation(teamEntry.Formation).Positions;
        Vector2[] places = [.. positions.Select(position => PlaceOf(FormalPositioning.Current.GetPosition(position)))];
        MakeRoom(places);
        // Position i belongs to Players[i], and the shorter of the two lists ends the loop.
        for (int i = 0; i < places.Length && i < teamEntry.Players.Length; i++)
            PlayerPrefab.Copy(Field).Get<StarterMark>()!.Show(teamEntry, i, places[i]);
    }

    /// <summary>
    /// The horizontal share is mirrored. A vertical placement of 0.5 becomes 0.08 + 1.12 * 0.5 =
    /// 0.64, and 0.75 becomes 0.92.
    /// </summary>
    static Vector2 PlaceOf(FieldPosition place) => new(1 - place.HorizontalPlacement, Lowest + Reach * place.VerticalPlacement);

    /// <summary>Men of one line who stand too close for their names step apart.</summary>
    static void MakeRoom(Vector2[] places)
    {
        // Parting two men can push one of them against a third, so the pairs are gone through as
        // many times as there are men.
        for (int round = 0; round < places.Length; round++)
            for (int i = 0; i < places.Length; i++)
                for (int k = 0; k < i; k++)
                {
                    var between = places[i] - places[k];
                    if (MathF.Abs(between.Y) > OneLine || MathF.Abs(between.X) >= Room) continue;
                    // Each man takes half of what is missing: at 0.50 and 0.44 the gap is 0.06 and
                    // the step 0.07, which gives 0.57 and 0.37. The sign sends the right one
                    // further right; at equal places the difference is +0, so those two part as
                    // well.
                    float step = MathF.CopySign(Room - MathF.Abs(between.X), between.X) / 2;
                    // Half a man's width stays free at either edge, so X keeps between 0.1 and
                    // 0.9.
                    places[i].X = Math.Clamp(places[i].X + step, Room / 2, 1 - Room / 2);
                    places[k].X = Math.Clamp(places[k].X - step, Room / 2, 1 - Room / 2);
                }
    }
}

/// <summary>A starter on a small pitch: his shirt's colours and number, and his name.</summary>
public sealed class StarterMark : Component
{
    public Picture shirt = null!;
    public Label numberText = null!, nameText = null!;

    public void Show(TeamEntry team, int index, Vector2 place)
    {
        var rect = Get<UiRect>()!;
        rect.AnchorMin = rect.AnchorMax = place;
        var kit = team.KitChange ? team.AwayKit : team.HomeKit;
        // The first in the list is drawn as the keeper, whatever position he prefers.
        shirt.Color = index == 0 ? kit.GKColor1 : kit.Color1;
        numberText.Color = PlayerGraphic.ShirtTextColor(shirt.Color, shirt.Color);
        // The number is the place in the list counted from 1, not a number of the footballer's
        // own.
        numberText.Text = (index + 1).ToString();
        nameText.Literal = team.Players[index].Name;
    }
}
