namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Plays what a recipe describes. Each variant is a slightly different performance.</summary>
internal static class Performer
{
    private const int DefaultNote = 72;
    private const float VariantHalfTones = 0.15f;
    private const float VariantStretch = 0.06f;
    private const float VariantDecibels = 2.5f;
    private const float HandSeconds = 0.012f;
    private const float HandDecibels = 1;

    /// <summary>The longest that the last notes and the room ring on after a piece of music.</summary>
    private const float TailSeconds = 8;

    /// <summary>A track takes up to 100 MB until it is mixed.</summary>
    private const int TracksAtOnce = 4;

    public static Mix Play(Recipe recipe, int variant)
    {
        var mix = recipe.Score is { } score ? PlayScore(score, recipe.Name) : PlayEffect(recipe, variant);
        if (recipe.Echo is { } echo)
            Space.AddEcho(mix, echo);
        if (recipe.Room is { } room)
            Space.AddRoom(mix, room);
        if (recipe.Loops)
            mix.Fold((int)MathF.Round(recipe.LoopSeconds * Mix.Rate / OpusPacker.ShortestPacket) * OpusPacker.ShortestPacket);
        return mix;
    }

    private static Mix PlayEffect(Recipe recipe, int variant)
    {
        var mix = new Mix();
        var dice = new Dice($"{recipe.Name} {variant}");
        var strike = new Strike(DefaultNote, 0, 0);
        if (variant > 0)
        {
            strike = strike with
            {
                Times = MathF.Pow(2, dice.Spread(VariantHalfTones) / 12),
                Stretch = 1 + dice.Spread(VariantStretch),
                Balance = VariantDecibels,
            };
        }
        foreach (var part in recipe.Takes[variant % recipe.Takes.Count])
            PlayPart(part, strike, recipe.Climb, dice, mix);
        return mix;
    }

    private static Mix PlayScore(Score score, string name)
    {
        var mix = new Mix(score.Seconds + TailSeconds);
        var playing = new Queue<Task<Mix>>();
        foreach (var (i, track) in score.Tracks.Index())
        {
            if (playing.Count == TracksAtOnce)
                mix.Add(playing.Dequeue().Result);
            playing.Enqueue(Task.Run(() => PlayTrack(score, track, new Dice($"{name} {i}"))));
        }
        while (playing.TryDequeue(out var last))
            mix.Add(last.Result);
        return mix;
    }

    private static Mix PlayTrack(Score score, Track track, Dice dice)
    {
        var mix = new Mix(score.Seconds + TailSeconds);
        foreach (var note in track.Notes)
            PlayNote(score, track.Player, note, dice, mix);
        return mix;
    }

    private static void PlayNote(Score score, Part player, ScoreNote note, Dice dice, Mix mix)
    {
        float start = score.SecondsAt(note.Beat);
        var strike = new Strike(DefaultNote, start, score.SecondsAt(note.Beat + note.Beats) - start)
        {
            Gain = Decibels.ToGain(note.Decibels + dice.Spread(HandDecibels)),
        };
        // Staggers the notes of a chord slightly.
        foreach (int pitch in note.Chord)
            PlayPart(player, strike with { Note = pitch, Start = start + HandSeconds * dice.Next() }, 0, dice, mix);
    }

    /// <summary>Plays the notes that the part names, or else the note it is given.</summary>
    private static void PlayPart(Part part, Strike strike, int climb, Dice dice, Mix mix)
    {
        strike = strike with
        {
            Start = strike.Start + part.At * strike.Stretch,
            Gain = strike.Gain * Decibels.ToGain(part.Decibels),
            Pan = part.Pan ?? strike.Pan,
            Times = strike.Times * part.Times,
            Stretch = strike.Stretch * part.Stretch,
            Moves = part.Move is { } move ? [.. strike.Moves, move] : strike.Moves,
        };
        if (part.Notes.Count == 0)
            Repeat(part, strike, dice, mix);
        for (int i = 0; i < part.Notes.Count; i++)
        {
            float start = strike.Start + i * part.Each * strike.Stretch;
            foreach (int note in part.Notes[i])
                Repeat(part, strike with { Note = Pitch.Climb(note, climb), Start = start, Seconds = part.Each }, dice, mix);
        }
    }

    /// <summary>Plays the part's repeats; all but the first vary in timing, gain, timbre and place.</summary>
    private static void Repeat(Part part, Strike strike, Dice dice, Mix mix)
    {
        Strike(part, strike, dice, mix);
        float step = part.Over / MathF.Max(1, part.Count - 1);
        for (int i = 1; i < part.Count; i++)
        {
            Strike(part, strike with
            {
                Start = strike.Start + (i + dice.Spread(0.4f)) * step * strike.Stretch,
                Gain = strike.Gain * (1 - 0.6f * dice.Next()),
                Stretch = strike.Stretch * (1 + dice.Spread(0.3f)),
                Color = strike.Color * (1 + dice.Spread(0.25f)),
                Pan = part.Spread > 0 ? new Glide(dice.Spread(part.Spread)) : strike.Pan,
            }, dice, mix);
        }
    }

    private static void Strike(Part part, Strike strike, Dice dice, Mix mix)
    {
        if (part.Tone is { } tone)
            ToneSynth.Play(tone, strike with { Gain = strike.Gain * Balance(strike, dice) }, dice, mix);
        foreach (var line in part.Instrument?.Parts ?? [])
            PlayPart(line, strike, 0, dice, mix);
    }

    private static float Balance(Strike strike, Dice dice) => strike.Balance == 0 ? 1 : Decibels.ToGain(dice.Spread(strike.Balance));
}
