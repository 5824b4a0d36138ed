/*
 * Keeps accounts, password reset codes and e-mail confirmation codes in three collections of one
 * MongoDB database. Account lookups go through FindAsync, and full writes go through Normal, which
 * puts the device id in the form that the lookup by device expects. Both kinds of code are saved
 * by SaveCode, which leaves one code per address. The remaining operations of the interface come
 * from AccountsOnlyAccessor or throw. Constructing the accessor already talks to the server,
 * because it sets up the indexes.
 */
using System.Linq.Expressions;
using MongoDB.Bson;
using MongoDB.Driver;

namespace Touchline.DocumentDb;

/// <summary>Accounts and codes on a MongoDB server. The game's own records need the SQL store.</summary>
public sealed class AccountsDatabaseAccessor : AccountsOnlyAccessor, IAccountsDatabaseAccessor
{
    readonly IMongoCollection<AccountInfoDocumentDb> _accountsCollection;
    readonly IMongoCollection<PasswordResetDataDocumentDb> _resetCodesCollection;
    readonly IMongoCollection<EmailConfirmationDataDocumentDb> emailConfirmations;

    /// <summary>
    /// Makes a client of its own from the connection string; the other constructor works with one
    /// that is shared.
    /// </summary>
    public AccountsDatabaseAccessor(string connectionString, string databaseName) : this(new MongoClient(connectionString), databaseName) { }

    public AccountsDatabaseAccessor(IMongoClient client, string databaseName)
    {
        var database = client.GetDatabase(databaseName);
        _accountsCollection = database.GetCollection<AccountInfoDocumentDb>("accounts");
        _resetCodesCollection = database.GetCollection<PasswordResetDataDocumentDb>("resetCodes");
        emailConfirmations = database.GetCollection<EmailConfirmationDataDocumentDb>("emailConfirmationCodes");

        // Clears the indexes of the accounts, except MongoDB's own on _id, so that the one on
        // Username made next is the only other one.
        _accountsCollection.Indexes.DropAll();
        MakeUnique(_accountsCollection, account => account.Username);
        MakeUnique(_resetCodesCollection, code => code.Email);
        MakeUnique(emailConfirmations, code => code.Email);
    }

    /// <summary>
    /// Asking again for an index that exists changes nothing. Creation fails if the collection
    /// already holds two documents with the same value. The profiles store uses this too.
    /// </summary>
    internal static void MakeUnique<T>(IMongoCollection<T> collection, Expression<Func<T, object>> field) =>
        collection.Indexes.CreateOne(new CreateIndexModel<T>(Builders<T>.IndexKeys.Ascending(field), new CreateIndexOptions { Unique = true }));

    public IAccountInfoData CreateAccountInstance() => new AccountInfoDocumentDb();

    /// <summary>A text that is no id finds nobody.</summary>
    public Task<IAccountInfoData?> GetAccountByIdAsync(string accountId, bool updateLastLogin, bool includeExtra) =>
        ObjectId.TryParse(accountId, out var id) ? FindAsync(account => account._id == id) : Task.FromResult<IAccountInfoData?>(null);

    /// <summary>
    /// The name is compared exactly as given, upper and lower case included.
    /// </summary>
    public Task<IAccountInfoData?> GetAccountByUsernameAsync(string username, bool includeExtra) => FindAsync(account => account.Username == username);
    public Task<IAccountInfoData?> GetAccountByEmailAsync(string email) => FindAsync(account => account.Email == email);
    public Task<IAccountInfoData?> GetAccountByTokenAsync(string token) => FindAsync(account => account.Token == token);

    /// <summary>Device ids are kept in lower case.</summary>
    public Task<IAccountInfoData?> GetAccountByDeviceIdAsync(string deviceId) => FindAsync(account => account.DeviceId == deviceId.ToLowerInvariant());

    /// <summary>
    /// The condition is an expression, so the driver turns it into a query instead of loading
    /// accounts to test them here. No match gives null. The await is needed because a Task of the
    /// document type can't be returned as a Task of the interface.
    /// </summary>
    async Task<IAccountInfoData?> FindAsync(Expression<Func<AccountInfoDocumentDb, bool>> which) => await _accountsCollection.Find(which).Limit(1).FirstOrDefaultAsync();

