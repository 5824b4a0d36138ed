using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>Points that a user won or lost at one moment; also a user's sum over a week.</summary>
[Table("score")]
public sealed class Score
{
    public const int Ranking = 1, Boss = 2;

    [Column, PrimaryKey, Identity] public int id { get; set; }
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string idUser { get; set; } = null!;
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string username { get; set; } = null!;
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string country { get; set; } = null!;
    [Column] public int score { get; set; }
    [Column] public int type { get; set; }
    [Column] public DateTime time { get; set; }
}
