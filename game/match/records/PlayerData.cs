using Turf;

namespace Touchline;

/// <summary>A footballer as his club keeps him. Names and order of the fields are the save's, odd spellings too.</summary>
public sealed partial class PlayerData
{
    public int playerID;
    public int Active;
    public string? Name;
    public string FaceID = "";
    public string? IconURL;
    public string? Nation;
    public int clubID;
    public int SkinColor;
    public int BootColor;
    public int SockAccessoryColor;
    public int height; // cm
    public int weight; // kg
    public Positions FavoritePosition;
    public int IndexTeam; // 1 to 11 for a starter, 0 for a substitute
    public int statsPercent; // his level, from which attributes are made
    public int InitStatsPercent;

    public int strength;
    public int acceleration;
    public int topSpeed;
    public int dribbleSpeed;
    public int jump;
    public int tackling;
    public int ballKeeping;
    public int passing;
    public int longBall;
    public int agility;
    public int shooting;
    public int shootPower;
    public int positioning;
    public int reaction;
    public int ballControl = 50;
    public int Fitness;
    public int Making;
    public int Crossing;

    public int MatchAgain = -1; // matches left on his contract; -1: no count

    // What training has added to each attribute
    public int tranning_strength;
    public int tranning_acceleration;
    public int tranning_topSpeed;
    public int tranning_dribbleSpeed;
    public int tranning_jump;
    public int tranning_tackling;
    public int tranning_ballKeeping;
    public int tranning_passing;
    public int tranning_longBall;
    public int tranning_agility;
    public int tranning_shooting;
    public int tranning_shootPower;
    public int tranning_positioning;
    public int tranning_reaction;
    public int tranning_ballControl;
    public int tranning_Fitness;
    public int tranning_Making;
    public int tranning_Crossing;

    public int Spirit = 100;
    public float CurFitness;
    public int InjureState;
    public string timeEndInjury = "";
    public string TimeBeginContract = "";
    public string TimeEndContract = "";
    public int ValueTransfer;
    public int Goals;
    public List<TacticData> TacticDatas = [new(), new(), new()];
    public List<int> MoveSkills = [];
    public List<int> SelMoveSkills = [];
    public string GuidID = "";
    public Avatar3dData Avatar3d = new();
    public Dictionary<int, ItemData> SlotItem = [];
    public int allTypegoals;
    public int passToGoal;
    public int KeeperGoal;

    /// <summary>Puts an item into a slot; a quantity of 0 empties it.</summary>
    public void SetItemSlot(int slot, eitem id, int quantity)
    {
        if (quantity > 0) SlotItem[slot] = new() { ID = id, quantity = quantity };
        else SlotItem.Remove(slot);
    }

    /// <summary>The same lists and records in a second footballer.</summary>
    public PlayerData Shallowcopy() => (PlayerData)MemberwiseClone();

    /// <summary>Makes another record this footballer, who keeps the other's training, level and items.</summary>
    public PlayerData Clone(PlayerData target)
    {
        target.GuidID = GuidID;
        target.Name = Name;
        target.Nation = Nation;
        target.clubID = clubID;
        target.Goals = Goals;
        target.playerID = playerID;
        target.IconURL = IconURL;
        target.IndexTeam = IndexTeam;
        target.InjureState = InjureState;
        target.ValueTransfer = ValueTransfer;
        target.TimeEndContract = TimeEndContract;
        target.timeEndInjury = timeEndInjury;
        target.TimeBeginContract = TimeBeginContract;
        target.weight = weight;
        target.SkinColor = SkinColor;
        target.BootColor = BootColor;
        target.SockAccessoryColor = SockAccessoryColor;
        target.height = height;
        target.FavoritePosition = FavoritePosition;
        target.strength = strength;
        target.acceleration = acceleration;
        target.topSpeed = topSpeed;
        target.dribbleSpeed = dribbleSpeed;
        target.jump = jump;
        target.tackling = tackling;
        target.ballKeeping = ballKeeping;
        target.passing = passing;
        target.longBall = longBall;
        target.agility = agility;
        target.shooting = shooting;
        target.shootPower = shootPower;
        target.positioning = positioning;
        target.reaction = reaction;
        target.ballControl = ballControl;
        target.Fitness = Fitness;
        target.Making = Making;
        target.Crossing = Crossing;
        target.CurFitness = CurFitness;
        target.Spirit = Spirit;
        target.Avatar3d = Avatar3d;
        target.TacticDatas = TacticDatas;
        target.MoveSkills = MoveSkills;
        target.SelMoveSkills = SelMoveSkills;
        return target;
    }
}

/// <summary>What one of the club's three tactics asks of a footballer. 0 leaves a thing to him.</summary>
public sealed class TacticData
{
    public int PassingTarget; // playerID
    public int movetoTargetWithoutBall;
    public int movetoTargetWithBall;
    public float MaxTimeHoldBall; // s
    public int horizalMoveWithoutBall;
    public int verticalMoveWithoutBall;
    public int horizalMoveWithBall;
    public int verticalMoveWithBall;
}
