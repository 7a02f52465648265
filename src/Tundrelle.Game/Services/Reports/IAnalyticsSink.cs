namespace Tundrelle.Game.Services;

public enum ReportKind
{
    Event,
    UserProperty,
    CrashKey,
    CrashLine,
}

/// <param name="Kind">What is reported.</param>
/// <param name="Name">Of the event, property or key; the text of a crash line.</param>
/// <param name="Value">Of the property or key; an event's parameters as "name=value", joined by ", ".</param>
public sealed record Report(ReportKind Kind, string Name, string Value = "")
{
    public override string ToString() => Value.Length == 0 ? Name : $"{Name}: {Value}";
}

/// <summary>The one port through which events, user properties and crash data leave the game.</summary>
public interface IAnalyticsSink
{
    void Write(Report report);
}
