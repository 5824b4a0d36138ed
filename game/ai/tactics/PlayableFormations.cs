namespace Touchline;

/// <summary>The tactics of every formation a side can line up in.</summary>
public sealed class PlayableFormations : SerializedSingletonScriptable<PlayableFormations>
{
    public SerializableAssetCollection<Formations, TeamTactics> Formations = new();
}
