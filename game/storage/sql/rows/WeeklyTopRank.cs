using LinqToDB.Mapping;

namespace Touchline;

/// <summary>Somebody who was rewarded for his place in a week's ranking.</summary>
[Table("WeeklyTopRank")]
public sealed class WeeklyTopRank
{
    [Column, PrimaryKey, Identity] public int Id { get; set; }
    [Column("rankType")] public int RankType { get; set; }
    [Column("idUser"), NotNull] public string IdUser { get; set; } = null!;
    [Column("username"), NotNull] public string Username { get; set; } = null!;
    [Column("country")] public string? Country { get; set; }
    [Column("score")] public int Score { get; set; }
    [Column("rankIndex")] public int RankIndex { get; set; } // from 1
    [Column("rewardString")] public string? RewardString { get; set; }
    [Column("hasClaimed")] public bool HasClaimed { get; set; } // never set: the reward is claimed in the inbox
    [Column("weekStart")] public DateTime WeekStart { get; set; }
    [Column("weekEnd")] public DateTime WeekEnd { get; set; }

    [NotColumn] public Sql.AccountInfoData? accountInfoData { get; set; }
}
