/*
 * Runs the single master server, whose address, application key, database access and weekly
 * rewards come from an XML file. Created claims Instance and starts ConfigureAsync, which hands
 * each MediaServer element to Apply. Apply stores the values and queues StartServer for the end of
 * the frame, so a file that is missing or incomplete leads to no start.
 */
using System.Globalization;
using System.Xml;
using Turf;

namespace Touchline;

/// <summary>The master server: reads "MasterConfig.xml", then starts with its modules.</summary>
public sealed class MasterServerBehaviour : ServerBehaviour
{
    const string Configuration = "MasterConfig.xml";

    public Sql.AccountsDatabaseAccessorFactory AccountsDatabaseAccessorFactory = null!;

    public static MasterServerBehaviour? Instance { get; private set; }
    public static event Action<MasterServerBehaviour>? OnMasterStartedEvent, OnMasterStoppedEvent;

    public string? rewardBossWeekly { get; private set; }
    public string? rewardRankingWeekly { get; private set; }

    protected override void Created()
    {
        base.Created();
        if (Instance.IsPresent())
        {
            Object.Remove();
            return;
        }
        Instance = this;
        Object.SurvivesSceneLoads = true;
        serverIp = Vex.Args.AsString(VexArgNames.MasterIp, serverIp);
        serverPort = Vex.Args.AsInt(VexArgNames.MasterPort, serverPort);
        Log.Watch(ConfigureAsync(), $"Reading {Configuration}");
    }

    async Task ConfigureAsync()
    {
        string text = await DataFolder.TextAsync(Configuration) ?? throw new FileNotFoundException($"There is no {Configuration}");
        Log.Debug("Loaded file: " + (DataFolder.Find(Configuration) ?? Configuration));
        // Without a matching element the loop does nothing, and no start is queued.
        foreach (XmlElement server in Xml.Parse(text).SelectNodes("/GameDataConfig/MediaServer")!) Apply(server);
    }

    /// <summary>Of several servers the last counts.</summary>
    void Apply(XmlElement server)
    {
        // Replaces the address that Created took from the arguments, so the file has the last
        // word.
        serverIp = Value("IPMaster");
        serverPort = int.Parse(Value("IPPortMaster"), CultureInfo.InvariantCulture);
        Vex.Settings.ApplicationKey = Value("Key");
        AccountsDatabaseAccessorFactory.Configure(server);
        (rewardBossWeekly, rewardRankingWeekly) = (Value("rewardBossWeekly"), Value("rewardRankingWeekly"));
        // Queued as the last step, so that a missing value above throws first. With two elements
        // two starts are queued, and the second returns at once when the first has set IsRunning.
        VexTimer.WaitForEndOfFrame(StartServer); // by then the socket is there, under the key of this file

        // A missing element throws, whereas an empty one gives an empty text.
        string Value(string name) => server[name]?.InnerText ?? throw new InvalidDataException($"{Configuration}: a MediaServer has no {name}");
    }

    public override void StartServer(string ip, int port)
    {
        // An IOException, such as for a port already in use, ends the process with exit code 1.
        // Other exceptions go on to the caller.
        try
        {
            base.StartServer(ip, port);
        }
        catch (IOException failure)
        {
            logger.Fatal($"{Title} can't listen on {ip}:{port}: {failure.Message}");
            Loop.Quit(1);
        }
    }

    protected override void Destroyed()
    {
        if (Instance == this) base.Destroyed(); // a second one has never run
    }

    protected override void OnStartedServer()
    {
        base.OnStartedServer();
        OnMasterStartedEvent?.Invoke(this);
    }

    protected override void OnStoppedServer()
    {
        base.OnStoppedServer();
        OnMasterStoppedEvent?.Invoke(this);
    }
}
