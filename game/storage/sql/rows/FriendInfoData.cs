using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>One direction of a relation between two users.</summary>
[Table("friends")]
public sealed class FriendInfoData : IFriendData
{
    public const int Friend = 1, Ended = 2, Request = 3; // "Ended" is never stored

    [Column("id", DataType = DataType.VarChar, Length = 38), PrimaryKey] public string Id { get; set; } = Guid.NewGuid().ToString();
    [Column("account_id", DataType = DataType.VarChar, Length = 45)] public string account_id { get; set; } = "";
    [Column("friend_id", DataType = DataType.VarChar, Length = 45)] public string friend_id { get; set; } = ""; // a user name, not an id
    [Column("status")] public int status { get; set; }

    public void MarkAsDirty() { }
}
