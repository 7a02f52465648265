using System.Numerics;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Engine.Animation;

/// <summary>What a clip can change.</summary>
internal enum ClipProperty
{
    Place,
    Turn,
    Scale,
    Color,
    Alpha,
    Order,
    Active,
    Picture,
}

/// <summary>A keyframe: a time, a value, and the easing that leads to it.</summary>
internal readonly record struct ClipKey(float Time, Vector4 Value, string Text, Ease Ease);

/// <summary>The keys of one property of one part.</summary>
/// <param name="Part">The path of an object below the one that plays, or the name of a character's part; "" is the whole.</param>
internal sealed record ClipTrack(string Part, ClipProperty Property, ClipKey[] Keys)
{
    /// <summary>The value jumps at each key and is not interpolated.</summary>
    public bool IsStepped => Property >= ClipProperty.Order;

    /// <summary>The part's index in the clip's character, or -1.</summary>
    public int PartIndex { get; set; } = -1;

    /// <summary>The seconds of its own round, which repeats while the clip lasts; 0 if its keys play once.</summary>
    public float Every { get; init; }

    /// <summary>The share of its round by which it is ahead.</summary>
    public float Phase { get; init; }

    /// <summary>The last key at or before a time of the clip; the first key also covers the time before it.</summary>
    public int KeyAt(float time) => KeyBefore(InRound(time));

    public Vector4 At(float time)
    {
        time = InRound(time);
        int key = KeyBefore(time);
        ref readonly var from = ref Keys[key];
        if (IsStepped || key + 1 == Keys.Length || time <= from.Time)
            return from.Value;
        ref readonly var to = ref Keys[key + 1];
        return Vector4.Lerp(from.Value, to.Value, Easing.At(to.Ease, (time - from.Time) / (to.Time - from.Time)));
    }

    /// <summary>The track played backwards.</summary>
    public ClipTrack Reversed(float seconds)
    {
        if (Every > 0)
            seconds = Every;
        var keys = new ClipKey[Keys.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            var key = Keys[^(i + 1)];
            // Each easing moves to the neighbouring key and is mirrored.
            var way = i == 0 ? Ease.Linear : Easing.Reversed(Keys[^i].Ease);
            keys[i] = key with { Time = seconds - key.Time, Ease = way };
        }
        return this with { Keys = IsStepped ? Shifted(keys) : keys, Phase = -Phase };
    }

    private float InRound(float time)
    {
        if (Every <= 0)
            return time;
        float rounds = time / Every + Phase;
        return (rounds - MathF.Floor(rounds)) * Every;
    }

    private int KeyBefore(float time)
    {
        int key = 0;
        while (key + 1 < Keys.Length && Keys[key + 1].Time <= time)
            key++;
        return key;
    }

    /// <summary>Stepped values shift by one key, so that each covers the same interval when played backwards.</summary>
    private static ClipKey[] Shifted(ClipKey[] keys)
    {
        for (int i = keys.Length - 1; i > 0; i--)
            keys[i] = keys[i] with { Time = keys[i - 1].Time };
        keys[0] = keys[0] with { Time = 0 };
        return keys;
    }
}
