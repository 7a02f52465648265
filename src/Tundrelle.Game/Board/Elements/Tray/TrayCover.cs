namespace Tundrelle.Game.Board.Elements.Tray;

/// <summary>An ice tray. It fills its cell, and no damage harms it.</summary>
public sealed class TrayCover : Cover
{
    public const int Capacity = Compartments * Quarter;
    public const int Compartments = 4;

    /// <summary>The units of water in one compartment.</summary>
    public const int Quarter = 3;

    /// <summary>The units of water that it still takes.</summary>
    public int Needed { get; internal set; } = Capacity;

    /// <summary>The compartments that show water. The first unit fills one, and the tray freezes with the last.</summary>
    public int Filled { get; private set; }

    public override long State => Needed;

    public override void Peel(in Hit hit) { }

    internal void FillNext()
    {
        Filled++;
        View?.Find($"body/fillWater-{Filled}")!.Active = true;
        Animate("splash");
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/tray");
}
