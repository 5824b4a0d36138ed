using System.Xml.Serialization;

namespace Touchline;

/// <summary>The users that the servers play themselves.</summary>
[XmlRoot("Bots")]
public sealed class BotList
{
    [XmlElement("Bot")] public List<Bot> Bots = [];
}

public sealed class Bot
{
    public string Name = "";
    public int Level;
}
