namespace Touchline;

/// <summary>A club's style of attack, shown to the user.</summary>
public enum eAttackTpye { Passing, Technical }