    public async Task<string> InsertAccountAsync(IAccountInfoData account)
    {
        // A user name that is already taken fails the task through the unique index. The id is
        // read after the insert because the driver can fill in an empty ObjectId while inserting.
        await _accountsCollection.InsertOneAsync(Normal(account));
        return account.Id;
    }

    public async Task<bool> UpdateAccountAsync(IAccountInfoData account)
    {
        var record = Normal(account);
        // Replaces the whole document, so the record must carry every field that is to be kept,
        // not just the changed ones.
        await _accountsCollection.ReplaceOneAsync(stored => stored._id == record._id, record);
        return true;
    }

    /// <summary>
    /// Changes the caller's own object: "AB-12" becomes "ab-12", and null stays null. The account
    /// must have come from this store, by CreateAccountInstance or a lookup, or the cast throws.
    /// </summary>
    static AccountInfoDocumentDb Normal(IAccountInfoData account)
    {
        account.DeviceId = account.DeviceId?.ToLowerInvariant();
        return (AccountInfoDocumentDb)account;
    }

    public async Task<bool> InsertOrUpdateTokenAsync(IAccountInfoData account, string token, string IP, string country)
    {
        account.Token = token; // at once: the caller answers the client from this record
        var id = ((AccountInfoDocumentDb)account)._id;
        // Sets the one field only; other unsaved changes in the account stay unsaved until
        // UpdateAccountAsync.
        await _accountsCollection.UpdateOneAsync(stored => stored._id == id, Builders<AccountInfoDocumentDb>.Update.Set(stored => stored.Token, token));
        return true;
    }

    public Task SavePasswordResetCodeAsync(IAccountInfoData account, string code) =>
        SaveCode(_resetCodesCollection, new PasswordResetDataDocumentDb { Email = account.Email, Code = code });

    public Task SaveEmailConfirmationCodeAsync(string email, string code) =>
        SaveCode(emailConfirmations, new EmailConfirmationDataDocumentDb { Email = email, Code = code });

    /// <summary>Addresses are kept in lower case, so that a second code finds the first.</summary>
    static async Task SaveCode<T>(IMongoCollection<T> codes, T made) where T : CodeRecord
    {
        made.Email = made.Email.ToLowerInvariant();
        // The earlier code goes first, since the unique index on Email would refuse a second
        // document for the address.
        await codes.DeleteManyAsync(code => code.Email == made.Email);
        await codes.InsertOneAsync(made);
    }

    public async Task<bool> CheckEmailConfirmationCodeAsync(string email, string code)
    {
        // Empty input is answered without asking the server.
        if (string.IsNullOrEmpty(email) || string.IsNullOrEmpty(code)) return false;
        string address = email.ToLowerInvariant();
        // Comparing and using up are a single delete, so of two calls with the same code only one
        // gets true. A wrong code deletes nothing, the count is 0, and the stored code stays
        // valid.
        return (await emailConfirmations.DeleteOneAsync(stored => stored.Email == address && stored.Code == code)).DeletedCount > 0;
    }

    // Not kept by this store. They fail at the call.
    public Task<IAccountInfoData?> GetAccountByExtraPropertyAsync(string propertyKey, string propertyValue) => throw new NotImplementedException();
    public Task<bool> CheckPasswordResetCodeAsync(string email, string code) => throw new NotImplementedException();
    public Task InsertOrUpdateExtraProperties(string accountId, Dictionary<string, string> properties) => throw new NotImplementedException();

    /// <summary>
    /// An overload with one argument, which looks the account up by phone number; the one with a
    /// key and a value throws.
    /// </summary>
    public Task<IAccountInfoData?> GetAccountByExtraPropertyAsync(string phoneNumber) => FindAsync(account => account.PhoneNumber == phoneNumber);

    /// <summary>
    /// Hands back the stored code, or null when the address has none, and leaves it in place;
    /// comparing is up to the caller.
    /// </summary>
    public async Task<string?> CheckPasswordResetCodeAsync(string email)
    {
        string address = email.ToLowerInvariant();
        return (await _resetCodesCollection.Find(stored => stored.Email == address).Limit(1).FirstOrDefaultAsync())?.Code;
    }

    /// <summary>The client belongs to its factory.</summary>
    public void Dispose() { }
}
