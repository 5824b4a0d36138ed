using System.Globalization;
using System.Xml.Linq;

namespace FootballWorld;

/// <summary>Skills, celebrations, items, drills, souls and daily tasks.</summary>
public sealed partial class Checks
{
    static readonly string[] Boosts = ["boostChaseBall", "boostChaseDribble", "booststrength", "boostshotpower", "boostspeedteam", "boostaccuracy", "boostdebuffshoot", "boostdebuffSpeed"];
    static readonly string[] Moves = ["empty", "DribbleSpeed", "Spin", .. Enumerable.Range(1, 10).Select(i => $"Skill{i}")];
    static readonly string[] Celebrations = ["walkandclap", "wincele", .. Enumerable.Range(1, 10).Select(i => $"goal_celebration_{i}")];

    const int DrillCards = 3; // a kind of reward

    HashSet<int> _drills = [];

    void CheckSkills()
    {
        var skills = Rows("Configs/GamesData.xml", "GameDataConfig/SkillList/Skill");
        Must(skills.Select(row => Number(row, "ID")).SequenceEqual(Enumerable.Range(1, 10)), "there are ten team skills, 1 to 10");
        Must(Number(skills[0], "Attrib") == 3, "skill 1 must be an aimed shot (Attrib 3): footballers strike it by themselves");
        Must(skills.Any(row => Number(row, "Attrib") == 6), "without a skill that wins fouls (Attrib 6) nobody gets a penalty for a push");
        foreach (var row in skills)
        {
            Within(row, "Active", 0, 1);
            Within(row, "Attrib", 1, 8);
            Within(row, "Price", 1, 1000000);
            Within(row, "consumption", 0, 2);
            foreach (string name in new[] { "SkillName", "Desc", "url" }) Filled(row, name);
        }

        foreach (var row in Rows("Configs/GamesData.xml", "GameDataConfig/CeleConfig/Celebration"))
        {
            Within(row, "Active", 0, 1);
            Must(Celebrations.Contains(Text(row, "AnimName")), $"{Label(row)}: {Text(row, "AnimName")} is no celebration");
            Must(Decimal(Text(row, "Timee")) > 0, $"{Label(row)}: Timee is no length in seconds");
        }

        Must(Rows("Configs/GamesData.xml", "GameDataConfig/MediaServer").All(row => Filled(row, "MediaURL").EndsWith("/kickvault")), "the master server looks for saves under /kickvault");
    }

    void CheckItems()
    {
        var rows = Rows("Configs/item.xml", "Items/Item");
        Must(rows.Select(row => Number(row, "ID")).SequenceEqual([.. Enumerable.Range(1, 8), .. Enumerable.Range(1000, 8)]), "items are 1 to 8 and 1000 to 1007");
        var boosts = rows.Where(row => Number(row, "Group") == 4).ToList();
        Once(boosts.SelectMany(row => Parts(row, "Attrib")), "the boost");
        Must(boosts.Any(row => Number(row, "Active") == 1), "chests need an active item");
        foreach (var row in rows)
        {
            Filled(row, "Name");
            Filled(row, "Desc");
            Must(Number(row, "Group") == (Number(row, "ID") < 1000 ? 4 : 3), $"{Label(row)} is in the wrong group");
        }

        foreach (var row in boosts) CheckBoost(row);
    }

    void CheckBoost(XElement row)
    {
        string[] boosts = Parts(row, "Attrib"), moves = Parts(row, "Animation");
        Must(boosts.All(Boosts.Contains), $"{Label(row)}: there is no boost {Text(row, "Attrib")}");
        Must(moves.All(Moves.Contains), $"{Label(row)}: there is no move {Text(row, "Animation")}");
        Must(boosts.Length == Parts(row, "Value").Length && boosts.Length == moves.Length, $"{Label(row)}: Attrib, Value and Animation must have equally many parts");
        foreach (string name in new[] { "Value", "TimeAffect", "CountDown" }) Must(Parts(row, name).All(part => Decimal(part) > 0), $"{Label(row)}: {name} is no number above 0");
        Must(Number(row, "MaxEquip") >= 5, $"{Label(row)}: footballers take five at once, so MaxEquip is 5 or more");
        bool shot = boosts.Contains("boostshotpower");
        Must(shot || Number(row, "CanClick") == 0, $"{Label(row)}: only a shot answers the button");
        Must(!shot || moves[Array.IndexOf(boosts, "boostshotpower")] == "Skill1", $"{Label(row)}: only the strike of Skill1 takes the power along");
    }

