using System.Globalization;
using System.Text;
using System.Xml.Linq;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Social.Network;

/// <summary>
/// The log of the lives that the player sent and of the requests that they handled. It survives restarts, and is saved together with the
/// lives that a handled request has paid.
/// </summary>
internal sealed class GameDataManager : ISaveSource
{
    public const string FileName = "FacebookData.dat";

    private const string Sent = "FBReqData";
    private const string Handled = "Handled";
    private const double CooldownSeconds = 86400;

    /// <summary>Older ids are forgotten; the network has long dropped their requests.</summary>
    private const int MostHandled = 1000;

    private readonly XElement _log = XMLParser.ParseXML(FileName, FileLocation.PersistantResource)?.Root ?? new("FacebookData");

    private static double Now => (World.Current.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    public bool WasSentLifeRecently(string meId, string friendId) => LivesFor(meId, friendId).Any(static life => !HasExpired(life));

    public void NoteLives(string meId, IEnumerable<string> friendIds)
    {
        _log.Elements(Sent).Where(HasExpired).Remove();
        foreach (string friendId in friendIds)
        {
            LivesFor(meId, friendId).Remove();
            _log.Add(new XElement(Sent, new XAttribute("MeId", meId), new XAttribute("FbId", friendId),
                new XAttribute("Data", RequestKind.SendLife.Data), new XAttribute("TimeStamp", Now)));
        }
        Save();
    }

    public bool WasHandled(string requestId) => _log.Elements(Handled).Any(request => request.Value == requestId);

    public void NoteHandled(IEnumerable<string> requestIds)
    {
        _log.Add(requestIds.Select(static id => new XElement(Handled, id)));
        _log.Elements(Handled).SkipLast(MostHandled).Remove();
        Save();
    }

    /// <summary>A life sent more than a day in the future was sent while the clock was ahead.</summary>
    private static bool HasExpired(XElement life)
        => !double.TryParse((string?)life.Attribute("TimeStamp"), CultureInfo.InvariantCulture, out double sent) || Math.Abs(Now - sent) > CooldownSeconds;

    private IEnumerable<XElement> LivesFor(string meId, string friendId)
        => _log.Elements(Sent).Where(life => (string?)life.Attribute("MeId") == meId && (string?)life.Attribute("FbId") == friendId);

    IEnumerable<StoredFile> ISaveSource.TakeSnapshot()
    {
        string text = _log.ToString();
        return [new(FileName, new(() => Encoding.UTF8.GetBytes(text)))];
    }

    private void Save() => World.Current.Saves.Add(this);
}
