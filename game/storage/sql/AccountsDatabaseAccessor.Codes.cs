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

    public async Task<bool> CheckEmailConfirmationCodeAsync(string email, string code)
    {
        try
        {
            return await ChangeAsync(async db =>
            {
                var rows = db.GetTable<EmailConfirmationData>().Where(row => row.Email == email);
                return await rows.Select(row => row.Code).FirstOrDefaultAsync() == code && await rows.DeleteAsync() > 0;
            });
        }
        catch (Exception failure)
        {
            Logger.Error(failure);
            return false;
        }
    }

    public async Task<bool> CheckPasswordResetCodeAsync(string email, string code)
    {
        try
        {
            return await ChangeAsync(async db =>
            {
                var rows = db.GetTable<PasswordResetData>().Where(row => row.Email == email);
                return await rows.Select(row => row.Code).FirstOrDefaultAsync() == code && await rows.DeleteAsync() > 0;
            });
        }
        catch (Exception failure)
        {
            Logger.Error(failure);
            return false;
        }
    }
}
