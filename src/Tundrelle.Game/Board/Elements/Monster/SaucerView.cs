using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Monster;

/// <summary>A parked saucer, and its flight with an escaping monster.</summary>
public sealed class SaucerView : Decoration
{
    /// <summary>Seconds from the start of an escape to the laughter.</summary>
    public const float LaughsAfter = 1;

    private const float BoardingSeconds = 0.5f;
    private const float RisingSeconds = 0.75f;
    private const float LeavesAfter = 1.9f;
    private const float LeavingSeconds = 0.7f;

    /// <summary>What shows while a monster stands on the exit.</summary>
    public SceneObject? Lights { get => field.Live(); set; }

    public SceneObject? Hull { get => field.Live(); set; }

    public void ShowReady(bool isReady) => Lights!.Active = isReady;

    /// <summary>The monster climbs in; the saucer rises to the middle of the window, hovers there and shoots off.</summary>
    public void FlyAway(GamePlay board, MonsterPiece monster)
    {
        var saucer = board.Flights.CopyOf("Prefabs/GamePlay/jelly_monster_go", Hull!.Position)!;
        var seat = saucer.Find("rocket/seat")!;
        var pilot = World.Spawn(monster.Template, seat);
        saucer.SetLayerBelow(saucer.Layer);
        Object.Active = false;

        pilot.Position = monster.Candy.Object.Position with { Z = seat.Position.Z };
        pilot.WorldScale = monster.Candy.Object.WorldScale;
        pilot.MoveLocalTo(Vector3.Zero, BoardingSeconds).Ease(Ease.InBack);
        pilot.ScaleTo(1, BoardingSeconds).Ease(Ease.InQuad);
        board.Later(LaughsAfter, () => pilot.Live()?.Animate("longLaugh"));

        var middle = new Vector3(0, 0, saucer.Position.Z);
        saucer.MoveTo(middle, RisingSeconds).Ease(Ease.InOutSine).After(BoardingSeconds);
        saucer.ScaleTo(1.3f, RisingSeconds).Ease(Ease.InOutSine).After(BoardingSeconds);
        saucer.MoveTo(middle + new Vector3(2, 2 * World.View.HalfHeight, 0), LeavingSeconds).Ease(Ease.InBack).After(LeavesAfter);
        saucer.Destroy(LeavesAfter + LeavingSeconds);
    }
}
