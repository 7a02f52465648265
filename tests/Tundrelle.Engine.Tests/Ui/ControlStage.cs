using System.Globalization;
using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Tests.Templates;

namespace Tundrelle.Engine.Tests.Ui;

/// <summary>One window on a canvas whose units are pixels, and the player's hands. Points count from the window's centre.</summary>
public sealed class ControlStage : IDisposable
{
    private static readonly Vector2 s_size = new(640, 1136);
    private readonly TemplateFixture _templates = new();

    public ControlStage(string content)
    {
        _templates.Write("Stage", $"""
            <box>
              <Canvas />
              <box name="window" anchor="fill"><CallLog />{content}</box>
              <image name="cover" anchor="fill" active="false" />
            </box>
            """);
        World.View.WindowSize = s_size;
        Assert.Empty(_templates.Library.Find("Stage")!.Faults);
        Root = World.Spawn("Stage");
        World.Run(0.1);
    }

    public World World => _templates.World;

    public SceneObject Root { get; }

    public List<string> Calls => Get<CallLog>("window").Calls;

    public T Get<T>(string name) where T : class => Root.FindBelow(name)!.Get<T>()!;

    public void Cover() => Root.Find("cover")!.Active = true;

    public void Point(PointerPhase phase, float x, float y)
    {
        World.Input.Report(new PointerEvent(phase, s_size / 2 + new Vector2(x, y)));
        World.Step();
    }

    public void Click(float x, float y)
    {
        Point(PointerPhase.Down, x, y);
        Point(PointerPhase.Up, x, y);
    }

    /// <summary>Drags from the centre in ten steps, and holds still for a while before letting go.</summary>
    public void Drag(float x, float y, double holdSeconds = 1)
    {
        Point(PointerPhase.Down, 0, 0);
        for (int i = 1; i <= 10; i++)
            Point(PointerPhase.Move, x * i / 10, y * i / 10);
        World.Run(holdSeconds);
        Point(PointerPhase.Up, x, y);
    }

    /// <summary>Types text and presses the keys in braces, all within one step: "ab{Left}c".</summary>
    public void Type(string strokes)
    {
        foreach (var (index, part) in strokes.Split('{', '}').Index())
        {
            if (index % 2 == 1)
                World.Input.Report(Enum.Parse<Key>(part));
            else if (part.Length > 0)
                World.Input.ReportText(part);
        }
        World.Step();
    }

    public void Dispose() => _templates.Dispose();
}

public sealed class CallLog : Component
{
    public List<string> Calls { get; } = [];

    [Bound]
    private void LogClick() => Calls.Add("click");

    [Bound]
    private void LogText(string text) => Calls.Add(text);

    [Bound]
    private void LogState(bool isOn) => Calls.Add(isOn ? "on" : "off");

    [Bound]
    private void LogValue(float value) => Calls.Add(value.ToString(CultureInfo.InvariantCulture));

    [Bound]
    private void LogIndex(int index) => Calls.Add($"#{index}");
}
