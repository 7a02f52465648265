using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Elements;

/// <summary>
/// What makes a candy a board object: its typed state, its answer to hits, and its view. It falls and is swapped with its
/// candy. <see cref="GamePlay.Dress"/> puts it on.
/// </summary>
public abstract class Piece
{
    public GamePlay Board { get; private set; } = null!;

    public Candy Candy { get; private set; } = null!;

    /// <summary>Rises in the order in which the board's pieces were made.</summary>
    public int Serial { get; private set; }

    /// <summary>Null once it has left the board.</summary>
    public BlockManager? Cell => Candy.Piece == this ? Board.GetBlockFromCandy(Candy) : null;

    /// <summary>What <see cref="MakeView"/> made. Null in a headless world, so no rule may depend on it.</summary>
    public SceneObject? View { get => field.Live(); private set; }

    /// <summary>The picture of the candy's own sprite: null for the usual one of its kind, empty for none.</summary>
    [NamesContent(ContentKind.Picture)]
    public virtual string? Picture => null;

    /// <summary>All that decides how it goes on, as one number; part of the state hash.</summary>
    public virtual long State => 0;

    /// <summary>How many candies of its colour it counts as when it goes, if its kind is not plain; null for none at all.</summary>
    public virtual int? Units => null;

    /// <summary>On a plain candy: may it fly to a goal when it is removed?</summary>
    public virtual bool Flies => true;

    /// <summary>Where its effects are spawned: just in front of it.</summary>
    public Vector3 Front => Candy.Front;

    protected World World => Board.World;

    /// <summary>Damage reaches its cell, covered or not, or one beside it. Comes before any piece is hit.</summary>
    public virtual void Touch(BlockManager cell, in Hit hit) { }

    /// <summary>Does damage to its uncovered cell, or to one beside it, hit it?</summary>
    public virtual bool IsHitBy(in Hit hit) => false;

    /// <summary>Takes a hit that <see cref="IsHitBy"/> accepted; at most one in a cascade step. The routine runs as pending work.</summary>
    public virtual IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => null;

    /// <summary>A destruction pass is about to remove these cells, its own among them. It waits for the first such routine and runs no other.</summary>
    public virtual IEnumerator<Wait>? BeforeRemoval(List<BlockManager> queue) => null;

    /// <summary>A match, an effect or a power removes it; it stays unless it leaves by itself. The removal waits for the routine.</summary>
    public virtual IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => null;

    /// <summary>The player taps it while no power is armed.</summary>
    public virtual void OnTap() { }

    /// <summary>Its candy is about to become a special. True when the piece stays on it, and keeps the candy's look.</summary>
    public virtual bool OnSpecial(CandyKind special) => false;

    /// <summary>Its candy is counted towards the goals, or taken back.</summary>
    public virtual void OnCounted(BlockManager cell, bool increase) { }

    /// <summary>The count badge of a kind with <see cref="Trait.Gathers"/> has risen.</summary>
    /// <param name="collected">The cells that the caller is about to queue for removal, if it has such a list.</param>
    public virtual void OnGathered(BlockManager cell, List<BlockManager>? collected) { }

    /// <summary>Brings the picture and the view up to date with the state.</summary>
    public void Show()
    {
        if (World.IsHeadless)
            return;
        Candy.ShowPicture();
        if (View is { } view)
            Show(view);
    }

    /// <summary>Sets a trigger of the view's state machine.</summary>
    public void Animate(string trigger) => View?.Animate(trigger);

    /// <summary>Its kind and state in a board of text, without blanks.</summary>
    public override string ToString() => GetType().Name.Replace(nameof(Piece), "") + (State == 0 ? "" : $":{State}");

    internal void Attach(GamePlay board, Candy candy, int serial)
    {
        (Board, Candy, Serial) = (board, candy, serial);
        if (!World.IsHeadless)
            View = MakeView();
        Show();
    }

    /// <summary>For a piece that is more than one picture: see <see cref="Spawn"/>.</summary>
    protected virtual SceneObject? MakeView() => null;

    protected virtual void Show(SceneObject view) { }

    /// <summary>Shows that it took a hit and stays.</summary>
    protected void Flinch()
    {
        if (!World.IsHeadless)
            Board.Motion.Play(Candy, new Flinch());
    }

    /// <summary>Makes a template that bounces, sways and pops with the candy.</summary>
    protected SceneObject Spawn([NamesContent(ContentKind.Template)] string template) => World.Spawn(template, Candy.MakeCostume());
}
