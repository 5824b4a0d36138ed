/*
 * Keeps accounts, their extra properties and mailed codes in one LiteDB file. Queries and writes
 * run through WorkAsync, which puts them on the thread pool, one at a time, each in a transaction.
 * A look-up reads the account, stamps and saves its login time, then attaches the extras from
 * their own collection; insert and update split the two again. Code handed to WorkAsync must be
 * synchronous, as LiteDB ties a transaction to its thread.
 */
using System.Linq.Expressions;
using LiteDB;

namespace Touchline.EmbeddedDb;

/// <summary>Accounts and codes in one file. The game's own records need the SQL store.</summary>
public sealed class AccountsDatabaseAccessor : AccountsOnlyAccessor, IAccountsDatabaseAccessor
{
    readonly LiteDatabase _database;
    readonly ILiteCollection<AccountInfoData> _accounts;
    readonly ILiteCollection<ExtraPropertyData> _extras;
    readonly ILiteCollection<PasswordResetData> _resetCodes;
    readonly ILiteCollection<EmailConfirmationData> _confirmationCodes;
    readonly Lock _writing = new(); // a look-up writes too: it must not undo what another has just stored

    public AccountsDatabaseAccessor(string databaseName)
    {
        _database = EmbeddedDatabaseAccessorFactory.Open(databaseName);
        _accounts = _database.GetCollection<AccountInfoData>("accounts");
        // Together with the file's collation, which ignores case, this refuses "ANNA" when "Anna"
        // exists.
        _accounts.EnsureIndex(account => account.Username, unique: true);
        _extras = _database.GetCollection<ExtraPropertyData>("extra_properties");
        // ExtrasOf searches by this field at each look-up.
        _extras.EnsureIndex(extra => extra.AccountId);
        _extras.EnsureIndex(extra => extra.PropertyKey);
        _resetCodes = _database.GetCollection<PasswordResetData>("reset_codes");
        _confirmationCodes = _database.GetCollection<EmailConfirmationData>("email_confirmation_codes");
    }

    public IAccountInfoData CreateAccountInstance() => new AccountInfoData();

    /// <summary>
    /// The flags make no difference here: FindAsync stamps the login and loads the extras in either
    /// case.
    /// </summary>
    public Task<IAccountInfoData?> GetAccountByIdAsync(string accountId, bool updateLastLogin, bool includeExtra) => FindAsync(account => account.Id == accountId);
    public Task<IAccountInfoData?> GetAccountByUsernameAsync(string username, bool includeExtra) => FindAsync(account => account.Username == username);
    public Task<IAccountInfoData?> GetAccountByEmailAsync(string email) => FindAsync(account => account.Email == email);
    public Task<IAccountInfoData?> GetAccountByTokenAsync(string token) => FindAsync(account => account.Token == token);
    public Task<IAccountInfoData?> GetAccountByDeviceIdAsync(string deviceId) => FindAsync(account => account.DeviceId == deviceId);
    public Task<IAccountInfoData?> GetAccountByExtraPropertyAsync(string propertyKey, string propertyValue) => Task.FromResult<IAccountInfoData?>(null);

    /// <summary>Whoever is found counts as having been here.</summary>
    Task<IAccountInfoData?> FindAsync(Expression<Func<AccountInfoData, bool>> which) => WorkAsync<IAccountInfoData?>(() =>
    {
        // Nobody found means null, and nothing is written.
        if (_accounts.FindOne(which) is not { } account) return null;
        account.LastLogin = AccountInfoData.Now;
        _accounts.Upsert(account);
        // The mapper ignores this dictionary, so without this step the caller would get it empty
        // whatever is stored.
        account.ExtraProperties = ExtrasOf(account.Id);
        return account;
    });

    public Task<Dictionary<string, string>> GetExtraPropertiesAsync(string accountId) => WorkAsync(() => ExtrasOf(accountId));

