using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Templates;

/// <summary>A component with properties and bound methods of every kind.</summary>
public sealed class Sample : Component
{
    public List<string> Notes { get; } = [];

    public int Count { get; set; }

    public Vector3 Place { get; set; }

    public Tint Shade { get; set; }

    public DayOfWeek Day { get; set; }

    public Button? Close { get => field.Live(); set; }

    public List<SceneObject> Stars { get; set; } = [];

    public float[] Times { get; set; } = [];

    protected override void OnCreate() => Notes.Add($"created with {Count}, {Stars.Count} stars");

    [Bound]
    private void OnPower(int power) => Notes.Add($"power {power}");

    [Bound]
    private void OnObject(SceneObject thing) => Notes.Add(thing.Name);

    [Bound]
    private IEnumerator<Wait> OnLater()
    {
        yield return Wait.NextFrame;
        Notes.Add("later");
    }
}
