using System.Xml.Linq;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tutorials.Scripts;

/// <summary>The steps of one lesson, read from content/lessons/scripts.</summary>
/// <param name="Wait">Seconds between the level's opening and the lesson.</param>
public sealed record LessonScript(string Name, string File, float Wait, IReadOnlyList<LessonStep> Steps)
{
    public const string Folder = "scripts/";
    public const string CardFolder = "Prefabs/GamePlay/Lessons/";

    private const string PatternFolder = "script-patterns/";

    private static readonly (string Attribute, StepTask Task)[] s_tasks =
    [
        ("swap", StepTask.Swap), ("tap", StepTask.Tap), ("power", StepTask.PressPower),
        ("pick", StepTask.PickWithPower), ("use", StepTask.UsePower), ("until", StepTask.FreeMoves),
    ];

    /// <exception cref="LessonException" />
    public static LessonScript Load(GameContent content, string name)
        => content.Files.Parsed(Folder + name, (text, file) => Read(content, name, text, file))
            ?? throw new LessonException(Folder + name, 0, "there is no such script");

    /// <exception cref="LessonException" />
    public static LessonScript Read(GameContent content, string name, string text, string file)
    {
        var root = Attributes.Parse(text, file);
        if (root.Attribute("like")?.Value is { } pattern)
            root = Fill(content.Files.ReadText(PatternFolder + pattern) ?? throw new LessonException(file, 1, $"there is no pattern '{pattern}'"), root, file);
        var lesson = new Attributes(root, file);
        var script = new LessonScript(name, file, lesson.Number("wait") ?? 1,
            [.. root.Elements().Select((step, index) => ReadStep(step, file, isFirst: index == 0)), .. StepsOf(content, lesson.Text("next"))]);
        lesson.RefuseOthers();
        if (script.Steps.Count == 0)
            throw lesson.Fault("the script has no step");
        foreach (var step in script.Steps)
        {
            if (new[] { step.Then, step.Skip }.FirstOrDefault(target => target is not null && script.IndexOf(target) < 0) is { } unknown)
                throw new LessonException(file, step.Line, $"no step is called '{unknown}'");
        }
        return script;
    }

    /// <summary>The index of the step with that name; the number of steps for "end", and -1 for an unknown name.</summary>
    public int IndexOf(string target) => target == LessonStep.End ? Steps.Count : Steps.ToList().FindIndex(step => step.Name == target);

    public int IndexAfter(int index) => Steps[index].Then is { } target ? IndexOf(target) : index + 1;

    /// <summary>The steps of a script that follows another; it waits as long as it would at a level's start.</summary>
    private static IEnumerable<LessonStep> StepsOf(GameContent content, string? name)
    {
        if (name is null)
            return [];
        var next = Load(content, name);
        return next.Steps.Skip(1).Prepend(next.Steps[0] with { Wait = next.Wait });
    }

    private static XElement Fill(string pattern, XElement values, string file)
        => Attributes.Parse(values.Attributes().Aggregate(pattern, static (text, value) => text.Replace($"{{{value.Name}}}", value.Value)), file);

    private static CellLining[] ReadLinings(Attributes given)
    {
        var (cells, behind, front) = (given.Cells("cells"), given.Text("behind") ?? "", given.Text("front") ?? "");
        given.RefuseOthers();
        return Array.ConvertAll(cells, cell => new CellLining(cell, behind, front));
    }

    /// <summary>What a step asks the player to do, and on which cells; no cells for "any".</summary>
    private static (StepTask Task, CellPosition[] Cells) ReadTask(XElement element, Attributes given)
    {
        var tasks = Array.FindAll(s_tasks, task => given.Text(task.Attribute) is not null);
        if (element.Name != "step" || tasks.Length > 1 || tasks.Length == 0 && given.Text("ok") is null)
            throw given.Fault($"expected a step with 'ok' or with one of {string.Join(", ", s_tasks.Select(static task => task.Attribute))}");
        if (tasks is not [var (attribute, task)])
            return (StepTask.None, []);
        if (given.Text(attribute) == "any" && task != StepTask.Tap)
            return (task == StepTask.Swap ? StepTask.AnySwap : task, []);
        int count = task switch { StepTask.Swap => 2, StepTask.Tap or StepTask.PickWithPower or StepTask.UsePower => 1, _ => 0 };
        var cells = count == 0 ? [] : given.Cells(attribute);
        return cells.Length == count ? (task, cells) : throw given.Fault($"'{attribute}' takes {count} cells");
    }

    private static LessonStep ReadStep(XElement element, string file, bool isFirst)
    {
        var given = new Attributes(element, file);
        var (task, cells) = ReadTask(element, given);
        string? card = given.Text("card");
        var step = new LessonStep
        {
            Line = given.Line,
            Name = given.Text("name") ?? "",
            Task = task,
            Cells = cells,
            Match = given.Cells("match"),
            Taps = (int)(given.Number("times") ?? 1),
            Power = (int)(given.Number("power") ?? 0),
            Until = given.Word<LessonCue>("until"),
            After = given.Word<LessonCue>("after"),
            During = given.Word<LessonCue>("during"),
            Wait = given.Number("wait") ?? (isFirst ? 0 : 1),
            OpensAfter = given.Number("opensAfter") ?? 0,
            Lit = given.Cells("lit"),
            LitCodes = given.Integers("litCodes"),
            Marks = given.Words("marks"),
            Pulse = given.Cells("pulse"),
            Linings = [.. element.Elements("lining").SelectMany(lining => ReadLinings(new Attributes(lining, file)))],
            Hand = given.Number("hand"),
            Press = given.Number("press") ?? 0.2f,
            Text = given.Text("text"),
            Card = card is null ? null : CardFolder + card,
            At = given.Point("at") ?? (card is null ? new(-100, 342) : Vector2.Zero),
            WideAt = given.Point("wide-at") ?? (card is null ? new(-360, -5) : Vector2.Zero),
            HudShown = given.Words("hud"),
            HudPulsed = given.Words("hudPulse"),
            Ok = given.Number("ok"),
            Stays = given.Number("stays") ?? (given.Text("ok") is null ? 0 : 0.5f),
            Skip = given.Text("skip"),
            KeepsLateSkip = given.Flag("keepsLateSkip") ?? false,
            Then = given.Text("then"),
            LeavesHand = given.Cells("leavesHand") is [var cell] ? cell : null,
            Forced = element.Element("force") is { } force ? new Attributes(force, file).Into(new Forced()) : Forced.Nothing,
        };
        given.RefuseOthers();
        return step is { Ok: not null, Text: null, Card: null } ? throw given.Fault("an OK button needs a text or a card") : step;
    }
}
