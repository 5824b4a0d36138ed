using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>A letter in a user's inbox, as it is stored and as it goes to clients.</summary>
[Table("InboxUser")]
public sealed class InboxUser
{
    [Column, PrimaryKey, Identity] public int Id { get; set; }
    [Column, NotNull] public string type { get; set; } = null!; // the name of an eInboxType
    [Column("idUser"), NotNull] public string IdUser { get; set; } = null!;
    [Column, NotNull] public string username { get; set; } = null!;
    [Column] public string? usersend { get; set; }
    [Column(DataType = DataType.Text)] public string? content { get; set; }
    [Column(DataType = DataType.Text)] public string? value { get; set; } // what a reward pays
    [Column("hasClaimed")] public bool HasClaimed { get; set; }
    [Column] public DateTime Time { get; set; }
}
