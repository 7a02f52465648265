namespace Tundrelle.Engine.Routines;

/// <summary>What a step routine waits for before it goes on. Values are stateless and may be shared.</summary>
public readonly struct Wait
{
    /// <summary>A routine that ends at once. It has no state, so all share it.</summary>
    public static readonly IEnumerator<Wait> Nothing = Array.Empty<Wait>().AsEnumerable().GetEnumerator();

    internal enum Kind : byte { NextFrame, Seconds, RealSeconds, EndOfFrame, Condition, Routine }

    internal readonly Kind Of;
    internal readonly float Time;
    internal readonly object? Subject;

    private Wait(Kind of, float time = 0, object? subject = null)
    {
        Of = of;
        Time = time;
        Subject = subject;
    }

    /// <summary>It waits for a routine that has ended.</summary>
    internal bool IsOver => Of == Kind.Routine && ((Routine)Subject!).IsDone;

    public static Wait NextFrame => default;

    /// <summary>Resumes when all else in this step is done, removals and layout included.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Game time; 0 is the next frame.</summary>
    public static Wait Seconds(float seconds) => seconds > 0 ? new(Kind.Seconds, seconds) : default;

    /// <summary>Unscaled time.</summary>
    public static Wait RealSeconds(float seconds) => seconds > 0 ? new(Kind.RealSeconds, seconds) : default;

    /// <summary>Tested at once, then in every step.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);

    /// <summary>Resumes in the same step in which the other routine ends; never, if that one is stopped.</summary>
    public static Wait For(Routine routine) => new(Kind.Routine, 0, routine);

    public static implicit operator Wait(Routine routine) => For(routine);
}
