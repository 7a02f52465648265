using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements;

/// <summary>
/// Something that belongs to a cell and takes the damage meant for it. A cell has a stack of them, each with the code that
/// the cell gets back when it is gone. <see cref="GamePlay.Lay"/> puts one on.
/// </summary>
public abstract class Cover
{
    public GamePlay Board { get; private set; } = null!;

    public BlockManager Cell { get; private set; } = null!;

    /// <summary>The cell's code once this cover is gone.</summary>
    public CellCode Beneath { get; set; }

    /// <summary>The next cover down the stack.</summary>
    public Cover? Under { get; private set; }

    /// <summary>The picture in front of the candy: null for what the cell's code shows, empty for none.</summary>
    [NamesContent(ContentKind.Picture)]
    public virtual string? Picture => "";

    /// <summary>The picture behind the candy: null for the cell's jelly, empty for none.</summary>
    [NamesContent(ContentKind.Picture)]
    public virtual string? Lining => null;

    /// <summary>The edge of its <see cref="Lining"/> over the candy's foot: null if it has none of its own.</summary>
    [NamesContent(ContentKind.Picture)]
    public virtual string? Front => null;

    /// <summary>Its picture hides the whole cell, so the edge of the jelly under it is drawn in front.</summary>
    public virtual bool FillsCell => false;

    /// <summary>What <see cref="MakeView"/> made; it leaves with the cover. Null in a headless world.</summary>
    public SceneObject? View { get => field.Live(); private set; }

    /// <summary>What, besides the cell's code, decides how it behaves; part of the state hash.</summary>
    public virtual long State => 0;

    /// <summary>A square blast hits the cell but does not get past it.</summary>
    public virtual bool StopsSquares => false;

    protected World World => Board.World;

    /// <summary>Takes the damage of its cell, while it lies on top. To leave, it calls <see cref="GamePlay.SetBlockType"/>.</summary>
    public abstract void Peel(in Hit hit);

    /// <summary>The jelly layers in and under it that count for the goal, while it gives the cell that code.</summary>
    public virtual int JellyLayers(CellCode code) => Under?.JellyLayers(Beneath) ?? Beneath.JellyLayers;

    /// <summary>The walnut layers in and under it that count for the goal, while it gives the cell that code.</summary>
    public virtual int StoneLayers(CellCode code) => Under?.StoneLayers(Beneath) ?? Beneath.StoneLayers;

    /// <summary>Sets a trigger of the view's state machine.</summary>
    public void Animate(string trigger) => View?.Animate(trigger);

    internal void Attach(GamePlay board, BlockManager cell, CellCode beneath)
    {
        (Board, Cell, Beneath, Under) = (board, cell, beneath, cell.Cover);
        cell.Cover = this;
        if (!World.IsHeadless)
            View = MakeView();
    }

    /// <summary>It has left its cell, peeled or not.</summary>
    protected internal virtual void OnRemoved() { }

    /// <summary>For a cover that is more than one picture: see <see cref="Spawn"/>.</summary>
    protected virtual SceneObject? MakeView() => null;

    /// <summary>Makes a template under the cell's object.</summary>
    protected SceneObject Spawn([NamesContent(ContentKind.Template)] string template) => World.Spawn(template, Cell._Block);

    /// <summary>Shows a pooled effect in front of the cell.</summary>
    protected void ShowEffect([NamesContent(ContentKind.Template, "ParticleSpawn/")] string name) => Board.SpawnEffect(name, Cell.Front);
}
