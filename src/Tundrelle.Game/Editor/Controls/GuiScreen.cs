namespace Tundrelle.Game.Editor.Controls;

/// <summary>A component that draws with the <see cref="Gui"/> over the scene while it is enabled.</summary>
public abstract class GuiScreen : Component
{
    private sealed class Shared
    {
        public readonly List<GuiScreen> Shown = [];
    }

    /// <summary>The host makes no GUI until this holds, so players never load it.</summary>
    public static bool AnyIn(World world) => world.Shared<Shared>().Shown.Count > 0;

    /// <summary>One pass over all screens; the host calls it between two steps.</summary>
    public static void DrawAll(World world, Gui gui)
    {
        foreach (var screen in world.Shared<Shared>().Shown.ToArray())
            screen.Draw(gui);
    }

    /// <summary>Asked when the window is about to close.</summary>
    public static bool AllMayQuit(World world) => world.Shared<Shared>().Shown.TrueForAll(static screen => screen.MayQuit());

    protected abstract void Draw(Gui gui);

    /// <summary>A screen that refuses sets <see cref="World.WantsToEnd"/> itself once it is ready.</summary>
    protected virtual bool MayQuit() => true;

    protected override void OnEnable() => World.Shared<Shared>().Shown.Add(this);

    protected override void OnDisable() => World.Shared<Shared>().Shown.Remove(this);
}
