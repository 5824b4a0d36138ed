/*
 * Turns one message from a game client into one action, picked by the number in its "type" member.
 * UpdateData checks the connection's permission, parses the JSON, wraps it with the signed-in user
 * in a GameRequest, and for some kinds demands that the sender names itself. Serve then maps the
 * kind to a method or a direct database call. Changes to an account run as callbacks of
 * ChangeAccountAsync, with extra properties written through StoreExtrasAsync. The methods at the
 * end turn account rows into text without their private members.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Turf;

namespace Touchline;

// The game's own requests, all on one operation.
public partial class AuthModule
{
    const string Challenge = "Challenge"; // the extra property with all boss points

    protected virtual async Task UpdateData(IIncomingMessage message)
    {
        // Checked before the text is parsed, so a peer without the permission gets its answer
        // whatever it sent.
        if (!HasGetPeerInfoPermissions(message.Peer))
        {
            message.Respond(ResponseStatus.Unauthorized);
            return;
        }

        // Throws where Parse yields null. A missing "type" also throws, while GameRequest is being
        // built, so neither case reaches Serve.
        var members = Json.Parse(message.AsString()) ?? throw new InvalidDataException("A game request must be a JSON object");
        var request = new GameRequest(message, members, GetLoggedInUserByPeerId(message.Peer));
        logger.Debug("type " + request.Type); // never the text: it may hold a token
        // IsOwn is false where nobody is signed in, so these kinds are answered with Unauthorized
        // there. In the other kinds, reading request.User throws instead.
        if (ActsForItsUser(request.Type) && !request.IsOwn) message.Respond(ResponseStatus.Unauthorized);
        else await Serve(request);
    }

    /// <summary>
    /// Kinds whose "id" member must equal the user id of the signed-in user. A new kind that needs
    /// this check has to be added here, as Serve doesn't repeat it.
    /// </summary>
    static bool ActsForItsUser(updateType type) => type is updateType.updateGold or updateType.UpdateCreateTeam or updateType.BaseUser or updateType.SearchPvp
        or updateType.LoadFriend or updateType.LoadRecomment or updateType.AddFriend or updateType.DeleteFriend or updateType.LoadChallengeList
        or updateType.AddOrUpdateProperty or updateType.PlayerGoalUpdate;

    /// <summary>Kinds without a service get no answer.</summary>
    Task Serve(GameRequest request) => request.Type switch
    {
        updateType.updateGold => ChangeBalanceAsync(request.User.UserId, request.Get<float>("gold"), request.Get<float>("gem")),
        updateType.UpdateCreateTeam => NameTeam(request),
        updateType.BaseUser => TakeOverProgress(request),
        updateType.AddOrUpdateProperty => StoreProperty(request),
        updateType.IAP => NotePurchase(request),

        updateType.RankingLvl => SendRanking(request, 0, ""),
        updateType.RankingPvp => SendRanking(request, 1, Rows(topPvplastweekly)),
        updateType.LoadEndlessRank => SendRanking(request, 2, Rows(topChallengeastweekly)),
        updateType.SearchPvp => SendOpponents(request, 1, below: 5, above: 5),
        updateType.LoadChallengeList => SendOpponents(request, 5, below: 0, above: 99),
        updateType.LoadUserLeague => SendLeague(request),
        updateType.PlayerGoalUpdate => DatabaseAccessor.UpdateTopScorerAsync(request.User.UserId, request.User.Username,
            request.Get<string>("guidPlayer"), request.Get<string>("PlayerName"), request.Get<int>("goal"), request.Get<string>("jsonPlayer")),
        updateType.LoadScorePlayerRank => SendScorers(request),

        updateType.LoadFriend => SendFriends(request),
        updateType.LoadRecomment => SendSuggestions(request),
        updateType.AddFriend => AddFriend(request),
        updateType.DeleteFriend => DeleteFriend(request),
        updateType.FindZone => FindZone(request),
        updateType.InviteRoom => InviteToRoom(request),
        updateType.LoadUserByName => SendUser(request),
        updateType.EventMsg => Announce(request),
        updateType.ClamedInbox => ClaimLetter(request),
        updateType.RemoveInbox => DatabaseAccessor.RemoveInbox(request.Get<int>("Id"), request.Get<bool>("all"), request.User.UserId),
        updateType.EmailInbox => SendInbox(request),
        updateType.MatchResult => SendMatchResult(request),
        _ => Task.CompletedTask
    };

    Task NameTeam(GameRequest request)
    {
        // Both members are read before ChangeAccountAsync is called, so a missing one fails before
        // the account is touched. Extra properties are texts, hence the icon's number is written
        // in the invariant culture.
        var team = new Dictionary<string, string> { ["teamName"] = request.Get<string>("teamName"), ["teamIcon"] = request.Get<int>("teamIcon").ToString(CultureInfo.InvariantCulture) };
        return ChangeAccountAsync(request.User.UserId, async account =>
        {
            await StoreExtrasAsync(account, team);
            return true;
        });
    }

    /// <summary>What the client decides itself: picture, experience, level and ranking score.</summary>
    Task TakeOverProgress(GameRequest request)
    {
        // The "json" member is a text that itself holds JSON, so the account is parsed in a second
        // step.
        var packet = Json.Read<AccountInfoPacket>(request.Get<string>("json")) ?? throw new InvalidDataException("The request holds no account");
        return ChangeAccountAsync(request.User.UserId, async account =>
        {
            (account.Avatar, account.Exp, account.Lvl) = (packet.Avatar, packet.Exp, packet.Lvl);
            if (packet.AvatarURL is { Length: <= 45 }) account.AvatarURL = packet.AvatarURL; // a longer one can't be stored, and must not cost the rest
            // Taken before the next line overwrites the old score. With 120 stored and 135 sent,
            // 15 is recorded; with 100 sent, it is -20. An unchanged score adds no record.
            int gained = packet.PvpScore - account.PvpScore;
            account.PvpScore = packet.PvpScore;
            if (gained != 0) await DatabaseAccessor.SaveScoreTime(account, account.Id, account.Username, account.country ?? "", gained, Score.Ranking, Clock.UtcNow);
            return await DatabaseAccessor.InsertOrUpdateAccountData(account);
        });
    }

    /// <summary>
    /// Stores one extra property under the key the client names. The boss points are the exception:
    /// their value is an amount to add and not the new total, so they take a path of their own, and
    /// a value that is no whole number throws there.
    /// </summary>
    Task StoreProperty(GameRequest request)
    {
        string key = request.Get<string>("key"), value = request.Get<string>("value");
        if (key == Challenge) return AddChallengePoints(request.User.UserId, int.Parse(value, CultureInfo.InvariantCulture));
        return ChangeAccountAsync(request.User.UserId, async account =>
        {
            await StoreExtrasAsync(account, new() { [key] = value });
            return true;
        });
    }

    /// <summary>Boss points count for the week and for all time.</summary>
    Task<int> AddChallengePoints(string accountId, int points) => ChangeAccountAsync(accountId, async account =>
    {
        // The time-stamped record takes only the points just won, while the extra property below
        // keeps the running total.
        await DatabaseAccessor.SaveScoreTime(account, account.Id, account.Username, account.country ?? "", points, Score.Boss, Clock.UtcNow);
        // A total that is missing or isn't a number counts as 0. With "30" stored, 7 points give
        // 37; with nothing stored, they give 7.
        int total = (int.TryParse(account.ExtraProperties.GetValueOrDefault(Challenge), CultureInfo.InvariantCulture, out int before) ? before : 0) + points;
        await StoreExtrasAsync(account, new() { [Challenge] = total.ToString(CultureInfo.InvariantCulture) });
        return total;
    });

    /// <summary>The client sends the time back with every later word on its purchase.</summary>
    async Task NotePurchase(GameRequest request)
    {
        // Status 0 opens a purchase: the server sets the time and sends it back. Any other status
        // must bring "time" along and gets no reply from here.
        int status = request.Get<int>("status");
        // The "O" format keeps the full precision of the clock, so the text the client returns can
        // be the same as the one saved at the start.
        string time = status == 0 ? Clock.UtcNow.ToString("O", CultureInfo.InvariantCulture) : request.Get<string>("time");
        await DatabaseAccessor.SaveIAP(request.User.Account, request.Get<string>("id"), request.Get<double>("price"), time, status);
        if (status == 0) request.Reply(ResponseStatus.Success, Json.Document(new JsonObject { ["time"] = time }, indent: true));
    }

    /// <summary>Accounts as others may see them, whoever asks.</summary>
    static string Rows(IEnumerable<IAccountInfoData>? accounts) => Json.Mapped((accounts ?? []).Select(PublicRow).ToList());

    static string Rows(List<WeeklyTopRank> winners) => Json.Mapped(winners);

    /// <summary>
    /// Gives null for an account that isn't a database row, and Rows keeps that null in its list.
    /// </summary>
    static Sql.AccountInfoData? PublicRow(IAccountInfoData? account)
    {
        if (account is not Sql.AccountInfoData row) return null;
        // The private members are cleared on a copy, because the row itself still needs its
        // password and token.
        var shown = row.Copy();
        (shown.Password, shown.Token, shown.Email) = (null!, null!, null!);
        shown.DeviceId = shown.DeviceName = shown.IP = null;
        // Replaced by a new dictionary instead of removing keys from the present one, so the row
        // keeps its extras even if the copy shares them.
        shown.ExtraProperties = PublicExtras(row);
        return shown;
    }

    /// <summary>
    /// Leaves out by name what others must not see. An extra property added later is shown to
    /// everyone unless its key is listed here.
    /// </summary>
    static Dictionary<string, string> PublicExtras(IAccountInfoData account) =>
        account.ExtraProperties.Where(extra => extra.Key is not ("IP" or "phone_number" or "facebook_id")).ToDictionary();
}
