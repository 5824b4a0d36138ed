namespace Touchline;

// Changes of accounts. A signed-in account has one live record, and changes of it happen one after the other.
public partial class AuthModule
{
    readonly SemaphoreSlim[] _turns = [.. Enumerable.Range(0, 256).Select(_ => new SemaphoreSlim(1))]; // an account has the turn of its id

    /// <summary>Changes and stores an account, whether its user is here or not. Never from within another change.</summary>
    public async Task<T> ChangeAccountAsync<T>(string accountId, Func<IAccountInfoData, Task<T>> change)
    {
        var turn = TurnOf(accountId);
        await turn.WaitAsync();
        try
        {
            var account = GetLoggedInUserById(accountId)?.Account ?? await LoadUserFromDB(accountId) ?? throw new InvalidOperationException($"There is no account {accountId}");
            return await change(account);
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Negative amounts are taken away. Gives the new totals once they are stored.</summary>
    public Task<(double Gold, double Gem)> ChangeBalanceAsync(string accountId, double gold, double gem) => ChangeAccountAsync(accountId, async account =>
    {
        if (!double.IsFinite(gold) || !double.IsFinite(gem)) throw new ArgumentException("A balance changes by a number");
        var before = (account.Gold, account.Gem);
        (account.Gold, account.Gem) = (before.Gold + gold, before.Gem + gem);
        try
        {
            await DatabaseAccessor.InsertOrUpdateAccountData(account);
        }
        catch
        {
            (account.Gold, account.Gem) = before;
            throw;
        }
        return (account.Gold, account.Gem);
    });

    /// <summary>Stores extra properties and keeps the live record in step.</summary>
    async Task StoreExtrasAsync(IAccountInfoData account, Dictionary<string, string> properties)
    {
        await DatabaseAccessor.InsertOrUpdateExtraProperties(account.Id, properties);
        var all = new Dictionary<string, string>(account.ExtraProperties);
        foreach (var (key, value) in properties) all[key] = value;
        account.ExtraProperties = all;
    }

    SemaphoreSlim TurnOf(string accountId) => _turns[(uint)accountId.GetHashCode() % _turns.Length];
}