    void CheckDrills()
    {
        var rows = Rows("Configs/TranningSkill.xml", "GameDataConfig/SkillList/Skill");
        _drills = [.. rows.Select(row => Number(row, "ID"))];
        Counted(_drills);
        foreach (var row in rows)
        {
            Filled(row, "Name");
            Within(row, "Active", 0, 1);
            Within(row, "groupID", 1, 3);
            Within(row, "price", 1, 100);
            Must(Parts(row, "Listskill").All(code => int.TryParse(code, out int number) && number is >= 1 and <= 21), $"{Label(row)}: Listskill holds a number that is no skill");
        }

        for (int group = 1; group <= 3; group++)
        {
            string any = (16 + group).ToString();
            var drills = rows.Where(row => Number(row, "groupID") == group).Select(row => Text(row, "Listskill")).ToList();
            Must(drills.Count(list => list == any) == 1, $"group {group} needs one drill with {any} alone");
            Must(drills.Where(list => list != any).All(list => !list.Split('-').Any(code => code is "17" or "18" or "19")), $"group {group}: a second random drill could train nobody");
        }
    }

    void CheckSouls()
    {
        var rows = Rows("Configs/Soul.xml", "GameDataConfig/SoulList/Soul");
        Counted(rows.Select(row => Number(row, "ID")));
        Must(rows.Count >= 2 && Number(rows[0], "Required") <= 20 && Number(rows[0], "GemOpen") == 0, "a new player holds 20 of the first soul and no gems, and should be able to open it");
        foreach (var row in rows)
        {
            Within(row, "Active", 0, 1);
            Within(row, "Required", 1, 200);
            Within(row, "GemOpen", 0, 1000);
            Must(_footballers.Contains(Number(row, "idPlayer")), $"{Label(row)} belongs to no footballer");
        }
    }

    void CheckDailyTasks()
    {
        string[] buttons = ["LeagueClick", "RankingClick", "ChallengeClick", "EndlessClick", "TournamenClick", "LiveModeClick", "QuickPlay"];
        var rows = Rows("Configs/DailyTasks.xml", "DailyTasks/Task");
        Once(rows.Select(row => (object)Number(row, "Id")), "task");
        foreach (var row in rows)
        {
            Within(row, "Id", 1, 7); // the game counts no others
            Within(row, "MaxCount", 1, 100);
            CheckReward(row);
            Must(Number(row, "RewardType") != DrillCards || _drills.Contains(Number(row, "RewardId")), $"{Label(row)}: RewardId is no drill");
            string[] path = Text(row, "Path").Split('/');
            Must(path.Length == 2 && (path[0] == "MenuPlay" ? buttons.Contains(path[1]) : path[0] is "Friends" or "Shop" or "Tranning" && path[1] == ""), $"{Label(row)}: {Text(row, "Path")} leads nowhere");
        }

        foreach (var row in Rows("Configs/DailyTasks.xml", "DailyTasks/FullCompletionReward/Reward")) CheckReward(row);
    }

    void CheckReward(XElement row)
    {
        Number(row, "RewardId");
        Within(row, "RewardAmount", 1, 1000000);
        Must(Number(row, "RewardType") is 1 or 2 or DrillCards or 5 or 7 or 12 or 13 or 15, $"{Label(row)}: this RewardType can't be paid out here");
    }

    string[] Parts(XElement row, string name) => Text(row, name).Split('-');

    static decimal Decimal(string text) => decimal.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal number) ? number : -1;
}
