/*
 * Follows data from a room server, and notices from an HTTP request, through the master server to
 * clients. The first test changes a profile value as a room would, sees it arrive at the player's
 * client and then in the database, and reads it again through a second master with the same
 * database. The second posts a notice over HTTP and checks both users already online and one who
 * joins later. Clients, rooms and servers share this process, so waiting is done by running the
 * scene of the master concerned.
 */
using System.Net.Http.Headers;
using LinqToDB;
using static Touchline.ResponseStatus;

namespace Touchline.Tests;

/// <summary>What a room server and an administrator bring to clients through the master server.</summary>
public class NoticeTests
{
    [Fact]
    public void A_change_in_a_room_reaches_the_client_at_once_and_is_kept()
    {
        var master = new TestMaster(more: AddProfiles);
        var kim = master.Join("Kim_1");
        var atClient = ProfileTests.Profile();
        Wait(done => new VexProfilesClient(kim.Connection).FillInProfileValues(atClient, done));

        var room = master.Connect();
        // The room's profile carries Kim's user id, which ties it to the one that Kim's client has
        // filled in.
        var atRoom = ProfileTests.Profile(kim.Account.Id!);
        var rooms = new VexProfilesServer(room.Connection);
        // Refused until the connection has shown the key that TestMaster registers for permission
        // level 1.
        Assert.False(Wait(done => rooms.FillProfileValues(atRoom, done))); // nobody in particular
        Assert.Equal(Success, room.Ask(VexOpCodes.PermissionLevelRequest, "room key").Status);
        Assert.True(Wait(done => rooms.FillProfileValues(atRoom, done)));

        atRoom.Get<ObservableInt>("gold")!.Value = 70;
        var watch = System.Diagnostics.Stopwatch.StartNew();
        master.Scene.Until(() => atClient.Get<ObservableInt>("gold")!.Value == 70);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 2); // 0.3 s on a machine with time for it

        atRoom.Get<ObservableInt>("gold")!.Value = 80; // within the pause between saves
        master.Scene.Until(() => atClient.Get<ObservableInt>("gold")!.Value == 80);
        master.Scene.Until(() => Stored() == "80");
        // These waits end when the client has the value, not when it is stored, so 100 may still
        // be waiting to be saved when the loop ends.
        foreach (int gold in (int[])[90, 100])
        {
            atRoom.Get<ObservableInt>("gold")!.Value = gold;
            master.Scene.Until(() => atClient.Get<ObservableInt>("gold")!.Value == gold);
        }
        // Shutting down has to write what is still waiting: the next line reads the database
        // without giving it more time.
        Loop.Shutdown(); // before the pause is over
        Assert.Equal("100", Stored());

        var restarted = new TestMaster(master.Database, AddProfiles);
        var again = restarted.Connect();
        // The account is in the database already, so this signs in directly; Join would try to
        // sign up the same name again.
        again.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1"));
        var later = ProfileTests.Profile();
        bool isFilled = false;
        // Wait is of no use here, because it runs the scene of the first master.
        new VexProfilesClient(again.Connection).FillInProfileValues(later, (isSuccessful, _) => isFilled = isSuccessful);
        restarted.Scene.Until(() => isFilled);
        Assert.Equal(100, later.Get<ObservableInt>("gold")!.Value);

        string? Stored()
        {
            // A new connection for each look. The result is null before the first save, and a
            // second gold row would make SingleOrDefault throw.
            using var db = new Database(master.Database);
            return db.GetTable<ProfilePropertyData>().Where(row => row.PropertyKey == "gold").Select(row => row.PropertyValue).SingleOrDefault();
        }

        bool Wait(Action<SuccessCallback> ask)
        {
            // Null means no answer yet, which keeps a refusal apart from a callback that has not
            // come.
            bool? answer = null;
            ask((isSuccessful, _) => answer = isSuccessful);
            master.Scene.Until(() => answer != null);
            return answer!.Value;
        }

        static void AddProfiles(SceneObject holder) => holder.Add<ProfilesModule>(profiles => profiles.ProfileFactory = ProfileTests.Profile);
    }

    [Fact]
    public void A_notice_to_everybody_reaches_those_who_are_here_and_those_who_come()
    {
        int port = TestServer.FreePort();
        var master = new TestMaster(more: holder =>
        {
            holder.Add<NotificationModule>(notices => notices.useRoomsModule = false);
            // Takes the notification module from the holder, so that one has to be added first.
            holder.Add<NotificationHttpController>(site => site.notificationModule = holder.Get<NotificationModule>());
            holder.Add<HttpServerModule>(web => web.httpPort = port);
        });
        var (kim, lee) = (master.Join("Kim_1"), master.Join("Lee_1"));

        using var http = new HttpClient { DefaultRequestHeaders = { Authorization = new AuthenticationHeaderValue("Basic", Convert.ToBase64String("qorvu:qorvu".ToBytes())) } };
        Assert.Equal((200, """{"message":"ok"}"""), Post("""{"message": "Kick-off at 8"}"""));
        Assert.Equal((500, """{"error":"[message] parameter is not defined"}"""), Post("{}"));
        master.Scene.Until(() => kim.Notices.Contains("Kick-off at 8") && lee.Notices.Contains("Kick-off at 8"));
        // Ann joins after the notice was sent, so the server must have kept it for her.
        var ann = master.Join("Ann_1");
        master.Scene.Until(() => ann.Notices.Contains("Kick-off at 8"));
        // An ordinary user has no permission to send notices.
        Assert.Equal(Unauthorized, kim.Ask(VexOpCodes.Notification, new NotificationPacket { Message = "mine" }.ToBytes()).Status);

        (int, string) Post(string body) => master.Scene.Await(Task.Run(async () =>
        {
            // Runs inside a task, so that Scene.Await can wait for it while the server in this
            // process answers.
            var answer = await http.PostAsync($"http://127.0.0.1:{port}/notify", new StringContent(body));
            return ((int)answer.StatusCode, await answer.Content.ReadAsStringAsync());
        }));
    }
}
