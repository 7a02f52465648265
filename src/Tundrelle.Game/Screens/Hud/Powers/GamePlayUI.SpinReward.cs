using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>Moves that were won on the wheel fly to the moves counter.</summary>
public sealed partial class GamePlayUI
{
    private const float SpinRewardDelay = 0.6f;
    private const float SpinSwellSeconds = 0.25f;
    private const float SpinShrinkSeconds = 0.45f;

    /// <summary>Flies a badge over the darkened board to the counter, adds the moves there and destroys it. Input is closed meanwhile.</summary>
    /// <param name="badge">Its child "Ray" is shown for the flight.</param>
    public void SpinRewardAnim(SceneObject badge, int moves) => Start(FlyWonMoves(badge, moves));

    private IEnumerator<Wait> FlyWonMoves(SceneObject badge, int moves)
    {
        const float flight = SpinSwellSeconds + SpinShrinkSeconds;
        InputController.instance.DisableInputForDelay(SpinRewardDelay + flight);
        var veil = GamePlay.instance is { } board ? new GiftEffects(board).Dim() : null;
        badge.Find("Ray")?.Active = true;
        Object.PlaySound(GamePlaySounds.MovesGoingUpSound);
        yield return Wait.Seconds(SpinRewardDelay);
        badge.MoveTo(PlaceOfMoves with { Z = -7.5f }, flight).Ease(Ease.InCubic);
        badge.ScaleTo(1.3f, SpinSwellSeconds).Ease(Ease.OutSine).OnEnd(() => badge.ScaleTo(0.3f, SpinShrinkSeconds).Ease(Ease.InSine));
        yield return Wait.Seconds(flight);
        GamePlay.instance?.AddMovesLeft(moves);
        ShowMovesArrival();
        GiftEffects.Undim(veil);
        badge.Destroy();
    }
}
