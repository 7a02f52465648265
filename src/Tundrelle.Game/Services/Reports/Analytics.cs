using System.Globalization;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Services;

/// <summary>The game's analytics events and user properties. Until there is a <see cref="Sink"/> they are dropped.</summary>
public sealed partial class Analytics
{
    /// <summary>Set by <see cref="FirebaseController"/> shortly after the start, or by a test.</summary>
    public IAnalyticsSink? Sink { get; set; }

    public bool IsInitialised => Sink is not null;

    private static Preferences Preferences => World.Current.Preferences;

    public void LogEvent(string name, params ReadOnlySpan<(string Name, object Value)> parameters)
        => Sink?.Write(new Report(ReportKind.Event, name,
            string.Join(", ", parameters.ToArray().Select(static parameter => FormattableString.Invariant($"{parameter.Name}={parameter.Value}")))));

    public void LogEventWithoutParameters(string name) => LogEvent(name);

    /// <summary>Screens announce themselves here. Screen views are not recorded.</summary>
    public void LogScreenName(ScreenName name)
    {
    }

    public void SetUserProperty(UserProperty property, string value) => SetUserProperty_New(property.ToString(), value);

    public void SetUserProperty(UserProperty property, int value) => SetUserProperty(property, value.ToString(CultureInfo.InvariantCulture));

    public void SetUserProperty(UserProperty property, UserPropertyType value) => SetUserProperty(property, value.ToString());

    public void SetUserProperty_New(string property, string value) => Sink?.Write(new Report(ReportKind.UserProperty, property, value));

    /// <summary>Raises a stored mark, for events that are sent once. A dropped event leaves the mark alone.</summary>
    /// <returns>Whether the value is above the mark and the event is to be sent.</returns>
    private bool Reaches(string mark, int value = 1)
    {
        if (!IsInitialised || value <= Preferences.GetInt(mark))
            return false;
        Preferences.SetInt(mark, value);
        return true;
    }
}
