using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;

namespace Tundrelle.Game.Editor.Downloads;

/// <summary>Downloads a range of regular levels with all their variants, or a range of event sets.</summary>
public sealed class LevelManager() : DownloadWindow("Replace Levels")
{
    /// <summary>How many of the replaced levels are listed: the last ones.</summary>
    private const int Listed = 40;
    private const float ProgressHeight = 130;

    private static readonly string[] s_levelFormats = ["_MP", "_M", "_H", "_1", "_SP", "_SPL", "_THM_1", "_THM_2", "_THM_3"];

    private readonly string[] _folders = [.. EditorSettings.TestFolders.Append(LevelName.Events).Distinct()];
    private readonly NumberField _from = new("From", 1);
    private readonly NumberField _to = new("To", 5000);
    private readonly NumberField _partFrom = new("Part from", 1);
    private readonly NumberField _partTo = new("Part to", 1);
    private readonly NumberField _slotFrom = new("Slot from", 1);
    private readonly NumberField _slotTo = new("Slot to", 1);
    private readonly NumberField _eventType = new("Event size", 5);

    private sealed class Shared
    {
        public int CurrentPathIndex;
    }

    /// <summary>The chosen folder; it outlives the window.</summary>
    private int ChosenFolder { get => World.Shared<Shared>().CurrentPathIndex; set => World.Shared<Shared>().CurrentPathIndex = value; }

    private bool IsForEvents => _folders[ChosenFolder] == LevelName.Events;

    private NumberField[][] Rows => IsForEvents ? [[_partFrom, _partTo], [_slotFrom, _slotTo], [_eventType]] : [[_from, _to]];

    protected override void OnCreate() => GameEditor.enableSortFlow = true;

    protected override void DrawControls(Gui gui)
    {
        gui.Scope("Folder", () => gui.Row(() =>
        {
            foreach (var (index, folder) in _folders.Index())
            {
                if (gui.Choice(folder, index == ChosenFolder))
                    ChosenFolder = index;
            }
        }));
        foreach (var row in Rows)
            gui.Row(() => Array.ForEach(row, number => number.Draw(gui)));
        if (gui.Toggle("Short path: from the menu straight into the level and back", GameEditor.enableSortFlow))
            GameEditor.enableSortFlow = !GameEditor.enableSortFlow;
        gui.Row(() => DrawButtons(gui));
        // A fixed height keeps the buttons in their place while the list grows.
        gui.Scroll("Progress", ProgressHeight, () => DrawProgress(gui));
    }

    private void DrawProgress(Gui gui)
    {
        gui.Text(Downloads.Status, Downloads.Status.StartsWith("ERROR", StringComparison.Ordinal) ? Tone.Error : Tone.Good);
        gui.Text($"Replaced : {(Downloads.Replaced.Count > Listed ? "... " : "")}{string.Join(", ", Downloads.Replaced.TakeLast(Listed))}");
    }

    private void DrawButtons(Gui gui)
    {
        if (gui.Button("Replace", ButtonLook.Primary, CanStart) && Rows.SelectMany(static row => row).All(static number => number.Read()))
        {
            var files = IsForEvents ? EventFiles() : LevelDownload.Of(_from.Value, _to.Value, s_levelFormats);
            Downloads.Start(Uri.EscapeDataString(_folders[ChosenFolder]), files);
        }
        if (gui.Button("Cancel", ButtonLook.Danger, Downloads.IsRunning))
            Downloads.Stop();
        if (gui.Button("Close"))
            Close();
    }

    private IEnumerable<LevelDownload> EventFiles()
        => from number in LevelDownload.Range(1, _eventType.Value)
           from part in LevelDownload.Range(_partFrom.Value, _partTo.Value)
           from slot in LevelDownload.Range(_slotFrom.Value, _slotTo.Value)
           from version in (string[])["", "-upper"]
           let suffix = $"_{_eventType.Value}-p{part}-s{slot}{version}"
           select new LevelDownload(number, suffix, $"{number}{suffix}", HasByteOrderMark: true);

    private sealed class NumberField(string label, int initial)
    {
        private string _text = $"{initial}";

        public int Value { get; private set; } = initial;

        /// <summary>A blank field keeps the previous number.</summary>
        private int? Typed => string.IsNullOrWhiteSpace(_text) ? Value : int.TryParse(_text, out int number) ? number : null;

        public void Draw(Gui gui) => _text = gui.TextField(label, _text, new(MaxLength: 9, Width: 80) { Fault = Typed is null ? "A whole number is needed." : null }) ?? _text;

        /// <returns>False when the text is not a number.</returns>
        public bool Read()
        {
            Value = Typed ?? Value;
            return Typed is not null;
        }
    }
}
