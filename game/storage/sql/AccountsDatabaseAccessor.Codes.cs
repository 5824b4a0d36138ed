using LinqToDB;
using LinqToDB.Async;

namespace Touchline.Sql;

// The codes that are mailed to users: one of each kind for an address, good for one use.
public sealed partial class AccountsDatabaseAccessor
{
    public Task SaveEmailConfirmationCodeAsync(string email, string code) =>
        ChangeAsync(db => db.InsertOrReplaceAsync(new EmailConfirmationData { Email = email, Code = code }));

    public Task SavePasswordResetCodeAsync(IAccountInfoData account, string code) =>
        ChangeAsync(db => db.InsertOrReplaceAsync(new PasswordResetData { Email = account.Email, Code = code }));

    public Task<bool> CheckEmailConfirmationCodeAsync(string email, string code) => UseUpAsync<EmailConfirmationData>(email, code);

    public Task<bool> CheckPasswordResetCodeAsync(string email, string code) => UseUpAsync<PasswordResetData>(email, code);

    /// <summary>Of two who bring the right code at once one succeeds. A code that can't be checked doesn't count.</summary>
    async Task<bool> UseUpAsync<T>(string email, string code) where T : MailedCode
    {
        try
        {
            return await ChangeAsync(async db =>
            {
                var rows = db.GetTable<T>().Where(row => row.Email == email);
                return await rows.Select(row => row.Code).FirstOrDefaultAsync() == code // exactly: databases overlook blanks at the end
                    && await rows.DeleteAsync() > 0;
            });
        }
        catch (Exception failure)
        {
            Logger.Error(failure);
            return false;
        }
    }
}
