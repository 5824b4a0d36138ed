using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace FootballWorld;

/// <summary>What the web server hands out, the texts, and the files of the server roles.</summary>
public sealed partial class Checks
{
    static readonly string[] StoreProducts = ["pv91_vip_manager", "pv91_100_coins", "pv91_250_coins", "pv91_750_coins", "pv91_3750_coins", "pv91_10000_coins"];
    static readonly string[] PaidByInbox = ["eGold", "eGem", "eStamina", "ScoutLegend", "ScoutVip", "eTourCard", "eFitnessRecover"];

    static readonly string[] TextKeys =
    [
        "signInProgress", "signInSuccessResult", "signInErrorResult", "signInSecurityError", "signInTokenExpired", "signedInStatusOk", "signedInStatusFail", "signUpProgress", "signUpInProgress",
        "signUpSuccessResult", "signUpErrorResult", "signUpSecurityError", "connectionStatusDisconnected", "connectionStatusConnecting", "connectionStatusConnected", "connectionProgress", "connectionLost",
        "unknownError", "authStatusUnauthorized", "changePasswordProgress", "changePasswordSuccessResult", "changePasswordErrorResult", "changePasswordCodeSuccessResult", "changePasswordCodeErrorResult",
        "confirmationCodeSendingProcess", "confirmationCodeSendingSuccessResult", "confirmationCodeSendingErrorResult", "accountConfirmationProgress", "accountConfirmationErrorResult", "accounSaveExtraErrorResult",
    ];

    void CheckMarket()
    {
        foreach (var row in Rows("web/config/market.xml", "GameDataConfig/PackageList/player"))
        {
            Within(row, "Active", 0, 1);
            Within(row, "Overral", 50, 99);
            Within(row, "Price", 1, 10000000);
            Within(row, "PriceType", 1, 2);
            Must(_footballers.Contains(Number(row, "idPlayer")), $"{Label(row)} offers nobody");
            Must(Text(row, "Time") == "" || IsTime(Text(row, "Time")), $"{Label(row)}: Time is no time");
        }

        var shop = Rows("web/config/market.xml", "GameDataConfig/ShopList/Shop");
        Once(shop.Select(row => (object)Number(row, "ID")), "pack");
        Once(shop.Select(row => (object)Filled(row, "PackageName")), "the product");
        Must(StoreProducts.All(product => shop.Any(row => Text(row, "PackageName") == product)), "the menu's own buttons need a pack for each of their six products");
        foreach (var row in shop) CheckPack(row);
    }

    void CheckPack(XElement row)
    {
        Filled(row, "packName");
        Within(row, "Price", 1, 1000); // the shop shows no cents
        Must(Text(row, "packType") is "eBundle" or "eGold" or "eGem", $"{Label(row)} is on no tab");
        Must(Text(row, "timeOffer") == "" || IsTime(Text(row, "timeOffer")), $"{Label(row)}: timeOffer is no time");
        Must(File.Exists(Path.Combine(content, "web/shop", Path.GetFileName(Filled(row, "ImageURL")))), $"{Label(row)} has no picture");
        foreach (string reward in Filled(row, "value").Split(':'))
            Must(Regex.IsMatch(reward, @"^(eGold|eGem|eStamina|eFitnessRecover)-\d+$|^ePlayerRand-\d+_\d+_\d+_\d+$"), $"{Label(row)}: {reward} would be left out");
        bool footballers = Text(row, "value").Contains("ePlayerRand");
        Must(Regex.Count(Filled(row, "desc"), @"\{[012]\}") == (footballers ? 3 : 0), $"{Label(row)}: {{0}}, {{1}} and {{2}} belong in desc when there are footballers, and only then");
    }

    void CheckNews()
    {
        Must(Regex.IsMatch(Read("web/ver/ver.txt"), @"\A\S+\z"), "the version is compared as it stands: no blank, no line break");
        foreach (var row in Rows("web/ver/news.xml", "news/item"))
        {
            Filled(row, "content");
            Within(row, "showlevel", 1, 9999);
            Time(row, "datetime");
        }
    }

    void CheckTexts()
    {
        var lines = Read("Localization/localization.txt").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        int columns = lines[0].Split(';').Length;
        foreach (string line in lines) Must(line.Split(';') is var cells && cells.Length == columns && cells.All(cell => cell.Trim() != ""), $"every language needs a text: {line}");
        var keys = lines.Skip(1).Select(line => line.Split(';')[0]).ToList();
        Once(keys, "the key");
        foreach (string key in TextKeys.Except(keys)) Must(false, $"{key} is missing");
    }

