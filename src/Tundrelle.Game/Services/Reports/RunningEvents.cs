namespace Tundrelle.Game.Services;

/// <summary>The timed events that analytics names beside a report.</summary>
[Flags]
public enum RunningEvents
{
    None = 0,
    Trophy = 1,
    Blast = 2,
    Star = 4,
    Season = 8,
    Gift = 16,
    Level_5 = 32,
}
