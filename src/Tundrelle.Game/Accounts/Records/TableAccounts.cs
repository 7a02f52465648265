using Tundrelle.Engine.Outside;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services;
using static Tundrelle.Game.Accounts.UserCustomLoginResponse;
using Reply = System.Action<Tundrelle.Game.Accounts.UserCustomLoginResponse>;

namespace Tundrelle.Game.Accounts.Records;

/// <summary>Accounts as rows of the cloud's table. Passwords are hashed on the device, in the background, and never leave it.</summary>
/// <param name="usesOutbox">Mails are shown on an <see cref="OutboxSheet"/> instead of being requested from the mail service.</param>
internal sealed class TableAccounts(World world, bool usesOutbox) : IAccounts
{
    private const string Password = "Password", Verified = "Verified", PlayerId = "Unique_Id";

    private readonly InboxLine _hashing = world.Inbox.OpenWorkerLine(TimeSpan.FromSeconds(30));

    private static Table Table => Schema.EmailAccounts;

    private static DataBaseManager Cloud => DataBaseManager.instance;

    /// <summary>
    /// The device's progress joins the account. If it is another account's already, the new one gets a player of its own. An account whose
    /// address was never confirmed does not count: it may have been mistyped.
    /// </summary>
    public void SignUp(string email, string password, Reply then)
    {
        var (identity, isTaken, former) = (CloudLink.Current.BackEnd.Identity, CloudLink.Current.IsAccount, CloudLink.Current.SignedUpAddress);
        Hash(() => PasswordVerifier.Of(password), then, verifier => Cloud.Ask(
            call =>
            {
                isTaken |= former.Length > 0 && call.Tables.Get(Table, Table.Key(former)).Value?.Int(Verified) == 1;
                string player = isTaken ? identity.NewId().Value : call.PlayerId;
                return call.Tables.Put(Table, Table.Key(email).With(new() { [Password] = verifier, [PlayerId] = player, [Verified] = 0 }), onlyIfAbsent: true);
            },
            written =>
            {
                if (!written.IsDone)
                {
                    then(written.Outcome == Outcome.Refused ? UserExists : ConnectionError);
                    return;
                }
                if (!isTaken)
                    CloudLink.Current.MarkSignUp(email);
                Resend(email, then);
            }));
    }

    public void LogIn(string email, string password, Action<UserCustomLoginResponse, string> then) => Unlock(email, password, refusal => then(refusal, ""), row =>
    {
        if (row.Int(Verified) != 1)
            then(VerificationNotDone, "");
        else
            then(row.Text(PlayerId).Length > 0 ? RequestSuccessfullyDone : UserNotExists, row.Text(PlayerId));
    });

    public void Resend(string email, Reply then)
    {
        if (usesOutbox)
            PutInOutbox(then, () => OutboxSheet.ShowVerification(email, done => Set(email, new() { [Verified] = 1 }, done)));
        else
            WebServer.SendVerificationMail(email, answer => then(ResponseTo(answer)));
    }

    public void Forgot(string email, Reply then) => Find(email, then, row =>
    {
        if (row.Int(Verified) != 1)
            then(VerificationNotDone);
        else if (usesOutbox)
            PutInOutbox(then, () => OutboxSheet.ShowPasswordMail(email, (password, done) => SetPassword(email, password, done)));
        else
            WebServer.SendPasswordMail(email, answer => then(ResponseTo(answer)));
    });

    public void ChangePassword(string email, string oldPassword, string newPassword, Reply then)
        => Unlock(email, oldPassword, then, _ => SetPassword(email, newPassword, then));

    private static UserCustomLoginResponse ResponseTo(MailAnswer answer) => answer == MailAnswer.Sent ? RequestSuccessfullyDone : ConnectionError;

    private static void PutInOutbox(Reply then, Action show) => CloudLink.Current.Post(() =>
    {
        then(RequestSuccessfullyDone);
        show();
    });

    private static void Find(string email, Reply refuse, Action<Row> found) => Cloud.Ask(call => call.Tables.Get(Table, Table.Key(email)), answer =>
    {
        if (answer is { IsDone: true, Value: { } row })
            found(row);
        else
            refuse(answer.IsDone ? UserNotExists : ConnectionError);
    });

    private static void Set(string email, Row attributes, Reply then) => Cloud.Ask(
        call => call.Tables.Update(Table, Table.Key(email), new() { Set = attributes }, new Condition.Exists(PlayerId)),
        written => then(written.IsDone ? RequestSuccessfullyDone : written.Outcome == Outcome.Refused ? UserNotExists : ConnectionError));

    /// <summary>Hands on the account's row if the password is right.</summary>
    private void Unlock(string email, string password, Reply refuse, Action<Row> unlocked)
        => Find(email, refuse, row => Hash(() => PasswordVerifier.Accepts(row.Text(Password), password), refuse, isRight =>
        {
            if (isRight)
                unlocked(row);
            else
                refuse(WrongPassword);
        }));

    private void SetPassword(string email, string password, Reply then)
        => Hash(() => PasswordVerifier.Of(password), then, verifier => Set(email, new() { [Password] = verifier }, then));

    private void Hash<T>(Func<T> work, Reply refuse, Action<T> then)
        => _hashing.Ask(() => Answer<T>.Of(work()), static error => Answer<T>.Failed(error.Message), result =>
        {
            if (result.IsDone)
                then(result.Value);
            else
                refuse(ConnectionError);
        });
}
