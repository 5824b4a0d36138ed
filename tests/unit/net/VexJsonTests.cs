/*
 * Pins down how VexJson reads, changes, merges and prints, including results that a strict parser
 * would not give. The cases compare printed text, so the order of fields and the form of numbers
 * are part of the contract. Correcting an odd case changes what stored texts and other peers see.
 */
using System.Numerics;

namespace Touchline.Tests;

/// <summary>The framework's own JSON, whose odd corners peers and stored texts know.</summary>
public class VexJsonTests
{
    /// <summary>
    /// Bad input isn't refused but read as far as it goes. A wrong bracket still closes, a value
    /// that isn't finished by a comma or bracket is dropped, and an empty place becomes null. 1e5
    /// without a point becomes null while 1.5e3 is read as 1500, and numbers too large for a whole
    /// number become infinite.
    /// </summary>
    [Theory]
    [InlineData("{}", "{}")]
    [InlineData("[]", "[]")]
    [InlineData("[ ]", "[]")]
    [InlineData("", "null")]
    [InlineData("42", "null")] // no container
    [InlineData(" { \"a\" : 1 , \"b\" : [ true , false , null ] } ", """{"a":1,"b":[true,false,null]}""")]
    [InlineData("[1,2}", "[1,2]")]
    [InlineData("{\"a\":1,\"b\":2", "{\"a\":1}")]
    [InlineData("[1e5,1.5e3,2.0]", "[null,1500,2]")]
    [InlineData("[99999999999999999999,-99999999999999999999,NaN]", "[Infinity,-Infinity,NaN]")]
    [InlineData("[tru,nul]", "[true,null]")]
    [InlineData("""["a\"b,]\t\\n\u0041"]""", """["a\"b,]\t\\n\u0041"]""")]
    [InlineData("[1,,2]", "[1,null,2]")]
    [InlineData("[[1,[2]],{\"a\":{}}]", "[[1,[2]],{\"a\":{}}]")]
    public void Reads_what_it_can_and_prints_it(string text, string printed)
    {
        Assert.Equal(printed, new VexJson(text).ToString());
        // The stepwise versions yield while they work, and only their last item holds the finished
        // tree or text, which must equal that of the direct way.
        Assert.Equal(printed, VexJson.CreateAsync(text).Last().result.PrintAsync().Last());
    }

    [Theory]
    [InlineData(1, true, """{"a":{"x":[1]},"c":2}""")]
    [InlineData(1, false, """{"a":null,"c":2}""")]
    [InlineData(2, false, """{"a":{"x":null},"c":2}""")]
    [InlineData(0, false, "null")]
    public void Deep_levels_are_kept_as_text_or_dropped(int depth, bool keep, string printed)
    {
        // At depth 1 the object under "a" is too deep: it is either kept as raw text and printed
        // unchanged, or replaced by null. Depth 0 leaves nothing at all.
        var json = new VexJson("""{"a":{"x":[1]},"c":2}""", maxDepth: depth, storeExcessLevels: keep);
        Assert.Equal(printed, json.ToString());
        Assert.Equal(depth == 1 && keep, json["a"]?.IsBaked ?? false);
    }

    [Fact]
    public void No_text_is_too_deep()
    {
        // A million nested arrays would overflow the stack if reading or printing called itself
        // for each level, and a stack overflow can't be caught.
        string deep = new string('[', 1_000_000) + new string(']', 1_000_000);
        Assert.Equal(deep, new VexJson(deep).ToString());
    }

    /// <summary>
    /// Up to 17 digits are printed, so that reading gives back the same double. 0.1f shows the
    /// digits it has after widening from float to double.
    /// </summary>
    [Theory]
    [InlineData(2.5, "2.5")]
    [InlineData(1.0 / 3, "0.33333333333333331")]
    [InlineData(1E15, "1E+15")]
    [InlineData(123456789012345.0, "123456789012345")]
    [InlineData(0.0001, "0.0001")]
    [InlineData(0.00001, "1E-05")]
    [InlineData(0.1f, "0.10000000149011612")]
    public void Numbers_are_exact_and_short(double number, string printed) => Assert.Equal(printed, new VexJson(number).ToString());

    [Fact]
    public void Pretty_text_has_a_line_for_every_value() => Assert.Equal(
        "{\r\n\t\"a\":1,\r\n\t\"b\":[\r\n\t\ttrue,\r\n\t\tfalse\r\n\t],\r\n\t\"c\":{}\r\n}", new VexJson("""{"a":1,"b":[true,false],"c":{}}""").ToString(pretty: true));

    [Fact]
    public void Fields_and_items_mix_as_callers_know_them()
    {
        var json = VexJson.EmptyArray;
        json.Add(1);
        json.Add("\"two\"");
        // Adding a named field turns the array into an object, whose former items get their
        // positions as names.
        json.AddField("x", 3);
        Assert.Equal("""{"0":1,"1":"two","x":3}""", json.ToString());

        // A field that is set moves to the end, so "0" is printed after "x". Assigning null
        // through the indexer removes the field.
        json.SetField("0", 5);
        json["1"] = null;
        Assert.Equal("""{"x":3,"0":5}""", json.ToString());

        int value = 0;
        Assert.True(json.GetField(ref value, "0"));
        Assert.Equal((5, false, true), (value, json.GetField(ref value, "gone"), json.HasFields([])));
        Assert.Equal(2, json.Cast<VexJson>().Count());
        // A text has no items. The call itself must throw, and not the first step of the
        // enumeration.
        Assert.Throws<InvalidOperationException>(() => VexJson.Create("text").GetEnumerator());

        json.Bake();
        json.Clear();
        Assert.True(json.IsNull);
    }

    [Theory]
    [InlineData("""{"a":1,"b":{"x":1}}""", """{"b":{"y":2},"a":3}""", """{"b":{"x":1,"y":2},"a":3}""")]
    [InlineData("[1,2,3]", "[4,\"no\"]", "[4,2,3]")]
    [InlineData("", "{\"a\":1}", "{\"a\":1}")]
    public void Trees_merge(string left, string right, string merged)
    {
        // Objects are merged field by field, and a field that gets a new value moves to the end.
        // Arrays are merged by position: 4 replaces 1, "no" can't replace the number 2, and 3 has
        // no counterpart and stays. An empty left side takes over the right one.
        var json = new VexJson(left);
        json.Merge(new(right));
        Assert.Equal(merged, json.ToString());
    }

    [Fact]
    public void Trees_become_maps_and_engine_values()
    {
        // Values become text, with True in .NET's spelling, and the nested object is left out.
        Assert.Equal(new() { ["n"] = "5", ["b"] = "True", ["s"] = "x" }, new VexJson("""{"n":5,"b":true,"s":"x","o":{}}""").ToDictionary());
        // Components that are zero aren't written, and missing ones are read as zero, so the zero
        // vector becomes an empty object. LayerMask is the exception and writes its 0.
        Assert.Equal("{}", Vector3.Zero.ToJson().ToString());
        Assert.Equal("""{"height":3,"width":2}""", new System.Drawing.RectangleF(0, 0, 2, 3).ToJson().ToString());
        Assert.Equal(default, new VexJson("{}").ToQuaternion());
        Assert.Equal(new Vector3(1, 0, -2), new VexJson("""{"z":-2.0,"x":1}""").ToVector3());
        Assert.Equal("{\"value\":0}", LayerMask.None.ToJson().ToString());
    }
}
