namespace Tundrelle.Game.Ui;

/// <summary>The text of a countdown.</summary>
public static class ClockText
{
    /// <summary>Hours, minutes and seconds, two digits each. The hours do not wrap at a day.</summary>
    public static string Of(TimeSpan time) => $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}";
}
