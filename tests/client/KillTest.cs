/*
 * Checks that the server loses nothing it has confirmed when its process is killed. In each round
 * new players earn gold and note in _gold what the store has shown them; then the server is
 * killed, started again on the same data, and CompareAsync signs in every user noted so far, those
 * of earlier rounds too. A difference throws and ends the test.
 */
using static Touchline.Client.Program;
using static Touchline.ResponseStatus;

namespace Touchline.Client;

/// <summary>Kills the server in the middle of the busiest moment, again and again: whatever users had been told must still be so.</summary>
sealed class KillTest(OwnServer server)
{
    const int Players = 8, Kills = 3;

    readonly Dictionary<string, int> _gold = []; // by user, as the store has shown it

    public async Task RunAsync()
    {
        Console.WriteLine("Kills");
        for (int round = 0; round < Kills; round++)
        {
            bool isOver = false;
            var players = Task.WhenAll(Enumerable.Range(0, Players).Select(i => EarnAsync($"K{round}_{i}", () => isOver)));
            // The random part makes each kill hit another moment. If all players end early because
            // one has failed, the wait ends too.
            await Task.WhenAny(Wait.RealAsync(2 + Random.Shared.NextSingle()), players);
            // Set before the kill, so that the players take the lost connection for the end and
            // stop.
            isOver = true;
            server.Kill();
            // All players must be done before _gold is compared, and an exception of theirs comes
            // out here.
            await players;
            await server.StartAsync();
            await CompareAsync(round);
        }
    }

    /// <summary>Signs up, then earns one gold after the other and looks each time what is stored.</summary>
    async Task EarnAsync(string name, Func<bool> isOver)
    {
        var player = await Player.ConnectAsync("127.0.0.1", server.Port);
        if (isOver() || await player.SignUpAsync(name, "password1") != Success) return;
        // Noted only once the sign-up has been confirmed: an account that nobody was promised may
        // be missing later.
        _gold[name] = 0;
        if (await player.SignInAsync(name, "password1") != Success) return;
        for (int gold = 1; !isOver(); gold++)
        {
            player.Tell(updateType.updateGold, ("gold", 1), ("gem", 0));
            // The next gold isn't sent until the store shows this one, so at most one is under way
            // at any time.
            while (!isOver() && player.Connection.IsConnected && _gold[name] < gold)
            {
                var (status, reply) = await player.RequestAsync(updateType.LoadUserByName, ("username", name));
                if (status == Success) _gold[name] = (int)Json.Parse(reply.Text("jsonData")).Double("Gold");
            }
        }
        player.Connection.Close();
    }

    async Task CompareAsync(int round)
    {
        int users = 0, earned = 0;
        foreach (var (name, gold) in _gold)
        {
            var player = await Player.ConnectAsync("127.0.0.1", server.Port);
            if (await player.SignInAsync(name, "password1") is not Success and var status) throw new InvalidOperationException($"NOT SO: {name} can't sign in: {status}");
            // With 7 noted, the eighth may have been stored without the player seeing it: 7 and 8
            // are right, 6 is a loss and 9 was never earned.
            if (player.Account.Gold != gold && player.Account.Gold != gold + 1) throw new InvalidOperationException($"NOT SO: {name} had {gold} gold and has {player.Account.Gold}");
            // What is stored now is the promise that the next kill must keep.
            _gold[name] = (int)player.Account.Gold;
            player.Connection.Close();
            (users, earned) = (users + 1, earned + gold);
        }
        // A round in which nobody got as far as signing up would prove nothing, so it doesn't
        // pass.
        Check(users > 0, $"Kill {round + 1}: {users} users and their {earned} gold are all there");
    }
}
