/*
 * Pins down the forms in which players, teams, texts and transforms are stored or sent. The tests
 * write a value and compare the exact text, bytes or numbers, and, where it can be read back, the
 * result too. A renamed field, a new order of keys or another rounding fails here, because data
 * already written would no longer match.
 */
using System.Numerics;
using System.Text.Json.Nodes;

namespace Touchline.Tests;

/// <summary>Forms that saves, servers and peers rely on.</summary>
public sealed class SavedFormTests
{
    [Fact]
    public void A_footballer_comes_back_byte_for_byte()
    {
        var player = new PlayerData { Name = "Sørensen", FavoritePosition = Positions.CB_L, CurFitness = 71.25f, TacticDatas = [new() { horizalMoveWithBall = 40 }, new()] };
        player.SetItemSlot(3, eitem.eCannonball, 5);
        // A slot with quantity 0 isn't kept, so the JSON below has slot 3 alone.
        player.SetItemSlot(2, eitem.eCannonball, 0);

        string text = Json.Mapped(player);
        // Comparing the two texts covers all the mapped fields, including those not set here.
        Assert.Equal(text, Json.Mapped(Json.Read<PlayerData>(text)!));

        var record = JsonNode.Parse(text)!.AsObject();
        string[] keys = [.. record.Select(pair => pair.Key)];
        Assert.Equal(["playerID", "Active", "Name", "FaceID", "IconURL"], keys[..5]);
        Assert.Equal(["SlotItem", "allTypegoals", "passToGoal", "KeeperGoal"], keys[^4..]);
        // 70 keys in all, so adding or dropping a field shows up here. Positions are written as
        // numbers, CB_L as 64.
        Assert.Equal((70, 64), (keys.Length, (int)record["FavoritePosition"]!));
        Assert.Equal("""{"3":{"ID":6,"quantity":5,"Lvl":0}}""", record["SlotItem"]!.ToJsonString());
        Assert.Equal(2, record["TacticDatas"]!.AsArray().Count);
        // A null is written with its key rather than left out; "IconURL" is among the first five
        // keys.
        Assert.Null(record["IconURL"]);
    }

    [Fact]
    public void A_network_team_comes_in_line_up_order()
    {
        var club = new ClubData { Players = [new() { IndexTeam = 3 }, new() { IndexTeam = 1, MoveSkills = [1, 2, 5], SelMoveSkills = [2] }, new() { IndexTeam = 2 }] };
        var team = DataManager.ParsePlayerMultiplayer(Json.Mapped(new playerMuitlplayer { club = club }));

        Assert.Equal([1, 2, 3], team.club.Players.Select(player => player.IndexTeam));
        // The skills came with IndexTeam 1, which was second in the list, so whole players are
        // sorted and not just their numbers.
        Assert.Equal([1, 2, 5], team.club.Players[0].MoveSkills);
    }

    [Theory]
    [InlineData("")]
    [InlineData("éab")]
    public void Packed_text_counts_bytes_and_returns(string text)
    {
        string packed = Helper.CompressString(text);
        byte[] bytes = Convert.FromBase64String(packed);

        // The first four bytes hold the length in UTF-8 bytes, not in characters: "éab" has three
        // characters but counts 4. The gzip data follows, known by its first bytes 31 and 139.
        Assert.Equal(System.Text.Encoding.UTF8.GetByteCount(text), BitConverter.ToInt32(bytes));
        Assert.Equal([31, 139], bytes[4..6]);
        Assert.Equal(text, Helper.DecompressString(packed));
    }

    [Theory]
    [InlineData("no base64!")]
    [InlineData("AAA=")] // no whole length
    [InlineData("////fw==")] // 2 GB
    [InlineData("/////w==")] // -1
    public void Broken_packed_text_is_refused(string packed) => Assert.ThrowsAny<Exception>(() => Helper.DecompressString(packed));

    [Fact]
    public void Transforms_are_cut_off_and_wrap_around()
    {
        var packed = Helper.CompressTransform(new(1.234f, -0.5f, 400), Quaternion.Identity);

        // Positions are stored as hundredths in 16 bits: 123.4 is cut to 123, and 40000 wraps to
        // 40000 - 65536 = -25536. Only values within about 327 of zero come back as they were.
        Assert.Equal(new(123, -50, -25536, 0, 0, 0, 32767), packed);
        Assert.Equal(new Vector3(1.23f, -0.5f, -255.36f), Helper.DecompressPosition(packed));
        Assert.Equal(1, Helper.DecompressRotation(packed).W);
    }

    /// <summary>
    /// The moment 2.5 lies halfway between the samples at 2 and 3, so the share is 0.5. Before the
    /// first sample or after the last, both indices name that sample and the share is 0, so nothing
    /// is guessed beyond the data.
    /// </summary>
    [Theory]
    [InlineData(2.5, 1, 2, 0.5)]
    [InlineData(2, 0, 1, 1)] // the first pair that fits
    [InlineData(0.5, 0, 0, 0)]
    [InlineData(9, 2, 2, 0)]
    public void Samples_around_a_moment(double moment, int from, int to, double share)
    {
        Helper.Sample([new() { timeServer = 1 }, new() { timeServer = 2 }, new() { timeServer = 3 }], moment, out int a, out int b, out double t);
        Assert.Equal((from, to, share), (a, b, t));
    }
}
