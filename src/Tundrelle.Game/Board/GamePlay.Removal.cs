using System.Numerics;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Sends a used candy back to the spare ones: plain at once, ready about a quarter of a second later.</summary>
    public IEnumerator<Wait> RecycleThisCandy(Candy _Candy, bool doAnim)
    {
        var thing = _Candy.Object;
        _Candy.Look = CandyLook.None;
        _Candy.Kind = CandyKind.Plain;
        thing.StopTweens();
        if (doAnim)
            thing.ScaleTo(0.01f, 0.1f).Ease(Ease.Linear).Only(Axes.XY);
        yield return Wait.Seconds(0.25f);
        _Candy.Count = 0;
        _Candy.Sprite.Color = Tint.White;
        thing.StopTweens();
        thing.Active = false;
        thing.SetParent(GameProcess.instance?._GarbaseRoot, keepWorld: false);
        thing.LocalPosition = GameProcess.s_stockPlace;
        thing.LocalScale = Vector3.One;
        thing.LocalAngles = Vector3.Zero;
        _GarbageList.Add(_Candy);
    }

    /// <summary>Counts what stands on a cell towards the orders of the level.</summary>
    public void UpdateCandyCounter(BlockManager b, bool increase)
    {
        if (increase && b._Candy is { IsPlain: true } candy)
            Counters.Count(candy.Color - 1, candy.Count + 1);
    }

    /// <summary>Queues cells for the next destruction pass.</summary>
    public void addToMatchedBlock(List<BlockManager> blockToAdd, bool checkForAdjacent, int matchFromSwiped, bool isFromHammer)
    {
        foreach (var cell in blockToAdd)
        {
            if (!Work.matchedBlock.Contains(cell))
                Work.matchedBlock.Add(cell);
        }
    }
}
