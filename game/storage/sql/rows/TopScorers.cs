/*
 * Maps three tables about goals: a footballer's total, his goals in one week, and the weeks for
 * which his owner was rewarded. Rows refer to users and footballers by plain texts and repeat
 * their names, so a row can be shown without looking anything up, but keeps the name it was
 * written with until somebody updates it.
 */
using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>All goals of one footballer of a user.</summary>
[Table("TopScorerAllTime")]
public sealed class TopScorerAllTime
{
    /// <summary>
    /// Not numbered by the database: whoever inserts a row must supply the id.
    /// </summary>
    [Column, PrimaryKey] public string Id { get; set; } = null!;
    [Column, NotNull] public string UserId { get; set; } = null!;
    [Column, NotNull] public string UserName { get; set; } = null!;
    [Column, NotNull] public string GuidPlayer { get; set; } = null!;
    [Column, NotNull] public string PlayerName { get; set; } = null!;
    [Column] public int Goals { get; set; }
    [Column(DataType = DataType.Text)] public string? JsonData { get; set; }
    [Column] public DateTime Updated { get; set; }
}

/// <summary>One footballer's goals of one week.</summary>
[Table("TopScorerWeekly")]
public sealed class TopScorerWeekly
{
    /// <summary>
    /// The key is only a number, so the mapping allows two rows for the same footballer and week.
    /// Writers must look for the row before they insert.
    /// </summary>
    [Column, PrimaryKey, Identity] public int Id { get; set; }
    [Column, NotNull] public string UserId { get; set; } = null!;
    [Column, NotNull] public string UserName { get; set; } = null!;
    [Column, NotNull] public string GuidPlayer { get; set; } = null!;
    [Column, NotNull] public string PlayerName { get; set; } = null!;
    [Column] public int Goals { get; set; }
    [Column(DataType = DataType.Text)] public string? JsonData { get; set; }
    /// <summary>
    /// Tells the weeks apart, so every writer and reader must work out the start of a week alike.
    /// </summary>
    [Column] public DateTime WeekStart { get; set; }
}

/// <summary>A footballer whose owner was rewarded for a week's goals.</summary>
[Table("WeeklyTopScorerRank")]
public sealed class WeeklyTopScorerRank
{
    [Column, PrimaryKey, Identity] public int Id { get; set; }
    [Column, NotNull] public string IdUser { get; set; } = null!;
    [Column, NotNull] public string Username { get; set; } = null!;
    [Column, NotNull] public string GuidPlayer { get; set; } = null!;
    [Column, NotNull] public string PlayerName { get; set; } = null!;
    [Column] public int Goals { get; set; }
    [Column] public DateTime WeekStart { get; set; }
    [Column] public int RankIndex { get; set; }
    [Column] public string? RewardString { get; set; }
    /// <summary>
    /// False in a new row until somebody sets it.
    /// </summary>
    [Column] public bool HasClaimed { get; set; }
}
