/*
 * Makes a preset's enum name readable by putting a space before each later capital and lowering
 * that capital.
 */
namespace Touchline;

public static class TacticNames
{
    /// <summary>ParkTheBus reads "Park the bus".</summary>
    public static string Title(this TacticPresetTypes preset)
    {
        string name = preset.ToString();
        return name[0] + string.Concat(name.Skip(1).Select(letter => char.IsUpper(letter) ? " " + char.ToLowerInvariant(letter) : letter.ToString()));
    }
}
