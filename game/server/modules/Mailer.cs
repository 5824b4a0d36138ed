/*
 * Sends HTML letters over SMTP with MailKit. Created has to run first, as it loads the template,
 * makes the logger and lets arguments override the settings. SendMailAsync then builds the
 * message, has InTemplate fill the page and hands it to SendAsync, which connects, logs in,
 * delivers and disconnects. Exceptions on that path are caught in SendMailAsync and become false.
 */
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;
using Turf;

namespace Touchline;

/// <summary>Sends letters to users.</summary>
public abstract class Mailer : Component
{
    /// <summary>False when it couldn't be sent; it never fails otherwise.</summary>
    public abstract Task<bool> SendMailAsync(string to, string subject, string body);
}

/// <summary>Sends them through a mail server. Settings come from the scene, arguments come before them.</summary>
public sealed class SmtpMailer : Mailer
{
    const int ImplicitTlsPort = 465;

    public string smtpHost = "smtp.example.com";
    public string smtpUsername = "post@example.com";
    public string smtpPassword = "vandrosk"; // a placeholder
    public int smtpPort = 587;
    public bool enableSsl = true;
    /// <summary>
    /// Used twice in SendAsync: as MailKit's own timeout and as the limit for the whole delivery.
    /// </summary>
    public int timeoutInSeconds = 60;
    public string mailFrom = "post@example.com";
    public string senderDisplayName = "Awesome Game";

    /// <summary>Address of a page with places for subject, body and year.</summary>
    public string emailBodyTemplate = "";

    string htmlTemplate = "";
    Logger logger = null!;

    protected override void Created()
    {
        // With no address, or when the resource comes back null, the template stays empty and
        // InTemplate sends the bare body.
        htmlTemplate = emailBodyTemplate == "" ? "" : Content.Resource<string>(emailBodyTemplate) ?? "";
        logger = Vex.Create.Logger(GetType().Name);
        smtpHost = Vex.Args.AsString(VexArgNames.SmtpHost, smtpHost);
        smtpUsername = Vex.Args.AsString(VexArgNames.SmtpUsername, smtpUsername);
        smtpPassword = Vex.Args.AsString(VexArgNames.SmtpPassword, smtpPassword);
        smtpPort = Vex.Args.AsInt(VexArgNames.SmtpPort, smtpPort);
        enableSsl = Vex.Args.AsBool(VexArgNames.SmtpEnableSSL, enableSsl);
        timeoutInSeconds = Vex.Args.AsInt(VexArgNames.SmtpTimeout, timeoutInSeconds);
        mailFrom = Vex.Args.AsString(VexArgNames.SmtpMailFrom, mailFrom);
        senderDisplayName = Vex.Args.AsString(VexArgNames.SmtpSenderDisplayName, senderDisplayName);
    }

    public override async Task<bool> SendMailAsync(string to, string subject, string body)
    {
        try
        {
            // Building the message is inside the try too, so an address that Parse rejects gives
            // false instead of an exception.
            using var mail = new MimeMessage();
            mail.From.Add(new MailboxAddress(senderDisplayName, mailFrom));
            mail.To.Add(MailboxAddress.Parse(to));
            mail.Subject = subject;
            mail.Body = new TextPart("html") { Text = InTemplate(subject, body) };
            await SendAsync(mail).ConfigureAwait(false);
            logger.Debug("Email is successfully sent");
            return true;
        }
        catch (Exception e)
        {
            // The exception text may quote the recipient, so exact occurrences of the address are
            // masked before logging.
            string error = e.ToString().Replace(to, "********");
            // After ConfigureAwait(false) this may run on a pool thread, so the error is logged
            // through the main loop.
            Loop.OnMainThread(() => logger.Error(error));
            return false;
        }
    }

    // A connection of its own for each letter: they may go out at the same time.
    async Task SendAsync(MimeMessage mail)
    {
        // MailKit counts in milliseconds: 60 seconds become 60000.
        using var client = new SmtpClient { Timeout = timeoutInSeconds * 1000 };
        // One limit is shared by all four steps below: with 60 seconds, a connect that takes 50
        // leaves 10 for the rest.
        using var late = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutInSeconds));
        // Without enableSsl the port doesn't matter and nothing is encrypted. With it, port 465
        // speaks TLS from the first byte, and another port such as 587 starts plain and must
        // upgrade; StartTls fails if the server doesn't offer that.
        var security = !enableSsl ? SecureSocketOptions.None : smtpPort == ImplicitTlsPort ? SecureSocketOptions.SslOnConnect : SecureSocketOptions.StartTls;
        await client.ConnectAsync(smtpHost, smtpPort, security, late.Token).ConfigureAwait(false);
        // The capabilities are known only once connected. A server that doesn't announce
        // authentication gets no login, as AuthenticateAsync would throw there.
        if (client.Capabilities.HasFlag(SmtpCapabilities.Authentication)) await client.AuthenticateAsync(smtpUsername, smtpPassword, late.Token).ConfigureAwait(false);
        await client.SendAsync(mail, late.Token).ConfigureAwait(false);
        await client.DisconnectAsync(true, late.Token).ConfigureAwait(false);
    }

    string InTemplate(string subject, string body) => htmlTemplate == "" ? body : htmlTemplate
        .Replace("#{MESSAGE_SUBJECT}", subject)
        .Replace("#{MESSAGE_BODY}", body)
        .Replace("#{MESSAGE_YEAR}", Clock.UtcNow.ToLocalTime().Year.ToString());
}
