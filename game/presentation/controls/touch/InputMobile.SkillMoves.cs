/*
 * Collects arrow keys into a combo and plays the matching move on the user's ball holder.
 * SkillMove feeds AddKeyToCombo, which compares what was typed with the table; a match is kept in
 * comboInputActive until ExecuteSkill uses it, another key replaces it or ResetSkillMove drops it.
 * A wrong combo and a played move both lock the arrows for a while.
 */
using Turf;

namespace Touchline;

// Three arrows make a skill move.
public sealed partial class InputMobile
{
    const int KeysOfCombo = 3;
    const float WrongComboLock = 0.5f, MoveLock = 3.25f, ShownFromBehind = 4; // s of real time

    /// <summary>
    /// The position is the index SkillMove takes: 0 is down, 3 is right. The table below is spelled
    /// with these names.
    /// </summary>
    static readonly string[] Keys = ["down", "left", "up", "right"];

    /// <summary>
    /// Each entry is three key names joined in the order typed. No name begins with another, so a
    /// joined text can be read in one way only.
    /// </summary>
    static readonly Dictionary<string, PlayerAnimatorVariable> DicSkillMove = new()
    {
        ["downupleft"] = PlayerAnimatorVariable.left45_1,
        ["downleftright"] = PlayerAnimatorVariable.left45_2,
        ["rightdownleft"] = PlayerAnimatorVariable.left45_3,
        ["leftdownright"] = PlayerAnimatorVariable.left45_4,
        ["downleftup"] = PlayerAnimatorVariable.left45_5,
        ["rightleftup"] = PlayerAnimatorVariable.left45_6,
        ["downrightup"] = PlayerAnimatorVariable.left45_7,
        ["downdownleft"] = PlayerAnimatorVariable.left45_8,
        ["downrightleft"] = PlayerAnimatorVariable.left45_9,
        ["leftleftright"] = PlayerAnimatorVariable.left45_2,
        ["upupright"] = PlayerAnimatorVariable.right45_1,
        ["updownright"] = PlayerAnimatorVariable.right45_2,
        ["leftupright"] = PlayerAnimatorVariable.right45_3,
        ["leftrightright"] = PlayerAnimatorVariable.right45_4,
        ["upleftright"] = PlayerAnimatorVariable.right45_5,
        ["leftrightup"] = PlayerAnimatorVariable.right45_6,
        ["rightdownup"] = PlayerAnimatorVariable.right45_7,
        ["rightupright"] = PlayerAnimatorVariable.right45_8,
        ["rightleftright"] = PlayerAnimatorVariable.right45_9,
        ["rightdownright"] = PlayerAnimatorVariable.right45_10
    };

    public Plate[] comboDots = []; // one for each key typed

    string comboInput = "";
    int countKey;
    Pending? _unlock;

    /// <summary>A whole combo, ready to be played.</summary>
    public string comboInputActive { get; private set; } = "";

    public void SkillMove(int index)
    {
        // As an unsigned number -1 becomes huge, so one comparison refuses both negative and too
        // large indexes.
        if ((uint)index < (uint)Keys.Length) AddKeyToCombo(Keys[index]);
    }

    void AddKeyToCombo(string key)
    {
        // A ready combo keeps its three keys, and its dots lit, until now. After down, up, left
        // the move is ready; a further up clears it and counts as key one of the next.
        if (countKey >= KeysOfCombo) ClearKeys(); // a new combo begins
        comboInput += key;
        countKey++;
        comboInputActive = "";
        Show(skillactiveIcon, false);
        ShowDots();

        // Every entry has three keys, so this can match only at the third. Three keys without a
        // match are thrown away and the arrows rest for half a second.
        if (DicSkillMove.ContainsKey(comboInput)) MakeReady();
        else if (countKey == KeysOfCombo)
        {
            LockArrows(WrongComboLock);
            ClearKeys();
        }
    }

    void MakeReady()
    {
        Show(skillactiveIcon, true);
        comboInputActive = comboInput;
        if (StadiumManager.Instance?.EffMoveActive is { } at) EffectManager.Instance?.PlayEffectSkill("skillmove", at.Place.LocalPosition, at.Parent);
    }

    void ClearKeys()
    {
        (comboInput, countKey) = ("", 0);
        ShowDots();
    }

    void ShowDots()
    {
        for (int i = 0; i < comboDots.Length; i++) comboDots[i].IsChosen = i < countKey;
    }

    void LockArrows(float seconds)
    {
        SetArrows(false);
        // Only the latest lock may free the arrows: a 0.5 s unlock still pending would otherwise
        // end a 3.25 s lock early.
        _unlock?.Cancel();
        _unlock = Later.Call(seconds, () => SetArrows(true), this);

        void SetArrows(bool interactive)
        {
            foreach (var arrow in arrowbtns) arrow.Interactive = interactive;
        }
    }

    public void ExecuteSkill()
    {
        if (Match is not { } match || match.ball.HolderPlayer is not { IsGK: false } holder || holder.GameTeam != match.UserTeam) return;
        // A blocking animation refuses the move, except when he is standing on the ball. Takers of
        // corners, throw-ins and free kicks are refused in any case.
        if (holder.isAnimBlockMove() && !holder.IsAnim("StopBall") || holder.IsCornerHolder || holder.IsThrowHolder || holder.IsFreeKickHolder) return;
        if (!DicSkillMove.TryGetValue(comboInputActive, out var move)) return;

        // Comes after all the checks, so a refused move leaves the choice open, and before the
        // animation, because resuming resets the holder's action.
        if (Clock.Scale == 0) ActionPass(); // the move is the user's choice
        ShowFromBehind(holder);
        holder.DoTopAnimBlocler(move, ballAnim: false);
        holder.DisablePlayerLogicForAWhile(1, checkByAnimDone: true);
        comboInputActive = "";
        Show(skillactiveIcon, false);
        ClearKeys();
        LockArrows(MoveLock);
    }

    void ShowFromBehind(PlayerBase holder)
    {
        // Without the camera or its follower the move is still played, just not shown from behind.
        if (StadiumManager.Instance?.CamfollowPlayer is not { } camera || camera.Get<CamfollowPlayer>() is not { } follow) return;
        follow.InitPos(holder.PlayerController.EngineObject);
        Show(camera, true);
        // The camera may be gone when the four seconds are over, hence the check.
        Later.Call(ShownFromBehind, () => { if (camera.IsPresent()) Show(camera, false); }, this);
    }

    public void ResetSkillMove()
    {
        // Drops only the ready move and the icons; keys already typed still count towards a combo.
        comboInputActive = "";
        Show(stopIcon, false);
        Show(skillactiveIcon, false);
    }

    public void StopBall() => Show(stopIcon, !stopIcon.IsOn);
}
