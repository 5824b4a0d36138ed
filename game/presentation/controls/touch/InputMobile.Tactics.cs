/*
 * Steps the user's side through its attack types and passes on a choice of tactic. The team holds
 * the real attack type, and indexAttack is read back from it whenever the labels are refreshed.
 */
using Turf;

namespace Touchline;

// The club's own three tactics, and how the side attacks.
public sealed partial class InputMobile
{
    int indexAttack;

    public void ChangeAttackType(int step)
    {
        if (Match?.UserTeam is not { } mine) return;
        int count = Enum.GetValues<eAttackTpye>().Length;
        // Adding count keeps a step of -1 from going negative: with three types, 0 becomes (0 - 1
        // + 3) % 3 = 2.
        indexAttack = (indexAttack + step + count) % count;
        mine.Team.Team.AttackType = (eAttackTpye)indexAttack;
        UpdateTacticUI();
    }

    public void UpdateTacticUI()
    {
        if (Match?.UserTeam is not { } mine) return;
        var attack = mine.Team.Team.AttackType;
        indexAttack = (int)attack;
        LabelTactic.Text = mine.Team.TacticPresetType.Title();
        LabelAttackType.Text = attack.ToString();
    }

    public void LoadTacticName()
    {
        if (DataManager.Instance?.myClub is not { } club) return;
        (tactic1Tx.Text, tactic2Tx.Text, tactic3Tx.Text) = (club.Tactic1Name, club.Tactic2Name, club.Tactic3Name);
    }

    public void TabTactic(int tab)
    {
        (tactic1Tx.IsChosen, tactic2Tx.IsChosen, tactic3Tx.IsChosen) = (tab == 0, tab == 1, tab == 2);
        var data = DataManager.Instance;
        // The choice takes one route at most: the live orders of a server game, the stream during
        // auto play, or else the local team.
        if (data is { isServerGamePlay: true })
        {
            if (Neighbours.LiveOrders is { IsPlayer: true } live) live.ChangeTactic(tab);
        }
        else if (data is { AutoPlay: true, isServer: false }) Neighbours.Stream?.SendChangeTeamTaticCuston(tab);
        else if (Match?.UserTeam is { } mine) mine.TacticSel = tab;
    }
}
