/*
 * Names the choices for a footballer's looks. The numbers follow from the order, so inserting or
 * moving a name changes what stored numbers mean. ParametersCount stays last, as it equals the
 * number of real choices: 6 for SkinColor.
 */
namespace Touchline;

// A footballer's looks; saves and colour lists use the numbers.

public enum SkinColor { SuperBright, Bright, LightBronze, Bronze, Dark, SuperDark, ParametersCount }

public enum HairStyles { None, ShortHair, StylishHair, StylishUnordinaryHair, Mohawk, Dreadlocks, ShortItalian }

public enum HairColors
{
    Brown, DarkBrown, Black, LightYellow, Yellow, Gray, White, Green, DarkGreen, Blue, DarkBlue, LightRed, Red, LightOrange, Orange, ParametersCount
}

public enum FacialHairStyles { None, Mustache, Goatee, LongBeard }

public enum BootColor { Black, Red, Orange, Purple, Cyan, Gray, White, ParametersCount }

public enum SockAccessoryColor { None, Black, Gray, White, ParametersCount }
