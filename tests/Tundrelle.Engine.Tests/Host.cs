namespace Tundrelle.Engine.Tests;

/// <summary>A component that notes what happens to it.</summary>
public sealed class Host : Component, IEveryTick
{
    public List<string> Notes { get; } = [];

    protected override void OnCreate() => Notes.Add("create");

    protected override void OnEnable() => Notes.Add("enable");

    protected override void OnFirstFrame() => Notes.Add("first");

    protected override void OnDisable() => Notes.Add("disable");

    protected override void OnDestroy() => Notes.Add("destroy");

    public void Tick()
    {
        if (Notes[^1] != "tick")
            Notes.Add("tick");
    }
}
