using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>How candies get from cell to cell. The cells change at once, the movement is shown afterwards.</summary>
public sealed partial class GamePlay
{
    /// <summary>One delegate for all falls.</summary>
    private Action? _candyLand;

    /// <summary>A candy falls into this teleport entry.</summary>
    public event Action<BlockManager>? Teleported;

    /// <summary>Closes the input gate, takes the hint off the board and begins the state of a new move.</summary>
    public void setVarBeforeMove()
    {
        InputController.instance.DisableInput();
        MatchIndicator.instance?.StopHint();
        Move = new MoveState();
        Top.BeginMove();
        foreach (var element in Elements.Present)
            element.BeginMove();
    }

    /// <summary>Moves a candy to a cell for a swap.</summary>
    public void SetObjectInBlock(Candy? _Object, BlockManager targetBlock, float moveTime, float Delay = 0)
    {
        if (_Object is null)
            return;
        _Object.Object.MoveLocalTo(targetBlock._Block.LocalPosition, moveTime).Ease(Ease.Linear).After(Delay);
        targetBlock._BlockType = targetBlock._BlockType.Filled;
    }

    /// <summary>Lets a candy fall to a cell; the first to land in a step is heard.</summary>
    public void MoveObjectToPosition(Candy? _Object, BlockManager targetBlock, float moveTime, float Delay = 0)
    {
        if (_Object is null)
            return;
        Carry(_Object, targetBlock, moveTime, Delay);
        if (moveTime == BlockMoveTime && Delay == 0)
            Motion.Fall(_Object, targetBlock);
    }

    /// <summary>Lets the candy of one cell fall into another.</summary>
    public void MoveCandyToPosition(BlockManager CurrentBlock, BlockManager EmptyBlock, float time)
    {
        var candy = CurrentBlock._Candy;
        MoveObjectToPosition(candy, EmptyBlock, time);
        EmptyBlock._Candy = candy;
        CurrentBlock.Empty();
    }

    /// <summary>Lets the candy of one cell fall into another that lies beyond a teleport of the path.</summary>
    public void MoveCandyToPositionThroughTeleport(BlockManager StartBlock, BlockManager EndBlock, FallPath path)
    {
        AddCandyToPositionThroughTeleport(StartBlock._Candy!, EndBlock, path, path.IndexOf(StartBlock));
        StartBlock.Empty();
    }

    /// <summary>Lets a candy that stands on no cell fall into one beyond a teleport of the path.</summary>
    /// <param name="start">The position on the path at or above which the candy is.</param>
    public void AddCandyToPositionThroughTeleport(Candy StartCandy, BlockManager EndBlock, FallPath path, int start)
    {
        int end = path.IndexOf(EndBlock);
        Motion.Pass(StartCandy, path, start, end);
        Carry(StartCandy, EndBlock, BlockMoveTime, delay: 0);
        EndBlock._Candy = StartCandy;
        for (int at = start; at < end; at++)
        {
            if (path.JumpsAfter(at))
                Teleported?.Invoke(path[at]);
        }
    }

    private void Carry(Candy candy, BlockManager target, float seconds, float delay)
    {
        if (candy.Kind is CandyKind.Plain or CandyKind.WaterDrop)
            candy.Sprite.Enabled = true;
        target._BlockType = target._BlockType.Filled;
        var place = target._Block.LocalPosition with { Z = 0 };
        if (World.RulesOnly)
        {
            candy.Object.LocalPosition = place;
            return;
        }
        candy.Object.LocalPosition = candy.Object.LocalPosition with { Z = 0 };
        candy.Object.MoveLocalTo(place, seconds)
            .Ease(candy.Kind == CandyKind.SpecialRock ? Ease.InOutQuart : Ease.Linear).After(delay).OnEnd(_candyLand ??= PlayLanding);
    }

    private void PlayLanding()
    {
        if (Pass.isCnadyLandSoundPlayed)
            return;
        Pass.isCnadyLandSoundPlayed = true;
        PlayClip(GamePlaySounds.candyLandSound);
    }
}
