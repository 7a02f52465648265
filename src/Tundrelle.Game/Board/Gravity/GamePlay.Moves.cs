using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>How candies get from cell to cell. The cells change at once, the movement is shown afterwards.</summary>
public sealed partial class GamePlay
{
    /// <summary>Closes the gate, takes the hint off the board and begins the state of a new move.</summary>
    public void setVarBeforeMove()
    {
        InputController.instance.DisableInput();
        MatchIndicator.instance?.StopHint();
        Move = new MoveState();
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
        if (_Object.Kind is CandyKind.Plain or CandyKind.WaterDrop)
            _Object.Sprite.Enabled = true;
        var place = targetBlock._Block.LocalPosition with { Z = 0 };
        _Object.Object.LocalPosition = _Object.Object.LocalPosition with { Z = 0 };
        _Object.Object.MoveLocalTo(place, moveTime)
            .Ease(_Object.Kind == CandyKind.SpecialRock ? Ease.InOutQuart : Ease.Linear).After(Delay).OnEnd(candyLand);
        if (moveTime == BlockMoveTime && Delay == 0)
            Motion.Fall(_Object, targetBlock);
        targetBlock._BlockType = targetBlock._BlockType.Filled;
    }

    /// <summary>Lets the candy of one cell fall into another.</summary>
    public void MoveCandyToPosition(BlockManager CurrentBlock, BlockManager EmptyBlock, float time)
    {
        var candy = CurrentBlock._Candy;
        MoveObjectToPosition(candy, EmptyBlock, time);
        EmptyBlock._Candy = candy;
        CurrentBlock.Empty();
    }

    private void candyLand()
    {
        if (Pass.isCnadyLandSoundPlayed)
            return;
        Pass.isCnadyLandSoundPlayed = true;
        PlayClip(GamePlaySounds.candyLandSound);
    }
}
