namespace Touchline;

// Bare: delete this file with the landing of the real type.
public abstract class PlayerBase(GameTeam gameTeam, MatchPlayer matchPlayer, Turf.Material? kitMaterial) { public GameTeam GameTeam = gameTeam; public MatchPlayer MatchPlayer = matchPlayer; public Turf.Material? Kit = kitMaterial; public IPlayerController PlayerController = null!; }
