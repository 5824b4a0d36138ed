/*
 * Reports the state of the server as titled properties or as JSON. Info and JsonInfo both go
 * through the list that Figures builds, so a figure added there appears in both, under its title
 * in one and its name in the other. JsonInfo alone adds the traffic totals.
 */
namespace Touchline;

public abstract partial class ServerBehaviour
{
    internal const string Masked = "********";

    /// <summary>For the administrative pages.</summary>
    public virtual VexProperties Info()
    {
        var info = new VexProperties();
        foreach (var (title, _, value) in Figures()) info.Set(title, value);
        return info;
    }

    /// <summary>For the dashboard.</summary>
    public virtual VexJson JsonInfo()
    {
        var json = VexJson.EmptyObject;
        // A failure doesn't reach the caller: the fields added so far stay, and the error is added
        // as one more.
        try
        {
            // Numbers and flags keep their JSON type, and everything else becomes text, null an
            // empty one.
            foreach (var (_, name, value) in Figures()) json.AddField(name, value switch
            {
                int number => VexJson.Create(number),
                bool flag => VexJson.Create(flag),
                _ => VexJson.Create($"{value}")
            });
            json.AddField("incomingTraffic", Vex.TrafficStatistics.TotalReceived);
            json.AddField("outgoingTraffic", Vex.TrafficStatistics.TotalSent);
        }
        catch (Exception e)
        {
            json.AddField("error", e.ToString());
        }
        return json;
    }

    /// <summary>
    /// Built anew for each call. The counters are read one after another without a lock while
    /// clients come and go, so figures of one report may differ by a client.
    /// </summary>
    IEnumerable<(string Title, string Name, object Value)> Figures() =>
    [
        ("Initialized modules", "initializedModules", initializedModules.Count),
        ("Unitialized modules", "unitializedModules", modules.Count - initializedModules.Count),
        ("Active clients", "activeClients", CurrentPeersCount),
        ("Inactive clients", "inactiveClients", currentInactivePeersCount),
        ("Unauthenticated clients", "unauthenticatedPeers", unauthenticatedPeers.Count),
        ("Total clients", "totalClients", totalPeersCount),
        ("Highest clients", "highestClients", highestPeersCount),
        ("Peers accepted", "peersAccepted", totalPeersCount),
        ("Peers rejected", "peersRejected", rejectedPeersCount),
        ("Use SSL", "useSecure", Vex.Settings.UseSecure),
        ("Certificate Path", "certificatePath", Vex.Settings.CertificatePath),
        ("Certificate Password", "certificatePassword", Masked),
        ("Application Key", "applicationKey", Masked),
        ("Local Ip", "localIp", serverIp),
        ("Public Ip", "publicIp", serverIp),
        ("Port", "port", serverPort)
    ];
}
