using System.Globalization;
using System.Xml.Linq;

namespace FootballWorld;

/// <summary>Reads every table as the game does and collects what is wrong. Each Must is a rule that the game relies on.</summary>
public sealed partial class Checks(string content)
{
    readonly List<string> _faults = [];
    string _file = "";

    /// <summary>Prints the faults and tells how many there are.</summary>
    public int Run()
    {
        CheckCountries();
        CheckClubs();
        CheckFaces();
        CheckFootballers();
        CheckSkills();
        CheckItems();
        CheckDrills();
        CheckSouls();
        CheckDailyTasks();
        CheckMarket();
        CheckNews();
        CheckTexts();
        CheckMaster();
        CheckRooms();
        CheckBots();
        foreach (string fault in _faults) Console.Error.WriteLine(fault);
        return _faults.Count;
    }

    void Must(bool holds, string what)
    {
        if (!holds) _faults.Add($"{_file}: {what}");
    }

    string Read(string file) => File.ReadAllText(Path.Combine(content, _file = file));

    /// <summary>The rows at a path such as GameDataConfig/ClubList/Club, which must be the exact place where the game looks.</summary>
    List<XElement> Rows(string file, string path)
    {
        var names = path.Split('/');
        IEnumerable<XElement> rows = [XDocument.Parse(Read(file)).Root!];
        if (rows.First().Name != names[0]) rows = [];
        foreach (string name in names[1..]) rows = rows.Elements(name);
        Must(rows.Any(), $"nothing at {path}");
        return [.. rows];
    }

    string Text(XElement row, string name)
    {
        Must(row.Element(name) != null, $"{Label(row)} has no {name}");
        return row.Element(name)?.Value ?? "";
    }

    int Number(XElement row, string name)
    {
        Must(int.TryParse(Text(row, name), out int number), $"{Label(row)}: {name} is no number");
        return number;
    }

    string Filled(XElement row, string name)
    {
        string text = Text(row, name);
        Must(text.Trim() != "", $"{Label(row)}: {name} is empty");
        return text;
    }

    void Within(XElement row, string name, int least, int most) => Must(Number(row, name) is var number && number >= least && number <= most, $"{Label(row)}: {name} is not from {least} to {most}");

    void Time(XElement row, string name) => Must(IsTime(Text(row, name)), $"{Label(row)}: {name} is no time such as 2027-01-31 18:00:00");

    void Once(IEnumerable<object> values, string what)
    {
        foreach (var twice in values.GroupBy(value => value).Where(group => group.Count() > 1)) Must(false, $"{what} {twice.Key} stands there twice");
    }

    void Counted(IEnumerable<int> ids) => Must(ids.Order().SequenceEqual(Enumerable.Range(1, ids.Count())), "ids must count from 1 without gaps");

    static bool IsTime(string text) => DateTime.TryParseExact(text, "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out _);

    static string Label(XElement row) => $"{row.Name.LocalName} {((row.Element("ID") ?? row.Element("Id") ?? row.Element("id") ?? row.Element("Name"))?.Value)}";
}
