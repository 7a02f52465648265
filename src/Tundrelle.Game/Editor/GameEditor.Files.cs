using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Shell;
using Tundrelle.Game.Screens.Menu;

namespace Tundrelle.Game.Editor;

// Loading, saving and playing, and the questions that keep them from losing work.
public sealed partial class GameEditor
{
    private LevelName? _opened;
    private bool _isLocalFile;

    /// <summary>The text of the name field.</summary>
    public string Name { get; internal set; } = "";

    /// <summary>Where the level came from, or that it was saved.</summary>
    public string Status { get; private set; } = "";

    /// <summary>Something would be lost if the level were closed now.</summary>
    public bool IsChanged => Draft.IsChanged || Windows.Any(static window => window.AwaitsDefaults);

    /// <summary>The dialog that waits for an answer.</summary>
    public Question? Question { get; internal set; }

    /// <summary>Opens the level that the name field names, or the one this many numbers away from it.</summary>
    public void Load(int levels = 0)
    {
        if (CheckedName() is { } typed && (levels == 0 ? typed : typed.Step(levels)) is { } name)
            AfterSaving(_opened ?? typed, () => LoadLevel(name));
    }

    /// <summary>Saves under the name in the name field; asks first if that replaces another level, or if levels are loaded from elsewhere.</summary>
    public void Save()
    {
        if (CheckedName() is not { } name)
            return;
        if (!Folder.localPath)
            AskForContinue(name, $"Levels are loaded from {Folder.Name}, but saved on this device.");
        else if (ReplacesAnother(name))
            AskForContinue(name, OriginOf(name));
        else
            SaveThisLevel(name);
    }

    /// <summary>Leaves for the game, which plays the local file.</summary>
    public void Play()
    {
        if (CheckedName() is not { } name)
            return;
        if (IsOpenFile(name))
            AfterSaving(name, Leave);
        else
            AskForContinue(name, "The game plays the file on this device.", Leave);

        void Leave()
        {
            (LevelName.Chosen, MainScene.isGameLoaded, IsPlayWanted) = (name, false, true);
            World.LoadScene("LoadingScene");
        }
    }

    /// <summary>Replaces the level with a whole new one, or leaves all as it is and says why.</summary>
    public void LoadLevel(LevelName name)
    {
        var waiting = Question = new("Loading", [$"{name.FileName} from {Folder.Name} ..."], new Answer("Cancel"));
        Folder.Load(name, result =>
        {
            if (IsDestroyed || !ReferenceEquals(Question, waiting))
                return;
            Question = null;
            if (result.Draft is null)
            {
                Tell("The level was not loaded", [result.Error!]);
            }
            else
            {
                (Draft, Status, _isLocalFile, _opened, LevelName.Chosen) = (result.Draft, result.Origin, result.IsLocalFile, name, name);
                DropChoice();
            }
            // After a failure the field must not name the damaged file, or Save would replace it with another level.
            Name = _opened?.Text ?? "";
        });
    }

    /// <param name="then">Runs once the level is on the disk and any warning has been read.</param>
    internal void SaveThisLevel(LevelName name, Action? then = null)
    {
        var (completed, problems, text) = Review;
        if (text is null || !LocalLevels.Write(name, text))
        {
            Tell("The level was not saved", text is null ? TextsOf(Severity.Error) : [$"{name.FileName} could not be written to the data folder."]);
            return;
        }
        Draft.Set(_ => completed);
        Draft.MarkSaved();
        (Status, _isLocalFile, _opened, Name, LevelName.Chosen) = ("saved on this device", true, name, name.Text, name);
        string[] leftOut = TextsOf(Severity.Probability);
        string[] skipped = [.. LocalLevels.CopyStars(name, completed.Limits.Stars).Select(static fault => $"Stars not copied: {fault}")];
        if (leftOut.Length > 0)
            Tell("Probablity Not Set Properly!", [$"{name.FileName} was saved without these lists:", .. leftOut, .. skipped], then);
        else if (skipped.Length > 0)
            Tell("A variant was skipped", [$"{name.FileName} was saved.", .. skipped], then);
        else
            then?.Invoke();

        string[] TextsOf(Severity severity)
            => [.. problems.Where(problem => problem.Severity == severity).Select(static problem => problem.Window is null ? problem.Text : $"{problem.Window}: {problem.Text}")];
    }

    /// <summary>The name in the field; null, with a message, when it is not valid.</summary>
    internal LevelName? CheckedName()
    {
        var name = LevelName.Parse(Name);
        if (name is null)
            Tell("The level needs a name", [Name.Length == 0 ? "Type a name into the field \"Level:\"." : LevelName.Rule]);
        return name;
    }

    protected override bool MayQuit()
    {
        if (IsChanged)
            AfterSaving(_opened ?? LevelName.Parse(Name), () => World.WantsToEnd = true);
        return !IsChanged;
    }

    internal void Give(Answer answer)
    {
        Question = null;
        answer.Then?.Invoke();
    }

    /// <summary>The level was read from that file on this device, or last saved to it.</summary>
    private bool IsOpenFile(LevelName name) => _isLocalFile && name == _opened;

    /// <summary>There is such a file on this device, and it is not the one that is open.</summary>
    private bool ReplacesAnother(LevelName name) => !IsOpenFile(name) && LocalLevels.fileExists(name);

    /// <summary>Goes on at once if nothing would be lost, else asks.</summary>
    private void AfterSaving(LevelName? name, Action then)
    {
        if (!IsChanged)
        {
            then();
            return;
        }
        string[] lines = name is null ? ["This level has no name yet."]
            : ReplacesAnother(name) ? [OriginOf(name), EffectOf(name)]
            : [$"Save the changes to {name.FileName} on this device?"];
        Question = new("Unsaved changes", lines,
            new Answer("Save", SaveFirst, ButtonLook.Primary), new Answer("Discard", then, ButtonLook.Danger), new Answer("Cancel"));

        void SaveFirst()
        {
            if ((name ?? CheckedName()) is { } known)
                SaveThisLevel(known, then);
        }
    }

    private void AskForContinue(LevelName name, string reason, Action? then = null) => Question = new("Save To Local", [reason, EffectOf(name)],
        new Answer("Save", () => SaveThisLevel(name, then), ButtonLook.Primary), new Answer("Cancel"));

    private static string OriginOf(LevelName name) => $"This level was not opened from {name.FileName} on this device.";

    private static string EffectOf(LevelName name)
        => LocalLevels.fileExists(name) ? $"Replace {name.FileName} by this level?" : $"Save this level as {name.FileName}?";

    private void Tell(string title, string[] lines, Action? then = null) => Question = new(title, lines, new Answer("Ok", then, ButtonLook.Primary));
}
