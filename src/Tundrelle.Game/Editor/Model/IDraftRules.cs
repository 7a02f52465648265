using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>
/// What one window adds to checking and saving. All of it runs after every edit, whether the window is open or not, and must not
/// change the draft.
/// </summary>
public interface IDraftRules
{
    /// <summary>The label of the button that opens the window; unique among the windows.</summary>
    string Title { get; }

    /// <summary>The prefixes of the file's elements that the window edits, so that a fault in one leads to the window.</summary>
    IEnumerable<string> Elements { get; }

    IEnumerable<Problem> Problems(LevelDocument level);

    /// <summary>Fills in what was left empty. A save stores the result back into the draft.</summary>
    LevelDocument ApplyDefaults(LevelDocument level);

    /// <summary>Takes out what the file must not hold. The draft keeps it.</summary>
    LevelDocument LeaveOut(LevelDocument level);
}
