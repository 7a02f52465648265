using System.Globalization;

namespace Tundrelle.Engine.Animation;

/// <summary>A state of a state machine, with its clip and its outgoing transitions.</summary>
public sealed class MachineState
{
    public required string Name { get; init; }

    /// <summary>A name that code reads; several states may share it.</summary>
    public string Tag { get; init; } = "";

    public Clip? Clip { get; init; }

    public float Speed { get; init; } = 1;

    internal List<Transition> Transitions { get; } = [];

    public override string ToString() => Name;
}

/// <summary>A transition to another state, taken when all its conditions hold.</summary>
/// <param name="AtEnd">Taken only once the clip has ended.</param>
internal sealed record Transition(MachineState To, MachineCondition[] Conditions, bool AtEnd);

/// <summary>A condition on a machine's inputs: "jump" (a trigger or a flag), "!jump", "stars > 1", "stars = 2".</summary>
internal readonly record struct MachineCondition(string Input, char Sign, float Number)
{
    public static MachineCondition[] ParseAll(string text)
        => [.. text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(Parse)];

    private static MachineCondition Parse(string text)
    {
        if (text[0] == '!')
            return new MachineCondition(text[1..].Trim(), '!', 0);
        int sign = text.IndexOfAny(['<', '>', '=']);
        if (sign < 0)
            return new MachineCondition(text, ' ', 0);
        return float.TryParse(text[(sign + 1)..], CultureInfo.InvariantCulture, out float number)
            ? new MachineCondition(text[..sign].Trim(), text[sign], number)
            : throw new FormatException($"'{text}' should compare with a number");
    }
}