    public async Task<string> InsertAccountAsync(IAccountInfoData account)
    {
        // Takes only records of this store's own type, such as CreateAccountInstance makes; others
        // fail the cast.
        var made = (AccountInfoData)account;
        string name = made.Username.Trim(), email = made.Email.Trim();
        await WorkAsync(() =>
        {
            // Check and insert share one lock and one transaction, so no other insert made here
            // can come between them.
            if (name != "" && _accounts.Exists(other => other.Username == name)) throw new InvalidOperationException($"User with username \"{name}\" already exists");
            // Emails have no unique index, so on insertion this check alone keeps two accounts
            // from sharing one. Empty emails pass, however many accounts have none.
            if (email != "" && _accounts.Exists(other => other.Email == email)) throw new InvalidOperationException($"User with email \"{email}\" already exists");
            _accounts.Insert(made);
            // The result only gives WorkAsync something to return. If storing an extra fails, the
            // account's insert is rolled back too.
            return StoreExtras(made.Id, made.ExtraProperties);
        });
        return made.Id;
    }

    public Task<bool> UpdateAccountAsync(IAccountInfoData account) => WorkAsync(() =>
    {
        // False when no account has this id; Update never inserts one.
        bool found = _accounts.Update((AccountInfoData)account);
        StoreExtras(account.Id, account.ExtraProperties);
        return found;
    });

    public Task<bool> InsertOrUpdateTokenAsync(IAccountInfoData account, string token, string IP, string country)
    {
        account.Token = token; // at once: the caller answers the client from this record
        // Writes the whole account, so other changes made to this record are saved with the token.
        // Its extras are not.
        return WorkAsync(() => _accounts.Update((AccountInfoData)account));
    }

    public Task InsertOrUpdateExtraProperties(string accountId, Dictionary<string, string> properties) => WorkAsync(() => StoreExtras(accountId, properties));

    public Task SavePasswordResetCodeAsync(IAccountInfoData account, string code) =>
        WorkAsync(() => _resetCodes.Upsert(new PasswordResetData { Email = account.Email, Code = code }));

    /// <summary>
    /// A wrong code leaves the stored one in place, a right one deletes it. Of two requests with
    /// the right code the second finds no row and gets false. If both the row and the given code
    /// are missing, null equals null, but DeleteMany then counts 0 and the answer is still false.
    /// </summary>
    public Task<bool> CheckPasswordResetCodeAsync(string email, string code) =>
        WorkAsync(() => _resetCodes.FindOne(row => row.Email == email)?.Code == code && _resetCodes.DeleteMany(row => row.Email == email) > 0);

    public Task SaveEmailConfirmationCodeAsync(string email, string code) =>
        WorkAsync(() => _confirmationCodes.Upsert(new EmailConfirmationData { Email = email, Code = code }));

    public Task<bool> CheckEmailConfirmationCodeAsync(string email, string code) => string.IsNullOrEmpty(email) || string.IsNullOrEmpty(code)
        ? Task.FromResult(false)
        : WorkAsync(() => _confirmationCodes.FindOne(row => row.Email == email)?.Code == code && _confirmationCodes.DeleteMany(row => row.Email == email) > 0);

    public void Dispose()
    {
        CustomProperties.Clear();
        _database.Dispose();
    }

    /// <summary>
    /// Ids are made of account and key, so a key occurs once and ToDictionary meets no duplicates.
    /// A null value is handed out as "".
    /// </summary>
    Dictionary<string, string> ExtrasOf(string accountId) => _extras.Find(extra => extra.AccountId == accountId).ToDictionary(extra => extra.PropertyKey, extra => extra.PropertyValue ?? "");

    /// <summary>
    /// Adds and overwrites only: a key missing from the dictionary stays stored.
    /// </summary>
    bool StoreExtras(string accountId, Dictionary<string, string> properties)
    {
        foreach (var (key, value) in properties)
            _extras.Upsert(new ExtraPropertyData { Id = $"{accountId}_{key}", AccountId = accountId, PropertyKey = key, PropertyValue = value });
        return true;
    }

    /// <summary>All of it or nothing, one after the other.</summary>
    Task<T> WorkAsync<T>(Func<T> work) => Task.Run(() =>
    {
        lock (_writing)
        {
            // False when this thread is already in a transaction. Then commit and rollback are
            // left to the work that began it.
            bool isOwn = _database.BeginTrans();
            try
            {
                var result = work();
                if (isOwn) _database.Commit();
                return result;
            }
            catch
            {
                // Undoes the partial work, then rethrows so that the caller's task fails with the
                // original exception.
                if (isOwn) _database.Rollback();
                throw;
            }
        }
    });
}
