/*
 * Pins down hashes, packet bytes, text conversions and the way settings are read. Expected results
 * are written out as numbers or hex and not computed, so a change of byte order, length prefix or
 * hash fails here at once. The tests share no state and can run in any order; the packet samples
 * are built anew whenever their table is read.
 */
namespace Touchline.Tests;

/// <summary>What travels and what hashes to what: other builds rely on every byte.</summary>
public class CodecTests
{
    [Theory]
    [InlineData("", 403)]
    [InlineData("abc", 40839)]
    [InlineData("Ping", 22355)]
    [InlineData("UpdateData", 45282)]
    [InlineData("-1", 24931)]
    [InlineData("vex.error", 6710)]
    public void Names_have_fixed_codes(string name, int code) => Assert.Equal(code, name.ToUint16Hash());

    [Fact]
    public void All_operations_have_codes_of_their_own_and_log_lines_name_them()
    {
        // Reflection picks up a new operation by itself, but the count of distinct codes below has
        // to be raised with it.
        var codes = typeof(VexOpCodes).GetFields().ToDictionary(field => field.Name, field => (ushort)field.GetValue(null)!);

        Assert.Equal(104, codes.Values.Distinct().Count());
        Assert.All(codes.Where(pair => pair.Key != "Error"), pair => Assert.Equal(pair.Key, pair.Value.FromHash()));
        // A hash without a known name is shown as its digits, and a list of parts hashes like the
        // parts joined by underscores.
        Assert.Equal("12345", 12345u.FromHash());
        Assert.Equal("a_b".ToUint32Hash(), new[] { "a", "b" }.ToUint32Hash());
    }

    /// <summary>
    /// FromCamelcase puts a space before a capital, even the first one. ToCamelcase drops spaces
    /// and dots and raises the letter after them: a.b becomes aB.
    /// </summary>
    [Theory]
    [InlineData("Hello big world", "helloBigWorld", " Hello big world")]
    [InlineData("a.b", "aB", "a.b")]
    [InlineData("SignIn", "signIn", " Sign In")]
    public void Texts_change_their_case(string text, string camel, string words)
    {
        Assert.Equal(camel, text.ToCamelcase());
        Assert.Equal(words, text.FromCamelcase());
    }

    /// <summary>
    /// Numbers are big-endian, and a text is led by two bytes with its length in UTF-8 bytes, not
    /// characters: é gives 0002 and C3A9. A null dictionary is a bare zero, while an empty one is
    /// the length 4 followed by the count 0.
    /// </summary>
    public static TheoryData<SerializablePacket, string> Packets => new()
    {
        { new StringPairPacket { A = "a" }, "0001610000" },
        { new IntListPacket { Items = [1, 2] }, "000000020000000100000002" },
        { new IntStringPairPacket { A = -2, B = "é" }, "FFFFFFFE0002C3A9" },
        { Serializer.Write(w => { w.Write(1f); w.Write(0.5); w.Write((ushort)65535); w.Write(true); }), "3F8000003FE0000000000000FFFF01" },
        { Serializer.Write(w => w.WriteDictionary(null)), "00000000" },
        { Serializer.Write(w => w.WriteDictionary([])), "0000000400000000" }
    };

    [Theory, MemberData(nameof(Packets))]
    public void Packets_have_fixed_bytes(SerializablePacket packet, string bytes)
    {
        Assert.Equal(bytes, Convert.ToHexString(packet.ToBytes()));
        if (packet is StringPairPacket pair) Assert.Equal(pair.A, SerializablePacket.FromBytes<StringPairPacket>(packet.ToBytes()).A);
    }

    [Fact]
    public void Counts_from_a_peer_reserve_nothing()
    {
        // Claims 2,147,483,647 items with only two bytes behind the count, so reading has to run
        // into the end of the stream.
        byte[] lie = [0x7F, 0xFF, 0xFF, 0xFF, 0, 0];

        Assert.Throws<EndOfStreamException>(() => SerializablePacket.FromBytes<StringListPacket>(lie).Items.Count);
        Assert.Throws<EndOfStreamException>(() => VexProperties.FromBytes(lie));
        // The first number needs four bytes and finds three, so the message speaks of the one that
        // is missing.
        Assert.Equal("End of stream reached with 1 byte left to read.", Assert.Throws<EndOfStreamException>(() => SerializablePacket.FromBytes<IntPairPacket>([0, 0, 0])).Message);
    }

    [Theory]
    [InlineData(32767, true)]
    [InlineData(32768, false)]
    public void Texts_have_a_longest_length(int length, bool fits)
    {
        // The limit is the largest signed 16-bit number. An x takes one byte, so characters and
        // bytes agree here.
        var packet = new StringPairPacket { A = new('x', length) };
        if (fits) Assert.Equal(packet.A, SerializablePacket.FromBase64String<StringPairPacket>(packet.ToBase64String()).A);
        else Assert.Throws<ArgumentException>(packet.ToBytes);
    }

    [Fact]
    public void Properties_keep_texts_and_read_them_as_values()
    {
        var properties = new VexProperties { { "flag", true }, { "none", null } };
        // Only the first colon splits a pair, so k keeps v:w. The empty part between the two
        // semicolons is skipped, and the spaces around 2 are trimmed.
        properties.FromReadableString("a:1;;b: 2 ;k:v:w", ";", ":");

        Assert.Equal(("True", true, "", 1, "2", "v:w"), (properties.AsString("flag"), properties.AsBool("flag"), properties.AsString("none", "x"), properties.AsInt("a"), properties.AsString("b"), properties.AsString("k")));
        Assert.Equal(7, properties.AsInt("missing", 7));
        Assert.Throws<FormatException>(() => properties.AsInt("k"));
        Assert.Throws<ArgumentException>(() => properties.Add("a"));
        // A repeated key rejects the whole text: not even the first value of c is kept.
        Assert.Throws<ArgumentException>(() => properties.FromReadableString("c:1;c:2"));
        Assert.False(properties.Has("c"));
        Assert.False(properties.AddOrUpdate(properties.ToDictionary()));
        Assert.Equal(properties.ToDictionary(), VexProperties.FromBytes(properties.ToBytes()).ToDictionary());
    }

    [Fact]
    public void Settings_come_from_the_command_line_then_the_environment_then_the_file()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllLines(Path.Combine(folder, "application.cfg"), ["#-vexWebPort=1", "-vexMasterPort=7000", "-vexRoomName=a=b", "-vexMasterIp =9.9.9.9", "-vexUseSecure=yes", "-vexRoomRegion=file"]);
        // The port keeps only its lower 16 bits: 70000 - 65536 = 4464. The last argument has no
        // value behind it, so the web port stays 8080.
        var args = new VexArgs(["game", "-vexMasterPort", "6000", "-vexRoomPort", "70000", "-room.x", "1", "-room.y", "2", "-vexWebPort"], new Dictionary<string, string> { ["vexRoomRegion"] = "environment" }, folder);

        Assert.Equal((6000, 4464, "a=b", "environment", false, "127.0.0.1", 8080), (args.MasterPort, args.RoomPort, args.RoomName, args.RoomRegion, args.UseSecure, args.MasterIp, args.WebPort));
        Assert.Equal(["-room.x", "-room.y"], args.FindKeys("-room."));
        Directory.Delete(folder, recursive: true);
    }
}
