using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>
/// The level being edited: one document, and beside it the texts typed into fields and the values of rows that are switched off.
/// The document may be one that cannot be saved yet.
/// </summary>
public sealed class LevelDraft
{
    private readonly Dictionary<string, TypedText> _typed = [];
    private readonly Dictionary<string, object> _kept = [];
    private string _saved;
    private string _present;

    /// <param name="source">The text that the level was read from; null for a new level.</param>
    public LevelDraft(LevelDocument level, string? source = null)
    {
        (Level, Original, Source) = (level, level, source);
        _saved = _present = level.WriteUnchecked();
    }

    /// <summary>A board of 9 x 9 plain cells without objectives.</summary>
    public static LevelDocument Empty => LevelDocument.OfSide(GridEdits.LargestSide) with
    {
        Limits = new() { Stars = [0, 0, 0] },
        Objectives = new() { Set = new HashSet<Objective>() },
        Author = "Def",
    };

    public LevelDocument Level { get; private set; }

    /// <summary>The level as it was loaded.</summary>
    public LevelDocument Original { get; private set; }

    /// <summary>The text that <see cref="Original"/> was read from; null for a new level.</summary>
    public string? Source { get; private set; }

    /// <summary>Rises with every change, including those of typed texts and kept values.</summary>
    public int Revision { get; private set; }

    /// <summary>The level or a typed text differs from what was loaded or saved last.</summary>
    public bool IsChanged => _present != _saved || BadTexts.Any();

    public IEnumerable<TypedText> BadTexts => _typed.Values.Where(static typed => typed.Fault is not null);

    public void Set(Func<LevelDocument, LevelDocument> edit)
    {
        Level = edit(Level);
        _present = Level.WriteUnchecked();
        Revision++;
    }

    /// <summary>Whether a part of the level differs from what was loaded. A save must leave the other parts as they are.</summary>
    public bool IsEdited<T>(Func<LevelDocument, T> part) => !Values.AreEqual(part(Level), part(Original));

    /// <summary>Holds a value that the document has no place for, until the next load or reset. Null forgets it.</summary>
    public void Keep(string key, object? value)
    {
        if (value is null)
            _kept.Remove(key);
        else
            _kept[key] = value;
        Revision++;
    }

    public T Kept<T>(string key, T otherwise) => _kept.GetValueOrDefault(key) is T value ? value : otherwise;

    /// <summary>Forgets the kept values and typed texts whose key begins like this. The key of a text begins with its window's title.</summary>
    public void Forget(string keyStart)
    {
        foreach (string key in _kept.Keys.Where(key => key.StartsWith(keyStart, StringComparison.Ordinal)).ToList())
            Keep(key, null);
        DropTexts((key, _) => key.StartsWith(keyStart, StringComparison.Ordinal));
    }

    /// <summary>Begins anew with a level that owes nothing to the loaded file. It counts as a change.</summary>
    /// <param name="spared">The prefixes of the keys of the kept values that stay.</param>
    public void Reset(LevelDocument level, IEnumerable<string> spared)
    {
        var staying = _kept.Where(entry => spared.Any(start => entry.Key.StartsWith(start, StringComparison.Ordinal))).ToList();
        Forget("");
        staying.ForEach(entry => Keep(entry.Key, entry.Value));
        (Original, Source) = (Empty, null);
        Set(_ => level);
    }

    public void MarkSaved()
    {
        _saved = _present;
        DropTexts(static (_, _) => true);
    }

    /// <summary>What was typed into a field whose value in the level reads <paramref name="value"/>.</summary>
    public TypedText? TypedIn(string key, string value)
    {
        if (_typed.GetValueOrDefault(key) is not { } typed || typed.Basis == value)
            return _typed.GetValueOrDefault(key);
        DropTexts((other, _) => other == key);
        return null;
    }

    public void Type(string key, TypedText typed)
    {
        _typed[key] = typed;
        Revision++;
    }

    public void DropTexts(Func<string, TypedText, bool> isDropped)
    {
        foreach (var (key, _) in _typed.Where(entry => isDropped(entry.Key, entry.Value)).ToList())
        {
            _typed.Remove(key);
            Revision++;
        }
    }
}
