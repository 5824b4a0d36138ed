/*
 * Answers the MongoDB driver over a loopback socket with documents held in memory, so that tests
 * need no installed server. Connect builds the one shared Client, for a real server if the
 * environment names one, otherwise for a listener started here. ServeAsync then loops on each
 * connection: Read joins a message into one command, Answer runs it on the shared collections
 * under a lock, and the reply goes back. Filters know equality only, and an unknown command gets a
 * bare ok.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using MongoDB.Bson;
using MongoDB.Bson.Serialization;
using MongoDB.Driver;

namespace Touchline.Tests;

/// <summary>Speaks the few commands of a MongoDB server that the stores use, and keeps documents in memory.</summary>
sealed class DocumentServer
{
    /// <summary>
    /// The opcode of OP_MSG, the one message form spoken here, and the error code by which the
    /// driver recognises a duplicate key.
    /// </summary>
    const int Message = 2013, DuplicateKey = 11000;

    /// <summary>
    /// Keyed by database and collection name, like _unique; both are touched only under the lock on
    /// this dictionary.
    /// </summary>
    readonly Dictionary<string, List<BsonDocument>> _collections = [];
    readonly Dictionary<string, HashSet<string>> _unique = [];

    /// <summary>Of the server at TOUCHLINE_MONGODB, or of one of these.</summary>
    public static readonly IMongoClient Client = Connect();

    static IMongoClient Connect()
    {
        string? real = Environment.GetEnvironmentVariable("TOUCHLINE_MONGODB");
        if (real != null) return new MongoClient(real);

        // Port 0 lets the system choose a free port, which can be read from the listener once it
        // has started.
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var server = new DocumentServer();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var client = await listener.AcceptTcpClientAsync();
                // Each connection gets a task of its own, because the driver keeps several open at
                // once.
                _ = Task.Run(() => server.ServeAsync(client));
            }
        });
        // With a declared server API the driver sends even its first greeting as OP_MSG, which
        // ServeAsync insists on.
        return new MongoClient(new MongoClientSettings { Server = new("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port), ServerApi = new(ServerApiVersion.V1) });
    }

    async Task ServeAsync(TcpClient client)
    {
        using var stream = client.GetStream();
        byte[] header = new byte[16];
        // The header holds four little-endian integers: whole length, request id, answered id and
        // opcode. A closed connection yields fewer than 16 bytes and ends the loop.
        while (await stream.ReadAtLeastAsync(header, 16, throwOnEndOfStream: false) == 16)
        {
            byte[] body = new byte[Int(header, 0) - 16];
            await stream.ReadExactlyAsync(body);
            Assert.Equal(Message, Int(header, 12));
            BsonDocument answer;
            lock (_collections) answer = Answer(Read(body));
            // Behind the header come four bytes of flags and one for the section kind, all left
            // zero, so the document starts at 21.
            byte[] document = answer.ToBson(), reply = new byte[16 + 5 + document.Length];
            // The request's id goes into the answered id at offset 8, by which the driver matches
            // replies to requests.
            foreach (var (at, value) in new[] { (0, reply.Length), (8, Int(header, 4)), (12, Message) }) BinaryPrimitives.WriteInt32LittleEndian(reply.AsSpan(at), value);
            document.CopyTo(reply, 21);
            await stream.WriteAsync(reply);
        }
    }

    static int Int(byte[] bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at));

    /// <summary>The command, with the documents that travel beside it.</summary>
    static BsonDocument Read(byte[] body)
    {
        var command = new BsonDocument();
        // Starts behind the flags. A section is one kind byte and a part whose size counts its own
        // four bytes, hence the step of 1 + size.
        for (int at = 4; at < body.Length;)
        {
            int size = Int(body, at + 1);
            if (body[at] == 0) command.Merge(BsonSerializer.Deserialize<BsonDocument>(body[(at + 1)..(at + 1 + size)]));
            else
            {
                // The other kind carries a name ending in a zero byte, then documents back to
                // back, each starting with its own length. They join the command as an array under
                // that name.
                int name = at + 5, end = Array.IndexOf(body, (byte)0, name);
                var documents = new BsonArray();
                for (int next = end + 1; next < at + 1 + size; next += Int(body, next)) documents.Add(BsonSerializer.Deserialize<BsonDocument>(body[next..(next + Int(body, next))]));
                command[System.Text.Encoding.UTF8.GetString(body, name, end - name)] = documents;
            }
            at += 1 + size;
        }
        return command;
    }

    BsonDocument Answer(BsonDocument command)
    {
        // The command's name normally comes first, but an array that travelled ahead of it would
        // stand before it, so those names are skipped.
        string what = command.Names.First(name => name is not ("$db" or "documents" or "updates" or "deletes"));
        string where = $"{command["$db"]}.{command[what]}";
        if (!_collections.TryGetValue(where, out var stored)) _collections[where] = stored = [];
        if (!_unique.TryGetValue(where, out var unique)) _unique[where] = unique = [];
        var done = new BsonDocument("ok", 1);
        switch (what)
        {
            case "hello" or "isMaster" or "ismaster":
                return done.AddRange(new BsonDocument { ["isWritablePrimary"] = true, ["maxBsonObjectSize"] = 1 << 24, ["maxMessageSizeBytes"] = 48000000, ["maxWriteBatchSize"] = 100000, ["minWireVersion"] = 0, ["maxWireVersion"] = 21 });
            case "createIndexes":
                // Each index counts as unique here, and Single throws for one over several fields.
                foreach (var index in command["indexes"].AsBsonArray) unique.Add(index["key"].AsBsonDocument.Names.Single());
                return done;
            case "dropIndexes":
                unique.Clear();
                return done;
            case "find":
                var found = stored.Where(document => Matches(document, command.GetValue("filter", new BsonDocument()).AsBsonDocument)).Take(command.GetValue("limit", int.MaxValue).ToInt32());
                // A cursor id of 0 tells the driver that the first batch is everything.
                return done.Add("cursor", new BsonDocument { ["id"] = 0L, ["ns"] = where, ["firstBatch"] = new BsonArray(found) });
            case "insert":
                foreach (BsonDocument made in command["documents"].AsBsonArray)
                {
                    // A duplicate is reported inside an answer that is still ok; the driver turns
                    // the write error into an exception.
                    if (stored.Exists(other => unique.Any(field => other[field] == made[field])))
                        return done.Add("n", 0).Add("writeErrors", new BsonArray { new BsonDocument { ["index"] = 0, ["code"] = DuplicateKey, ["errmsg"] = "E11000 duplicate key" } });
                    stored.Add(made);
                }
                return done.Add("n", command["documents"].AsBsonArray.Count);
            case "update":
                var update = command["updates"][0];
                int place = stored.FindIndex(document => Matches(document, update["q"].AsBsonDocument));
                // With $set the named fields are merged into the document; without it the whole
                // document is replaced.
                if (place >= 0 && update["u"].AsBsonDocument.TryGetValue("$set", out var set)) stored[place].Merge(set.AsBsonDocument, overwriteExistingElements: true);
                else if (place >= 0) stored[place] = update["u"].AsBsonDocument;
                return done.Add("n", place >= 0 ? 1 : 0).Add("nModified", place >= 0 ? 1 : 0);
            case "delete":
                var delete = command["deletes"][0];
                // The list is completed before anything is removed, since a List must not change
                // while it is being enumerated.
                var gone = stored.Where(document => Matches(document, delete["q"].AsBsonDocument)).Take(delete["limit"] == 1 ? 1 : int.MaxValue).ToList();
                gone.ForEach(document => stored.Remove(document));
                return done.Add("n", gone.Count);
            default:
                return done;
        }
    }

    /// <summary>
    /// A field the document lacks counts as null, and an empty filter matches everything.
    /// </summary>
    static bool Matches(BsonDocument document, BsonDocument filter) => filter.All(field => document.GetValue(field.Name, BsonNull.Value) == field.Value);
}