    void CheckMaster()
    {
        var server = Rows("server/master/MasterConfig.xml", "GameDataConfig/MediaServer").Single();
        Within(server, "IPPortMaster", 1, 65535);
        foreach (string name in new[] { "IPMaster", "Key", "dbHost", "dbName", "dbUser", "dbpass" }) Filled(server, name);
        foreach (string name in new[] { "rewardBossWeekly", "rewardRankingWeekly" }) CheckPlaces(Text(server, name), name);

        var lines = Rows("server/master/Config/ScheduledMessage.xml", "Messages/Message");
        Once(lines.Select(row => (object)Number(row, "Id")), "message");
        foreach (var row in lines)
        {
            Filled(row, "Content");
            Filled(row, "Nick");
            Within(row, "LoopCount", -1, 100);
            Must(Text(row, "Type") is "admin" or "system" or "user", $"{Label(row)}: Type is unknown");
            Time(row, "StartTime"); // one wrong time stops all messages
            Time(row, "EndTime");
        }

        string letter = Read("server/master/mail.html");
        foreach (string place in new[] { "SUBJECT", "BODY", "YEAR" }) Must(letter.Contains($"#{{MESSAGE_{place}}}"), $"#{{MESSAGE_{place}}} is missing");
        foreach (string word in ForbiddenWords()) Must(Regex.IsMatch(word, "^[a-z26-9]+$"), $"{word} can never match: only a to z, 2 and 6 to 9 are left when a text is compared");
    }

    void CheckPlaces(string places, string name)
    {
        Must(places.Split(':').Length == 10, $"{name} needs ten places, or the others keep rewards that the inbox can't pay");
        foreach (string reward in places.Split(':', '_')) Must(Regex.IsMatch(reward, @"^\w+-\d+$") && PaidByInbox.Contains(reward.Split('-')[0]), $"{name}: {reward} can't be paid out");
    }

    void CheckRooms()
    {
        foreach (string role in new[] { "tables", "live" })
        {
            var room = Rows($"server/{role}/RoomZone.xml", "GameDataConfig/MediaServer").Single();
            foreach (string name in new[] { "IPMaster", "MyIPMirrorGamePlay", "Key", "gamename", "pathexee" }) Filled(room, name);
            foreach (string name in new[] { "IPPortMaster", "MyPortMirrorGamePlay", "maxccuzone" }) Within(room, name, 1, 65535);
            foreach (string name in new[] { "terminateRoomWhenLastPlayerQuits", "isManualMirrorStart" }) Must(bool.TryParse(Text(room, name), out _), $"{name} is neither true nor false");
            Number(room, "gameid");
            Number(room, "useMaxCCuFromRequest");
            if (role == "live") CheckPlaces(Text(room, "rewardTour"), "rewardTour");
        }

        foreach (var match in Rows("server/live/Schedule.xml", "Matches/Match"))
        {
            Time(match, "TimeBegin");
            Must(Text(match, "PlayMode") is "normal" or "extraTime", $"{Label(match)}: PlayMode is unknown");
            Must(bool.TryParse(Text(match, "UseItem"), out _) && bool.TryParse(Text(match, "Completed"), out _), $"{Label(match)}: UseItem and Completed are true or false");
        }

        var spawner = Rows("server/spawner/ZoneSpawner.xml", "GameDataConfig/MediaServer").Single();
        foreach (string name in new[] { "IPMaster", "Key", "IPSpawner", "SpawnerName", "pathexee" }) Filled(spawner, name);
        foreach (string name in new[] { "IPPortMaster", "portRoomBegine" }) Within(spawner, name, 1, 65535);
        foreach (string name in new[] { "maxroomzone", "spawnZoneRoomWhenStart" }) Number(spawner, name);

        var keys = Directory.GetFiles(Path.Combine(content, "server"), "*.xml", SearchOption.AllDirectories).SelectMany(file => XDocument.Load(file).Descendants("Key")).Select(key => key.Value);
        Must(keys.Distinct().Count() == 1, "all servers must have the same Key");
        foreach (string role in new[] { "master", "tables", "live", "spawner" })
            foreach (string line in Read($"server/{role}/application.cfg").Split('\n').Where(line => line != "" && line[0] != '#'))
                Must(Regex.IsMatch(line, @"^-vex\w+=\S") && !line.Contains("Password"), $"{line}: must read -vexName=value, and passwords don't belong here");
    }

    void CheckBots()
    {
        List<string> Names(string role) => [.. Rows($"server/{role}/Bots.xml", "Bots/Bot").Select(row => Filled(row, "Name"))];
        List<string> all = Names("master"), tables = Names("tables"), live = Names("live");
        foreach (var row in Rows("server/master/Bots.xml", "Bots/Bot")) Within(row, "Level", 1, 49);
        Once(all, "the bot");
        Must(all.Order().SequenceEqual(tables.Concat(live).Order()), "the master must know every bot, and none may be in two kinds of room");
        var forbidden = ForbiddenWords().ToHashSet();
        foreach (string name in all) Must(Regex.IsMatch(name, @"^\w{4,12}$") && !forbidden.Contains(name.ToLowerInvariant()) && !name.StartsWith("newnew"), $"{name} can't be a user name");
    }

    IEnumerable<string> ForbiddenWords() => Read("server/master/lockchat.txt").Split(',').Select(word => word.Trim()).Where(word => word != "");
}
