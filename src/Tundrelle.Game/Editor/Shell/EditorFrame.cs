using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;

namespace Tundrelle.Game.Editor.Shell;

/// <summary>One pass over what surrounds every window: the file bar at the top, the tabs, and the problems below the grid.</summary>
internal sealed class EditorFrame(GameEditor editor, Gui gui)
{
    private const float BarHeight = 52;
    private const float WindowWidth = 660;
    private const float ProblemsHeight = 130;

    public GuiArea GridArea => new(0, BarHeight, gui.Size.X - WindowWidth, gui.Size.Y - BarHeight - ProblemsHeight);

    public void DrawPanels()
    {
        gui.Panel("File", new(0, 0, gui.Size.X, BarHeight), () => gui.Row(DrawFileBar));
        gui.Panel("Window", new(GridArea.Width, BarHeight, WindowWidth, gui.Size.Y - BarHeight), DrawWindow);
        gui.Panel("Problems", new(0, gui.Size.Y - ProblemsHeight, GridArea.Width, ProblemsHeight), DrawProblems);
    }

    public void DrawQuestion(Question question) => gui.Dialog(question.Title, () =>
    {
        foreach (string line in question.Lines)
            gui.Text(line);
        gui.Row(() =>
        {
            foreach (var answer in question.Answers.Where(answer => gui.Button(answer.Label, answer.Look)))
                editor.Give(answer);
        });
    });

    private void DrawFileBar()
    {
        var name = LevelName.Parse(editor.Name);
        gui.Picture(Icon.Of("ui/app_icon"));
        if (gui.TextField("Level:", editor.Name, new(MaxLength: 99, Width: 150) { Fault = name is null ? LevelName.Rule : null }) is { } typed)
            editor.Name = typed;
        if (gui.Button("Pre", isEnabled: name?.Number > 1))
            editor.Load(-1);
        if (gui.Button("Next", isEnabled: name?.Number is not null))
            editor.Load(1);
        if (gui.Button("Load"))
            editor.Load();
        if (gui.Button("Save", editor.IsChanged ? ButtonLook.Primary : ButtonLook.Plain))
            editor.Save();
        if (gui.Button("Play", icon: Icon.Of("ui/icon_play")))
            editor.Play();
        gui.Text(editor.IsChanged ? "Unsaved changes" : editor.Status, editor.IsChanged ? Tone.Warning : Tone.Good);
        gui.Text($"Loads from: {GameEditor.Folder.Name}", Tone.Faint);
    }

    private void DrawWindow()
    {
        gui.Scope("Tabs", () => gui.Row(DrawTabs));
        var window = editor.Window;
        if (editor.Trail is [.., var opener, _])
        {
            gui.Row(() =>
            {
                if (gui.Button("Back"))
                    editor.Show(opener.Title);
                gui.Text(string.Join("  /  ", editor.Trail.Select(static step => step.Title)));
            });
        }
        if (window.Hint.Length > 0)
            gui.Text(window.Hint, Tone.Faint);
        if (window.Title != Titles.Main && !window.IsMenu && editor.OpenedFrom(window.Title).Any())
            gui.Scope("Open", () => gui.Row(() => DrawLinks(window)));
        window.DrawPass(gui);
    }

    private void DrawTabs()
    {
        foreach (string title in editor.OpenedFrom(Titles.Main).Select(static window => window.Title).Prepend(Titles.Main))
        {
            if (gui.Button(title, editor.Trail[0].Title == title ? ButtonLook.ChosenTab : ButtonLook.Tab))
                editor.Show(title);
        }
    }

    private void DrawLinks(EditorWindow window)
    {
        foreach (var next in editor.OpenedFrom(window.Title).Where(next => gui.Button(next.Title, icon: next.Icon)))
            editor.Show(next.Title);
    }

    private void DrawProblems()
    {
        var problems = editor.Review.Problems;
        gui.Row(() =>
        {
            gui.Text(problems.Count == 0 ? "No problems" : $"Problems: {problems.Count}", problems.Count == 0 ? Tone.Good : ToneOf(problems[0]));
            if (editor.Pointed is { } at && editor.Draft.Level.Grid is var grid && grid.Contains(at) && grid[at.Row, at.Column] is var (code, candy))
                gui.Text($"Row {at.Row}, column {at.Column}:  {CellNames.Of(code)} ({code}),  {CandyNames.Of(candy)} ({candy})", Tone.Faint);
        });
        gui.Scroll("List", 0, () =>
        {
            foreach (var (index, problem) in problems.Index())
                gui.Scope($"Problem {index + 1}", () => gui.Row(() => DrawProblem(problem)));
        });
    }

    private void DrawProblem(Problem problem)
    {
        if (problem.Window is { } title && gui.Button($"Go to {title}"))
            editor.Show(title);
        if (problem.Remove is { } remove && gui.Button("Remove", ButtonLook.Danger))
            editor.Draft.Set(remove);
        gui.Text(problem.Text, ToneOf(problem));
    }

    private static Tone ToneOf(Problem problem) => problem.Severity == Severity.Error ? Tone.Error : Tone.Warning;
}
