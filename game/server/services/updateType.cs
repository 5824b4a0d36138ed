namespace Touchline;

/// <summary>The game's requests and pushes. Requests and pushes carry the number, replies the name.</summary>
public enum updateType
{
    updateGold = 1, updateChallenge, updatePvpScore, UpdateCreateTeam, BaseUser, RankingLvl, RankingPvp, SearchPvp, LoadFriend, LoadRecomment,
    SearchFriend, AddFriend, DeleteFriend, LoadChallengeList, LoadEndlessRank, LoadTournament, AddOrUpdateProperty, FindZone, InviteRoom, LoginOutEvent,
    IAP, LoadUserByName, EventMsg, ClamedInbox, RemoveInbox, EmailInbox, MatchResult, LoadUserLeague, PlayerGoalUpdate, LoadScorePlayerRank
}

/// <summary>Kinds of letters. The inbox stores their names.</summary>
public enum eInboxType { System = 1, Chat, Reward, MatchAlert, FriendAdd, MatchResult }
