using Tundrelle.Game.Board.Removal;

namespace Tundrelle.Game.Board;

/// <summary>How candies leave the board.</summary>
public sealed partial class GamePlay
{
    /// <summary>Seconds from a candy's removal until it can be used again. Meanwhile others may still look at it.</summary>
    private const float RestSeconds = 0.25f;

    internal DestructionPass DestructionPass => field ??= new(this);

    internal CandyRemoval Removal => field ??= new(this);

    /// <summary>Removes the candies of all queued cells, one after another.</summary>
    /// <param name="slowly">Pauses before each candy.</param>
    public IEnumerator<Wait> UpdateMatchBlocks(bool slowly = false) => DestructionPass.Run(slowly);

    /// <summary>Removes what stands on one cell, with the effect of its kind.</summary>
    /// <param name="fromInGameBottomPower">The player's bomb does it.</param>
    public IEnumerator<Wait> DestroyThisCandy(BlockManager? b, bool fromInGameBottomPower = false) => Removal.Run(b, fromInGameBottomPower);

    /// <summary>Will this candy fly to a goal or an element when it is removed?</summary>
    internal bool FliesAway(Candy candy) => Removal.FliesAway(candy);

    /// <summary>Sends a used candy back to the spare ones: plain at once, ready a quarter of a second later.</summary>
    /// <param name="doAnim">It shrinks where it is.</param>
    public IEnumerator<Wait> RecycleThisCandy(Candy _Candy, bool doAnim)
    {
        _Candy.Look = CandyLook.None;
        _Candy.Kind = CandyKind.Plain;
        _Candy.Piece = null;
        foreach (var element in Elements.Present)
            element.OnRecycled(_Candy);
        _Candy.Object.StopTweens();
        if (!World.RulesOnly)
            return PutAway(_Candy, doAnim);
        // Nobody sees where it waits, and it is cleaned when it is needed again.
        _Candy.RestsUntil = World.Time + RestSeconds;
        _GarbageList.Add(_Candy);
        return Wait.Nothing;
    }

    private IEnumerator<Wait> PutAway(Candy candy, bool shrinks)
    {
        var thing = candy.Object;
        if (shrinks)
            thing.ScaleTo(0.01f, 0.1f).Ease(Ease.Linear).Only(Axes.XY);
        yield return Wait.Seconds(RestSeconds);
        Clean(candy);
        thing.Active = false;
        thing.SetParent(Session._GarbaseRoot, keepWorld: false);
        thing.LocalPosition = GameProcess.s_stockPlace;
        _GarbageList.Add(candy);
    }

    private static void Clean(Candy candy)
    {
        var thing = candy.Object;
        for (int i = thing.Children.Count - 1; i >= 0; i--)
            thing.Children[i].Destroy();
        candy.Undress();
        candy.Sprite.Color = Tint.White;
        thing.StopTweens();
        thing.LocalScale = Vector3.One;
        thing.LocalAngles = Vector3.Zero;
    }

    /// <summary>Plays the blast of a stripe or plus candy, or of a wrapped one.</summary>
    /// <param name="source">The candy in its centre: a ghost's blast sounds different.</param>
    /// <param name="isPlus">A stripe each way.</param>
    public void powerBlastSounds(bool isStripe, Candy? source, bool isPlus = false) => PlayClip((source?.Look == CandyLook.Ghost, isStripe) switch
    {
        (true, true) => GamePlaySounds.goodies_stripe,
        (true, false) => GamePlaySounds.goodies_blast,
        (false, true) => isPlus ? GamePlaySounds.PlusBlastClip : GamePlaySounds.StripeBlastClip5,
        _ => GamePlaySounds.WrapBlastClip,
    });

    /// <summary>Takes a candy off its cell and sends it back to the spare ones, unless a chain of blasts came first.</summary>
    public void Remove(BlockManager cell, Candy candy, bool shrinks = false)
    {
        if (cell._Candy != candy)
            return;
        cell.Empty();
        Motion.Pop(candy);
        Start(RecycleThisCandy(candy, shrinks));
        Work.MarkColumn(cell._ColumnID);
    }
}
