using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>Points that a user won or lost at one moment; also his sum over a week.</summary>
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

/// <summary>All points of a user in one week. Under another name or country he counts anew.</summary>
[Table("score_week")]
sealed class WeekSum
{
    [Column, PrimaryKey(0)] public DateTime weekStart { get; set; }
    [Column, PrimaryKey(1)] public int type { get; set; }
    [Column(DataType = DataType.VarChar, Length = 45), PrimaryKey(2), NotNull] public string idUser { get; set; } = null!;
    [Column(DataType = DataType.VarChar, Length = 45), PrimaryKey(3), NotNull] public string username { get; set; } = null!;
    [Column(DataType = DataType.VarChar, Length = 45), PrimaryKey(4), NotNull] public string country { get; set; } = null!;
    [Column] public int score { get; set; }
}
