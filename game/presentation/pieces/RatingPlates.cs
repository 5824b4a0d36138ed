using Turf;

namespace Touchline;

public static class RatingPlates
{
    const int Silver = 80, Gold = 90;

    /// <summary>A number on the material that it has earned.</summary>
    public static void ShowRating(this Plate plate, int overall)
    {
        plate.Style = overall >= Gold ? "ratingGold" : overall >= Silver ? "ratingSilver" : "ratingInk";
        plate.Text = overall.ToString();
    }
}
