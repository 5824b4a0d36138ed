/*
 * Drives the chat module of a master server in this process through connected clients: channels,
 * private messages, picked names and scheduled announcements. A test starts a TestMaster, joins
 * users through it and reads the server's answers from Ask. Messages that the server pushes come
 * apart from those answers, so the tests let Scene.Until run the scene until they have arrived.
 * Chatter gathers pushed chat messages, while the announcement test takes its pushes from
 * TestUser. That test also points the static DataFolder.Path at a temporary folder and must put it
 * back.
 */
using static Touchline.ResponseStatus;

namespace Touchline.Tests;

public class ChatTests
{
    [Fact]
    public void Users_talk_in_a_channel_and_newcomers_read_what_was_said()
    {
        var master = new TestMaster();
        var (kim, lee) = (new Chatter(master, "Kim_1"), new Chatter(master, "Lee_1"));
        Assert.Equal(Success, kim.User.Ask(VexOpCodes.JoinChannel, "World").Status);
        Assert.Equal(Success, lee.User.Ask(VexOpCodes.JoinChannel, "World").Status);
        // Lee is in the channel already, so a second join is refused, with the channel's name in
        // the text.
        Assert.Equal((Failed, "Failed to join a channel \"World\""), lee.User.Ask(VexOpCodes.JoinChannel, "World"));
        Assert.Equal(Success, kim.Say(ChatMessageType.ChannelMessage, "World", "Hello"));
        // The sender hears the message too, and the count of 1 shows that it comes back once.
        master.Scene.Until(() => lee.Heard.Contains(("Kim_1", "World", "Hello")) && kim.Heard.Count == 1);

        Assert.Equal(Success, lee.Say(ChatMessageType.PrivateMessage, "Kim_1", "Hi"));
        Assert.Equal(Failed, lee.Say(ChatMessageType.PrivateMessage, "Nobody", "Hi"));
        // A private message to someone who is not there fails in its answer and is also explained
        // by a chat message from Admin.
        master.Scene.Until(() => kim.Heard.Contains(("Lee_1", "Kim_1", "Hi")) && lee.Heard.Contains(("Admin", "Lee_1", "User 'Nobody' is not online")));

        // Ann has not joined the channel yet, so her message is refused and must be missing from
        // the history she gets on joining.
        var ann = new Chatter(master, "Ann_1");
        Assert.Equal(Failed, ann.Say(ChatMessageType.ChannelMessage, "World", "not said"));
        string history = ann.User.Ask(VexOpCodes.JoinChannel, "World").Text;
        Assert.Contains("Hello", history);
        Assert.DoesNotContain("not said", history);
        // This client is connected but has not signed in.
        Assert.Equal(Unauthorized, master.Connect().Ask(VexOpCodes.JoinChannel, "World").Status);
    }

    [Fact]
    public void A_picked_name_is_free_again_once_its_owner_has_signed_in()
    {
        var master = new TestMaster();
        // The account has to exist and be offline, so that a new connection can first pick a name
        // as a stranger and then sign in as Kim_1.
        master.Join("Kim_1").Leave();
        var kim = master.Connect();
        Assert.Equal(Success, kim.Ask(VexOpCodes.PickUsername, "Striker").Status);
        Assert.Equal(Success, kim.SignIn((AccountKeys.Username, "Kim_1"), (AccountKeys.Password, "password1")).Status);
        // The name may be released a little after the sign-in is answered, so the pick is
        // repeated, from a new connection at each try.
        master.Scene.Until(() => master.Connect().Ask(VexOpCodes.PickUsername, "Striker").Status == Success);
    }

    [Fact]
    public void An_edited_announcement_takes_the_old_ones_place()
    {
        string folder = Directory.CreateTempSubdirectory().FullName, file = Path.Combine(folder, "Config", "ScheduledMessage.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Write("First");
        (string before, DataFolder.Path) = (DataFolder.Path, folder);
        try
        {
            var master = new TestMaster();
            var chat = master.Server.Get<ChatModule>()!;
            chat.LoadEventMessage();
            var kim = master.Join("Kim_1");
            // Lines takes the push off the user's list, so the next call waits for a newer one.
            Assert.Equal(["First"], Lines(kim));

            Write("Second");
            // Loading the unchanged file twice must not add the line again; Lee, who joins
            // afterwards, would otherwise get it twice.
            chat.LoadEventMessage();
            chat.LoadEventMessage();
            Assert.Equal(["Second"], Lines(kim));
            Assert.Equal(["Second"], Lines(master.Join("Lee_1"))); // kept once
        }
        finally
        {
            DataFolder.Path = before;
            Directory.Delete(folder, recursive: true);
        }

        // The Id stays 1 whatever the text, which makes the second file an edit of the first
        // message and not a further one.
        void Write(string text) => File.WriteAllText(file,
            $"<Messages><Message><Id>1</Id><Content>{text}</Content><Type>system</Type><StartTime>2020-01-01 00:00:00</StartTime><EndTime>2090-01-01 00:00:00</EndTime></Message></Messages>");

        static IEnumerable<string> Lines(TestUser user) => System.Text.Json.Nodes.JsonNode.Parse(user.Push(updateType.EventMsg).Text("message"))!.AsArray().Select(line => line.Text("Content"));
    }

    sealed class Chatter
    {
        public readonly TestUser User;
        public readonly List<(string Sender, string Receiver, string Message)> Heard = [];

        public Chatter(TestMaster master, string name)
        {
            User = master.Join(name);
            // Registered after the sign-in, so Heard starts with the messages that follow it.
            User.Connection.RegisterMessageHandler(VexOpCodes.ChatMessage, message =>
            {
                var packet = message.AsPacket<ChatMessagePacket>();
                Heard.Add((packet.Sender, packet.Receiver, packet.Message));
            });
        }

        /// <summary>
        /// The packet names a false sender on purpose: the tests expect the real user name at the
        /// receiver, so the server has to put it in.
        /// </summary>
        public ResponseStatus Say(ChatMessageType type, string receiver, string text) =>
            User.Ask(VexOpCodes.ChatMessage, new ChatMessagePacket { MessageType = type, Receiver = receiver, Sender = "somebody else", Message = text }.ToBytes()).Status;
    }
}
