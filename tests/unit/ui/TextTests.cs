namespace Touchline.Tests;

public sealed class TextTests
{
    static readonly TypeStyle Type = new(Weight.Regular, 24);

    [Fact]
    public void Capitals_leave_tags_and_link_ids_alone()
    {
        var block = new TextBlock("<b><link=\"kim\">Kim</link></b>", isLiteral: false, Type, isUpper: true);

        Assert.Equal(new TextRun("KIM", IsBold: true, null, "kim"), Assert.Single(block.Lines[0]).Run);
    }

    [Fact]
    public void A_word_wider_than_its_box_is_broken()
    {
        string shout = "G" + new string('o', 60) + "al";
        var block = new TextBlock(shout, isLiteral: true, Type, width: 200);

        Assert.InRange(block.Width, 170, 200);
        Assert.Equal(shout, string.Concat(block.Lines.SelectMany(line => line).Select(placed => placed.Run.Text)));
    }
}
