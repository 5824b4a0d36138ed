namespace Touchline;

/// <summary>One direction of a relation between two users.</summary>
public interface IFriendData
{
    string Id { get; set; }
    string account_id { get; set; }
    string friend_id { get; set; } // holds a user name, not an id
}
