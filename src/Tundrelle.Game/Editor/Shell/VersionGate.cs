using System.Globalization;
using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;

namespace Tundrelle.Game.Editor.Shell;

/// <summary>Locks an editor that is older than the designers' server asks for, until the unlock code is typed.</summary>
public sealed class VersionGate(GameEditor editor)
{
    public const float version = 8.4f;

    private const string StoredCode = "Password";
    private const int SaltLength = 16;
    private const int HashRounds = 20_000;

    private string _entered = "";

    private sealed class Shared
    {
        public bool DoSavePassword;
        public bool IsSpecialUser;
    }

    /// <summary>Passes the gate whatever the versions.</summary>
    public static bool isSpecialUser { get => State.IsSpecialUser; set => State.IsSpecialUser = value; }

    public bool isCreatorUpdated { get; private set; } = true;

    private static Shared State => World.Current.Shared<Shared>();

    private bool IsCodeRight => _entered.Length > 0 && _entered == EditorSettings.UnlockCode;

    /// <summary>Asks the server for the newest version. Without an answer that names one, all stays as it is.</summary>
    [Dormant("the editor comes with the game")]
    public void CheckEditorVersion()
    {
        var world = editor.World;
        if (IsRemembered(world.Preferences.GetString(StoredCode, "")))
            (_entered, State.DoSavePassword) = (EditorSettings.UnlockCode, true);
        if (EditorSettings.remoteLocation is not { } address)
            return;
        world.Web.Send(new WebRequest(address), answer =>
        {
            if (!answer.IsSuccess)
                return;
            world.Store.Write("Config.xml", answer.Body);
            if (VersionIn(LocalLevels.TextOf(answer.Body)) is { } newest)
                isCreatorUpdated = version >= newest || isSpecialUser;
        });
    }

    /// <summary>The unlock window.</summary>
    internal void UpdateCreator(Gui gui) => gui.Dialog("Old Level Editor Detected !", () =>
    {
        gui.Text("Please update level editor to latest version. :)");
        gui.Text("Still want to use editor? Enter unlock code to use it!");
        gui.Row(() =>
        {
            _entered = gui.TextField("#Code", _entered, new(MaxLength: 10, Width: 140) { IsSecret = true }) ?? _entered;
            if (IsCodeRight && gui.Toggle("Remember Me!", State.DoSavePassword))
                State.DoSavePassword = !State.DoSavePassword;
        });
        gui.Row(() =>
        {
            if (gui.Button("Ok, Thanks.") && editor.CheckedName() is { } name)
                editor.SaveThisLevel(name);
            if (gui.Button("Continue", ButtonLook.Primary, IsCodeRight))
                Unlock();
        });
    });

    private void Unlock()
    {
        isCreatorUpdated = true;
        if (State.DoSavePassword)
            editor.World.Preferences.SetString(StoredCode, Hash(RandomNumberGenerator.GetHexString(SaltLength)));
        else
            editor.World.Preferences.Delete(StoredCode);
        editor.Load();
    }

    private static bool IsRemembered(string stored) => stored.Length > SaltLength && stored == Hash(stored[..SaltLength]);

    /// <summary>The salt, followed by the hash of the unlock code.</summary>
    private static string Hash(string salt) => salt + Convert.ToHexString(
        Rfc2898DeriveBytes.Pbkdf2(EditorSettings.UnlockCode, System.Text.Encoding.UTF8.GetBytes(salt), HashRounds, HashAlgorithmName.SHA256, 32));

    private static float? VersionIn(string text)
    {
        try
        {
            string? name = XDocument.Parse(text).Descendants("version").FirstOrDefault()?.Attribute("name")?.Value;
            return float.TryParse(name, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number) ? number : null;
        }
        catch (XmlException)
        {
            return null;
        }
    }
}
