using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Numbers;

namespace Tundrelle.Game.Board.Elements.IceBag;

/// <summary>An ice bag. It has a count for each cell on its way down: those of its list in turn, and then any of them.</summary>
public sealed class IceBagPiece : CollectorPiece
{
    private static readonly int[] s_usualCounts = [4, 5, 6, 7, 8, 9, 10];

    private readonly int[] _arrayDefault;
    private readonly Queue<int> _array;

    /// <param name="counts">Zeros are passed over. Without any other number the bag has the usual counts.</param>
    public IceBagPiece(IEnumerable<int> counts) : base(CountList.Usual)
    {
        int[] given = [.. counts.Where(static count => count > 0)];
        _arrayDefault = given.Length > 0 ? given : s_usualCounts;
        _array = new Queue<int>(_arrayDefault);
        if (given.Length > 0)
            Restart(_array.Dequeue());
    }

    /// <summary>The machine has it. It keeps its cell until the machine is done.</summary>
    public bool IsLeaving { get; internal set; }

    /// <summary>Its last candy has arrived, and it has yet to sink.</summary>
    public bool IsWaiting => Shown == 0 && !IsLeaving;

    public override long State => Needed * 64L + _array.Count;

    public override void Touch(BlockManager cell, in Hit hit)
    {
        if (hit is { IsHammer: true, IsBeside: false } && cell._BlockType.IsPlayable)
            Board.Elements.Get<IceBagElement>().CountDown(this);
    }

    /// <summary>Begins the next count.</summary>
    internal void processIceBagCounts()
    {
        Restart(_array.TryDequeue(out int next) ? next : World.Rules.Pick(_arrayDefault));
        Receive(0);
    }

    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/Candy_{Candy.Color}_Diamond");
}
