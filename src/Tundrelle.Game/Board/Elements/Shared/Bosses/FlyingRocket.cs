using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Effects;

namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>A lit rocket. Its flight takes the same time in a headless world.</summary>
internal sealed class FlyingRocket
{
    private const float Seconds = 0.8f;
    private const float Bow = 1.4f;
    private const float ScaleAtHit = 0.85f;

    private readonly GamePlay _board;
    private readonly SceneObject? _view;

    /// <param name="angle">0 points up.</param>
    public FlyingRocket(GamePlay board, bool isBig, Vector3 place, float angle)
    {
        _board = board;
        _view = board.Flights.CopyOf("Prefabs/GamePlay/rocketFire", place);
        if (_view is null)
            return;
        (_view.Name, _view.LocalAngle) = ("Rocket", angle);
        _view.Get<Sprite>()!.PictureName = isBig ? "rocket-big" : "rocket-small";
        _view.Find("rocket_smoke")!.LocalPosition = new Vector3(0, isBig ? -1.1f : -0.72f, 0.001f);
    }

    /// <summary>It rises out of the board and trembles while its fuse burns.</summary>
    public IEnumerator<Wait> Ignite(float seconds)
    {
        _view?.FadeTo(1, 0.2f).From(new Vector3(0.2f));
        _view?.ScaleTo(1.2f, seconds / 2).Only(Axes.XY).Ease(Ease.OutBack);
        _view?.ShakePosition(new Vector3(0.04f, 0.04f, 0), seconds, vibrations: 26, fadesOut: false);
        yield return Wait.Seconds(seconds);
    }

    /// <summary>Ends when it has burst on the boss; without a boss it goes out where it is.</summary>
    public IEnumerator<Wait> FlyAt(BossElement? boss)
    {
        if (boss is null)
        {
            _view?.ScaleTo(0, 0.25f).Ease(Ease.InBack);
        }
        else if (_view is not null)
        {
            _board.PlayClip(MoleAudio._mole_rocketcandyhittomole);
            _view.StopTweens();
            _view.Find("rocket_smoke/trail")!.Active = true;
            _view.FlyTo(boss.Target, BowTowards(boss.Target, _view.Position), Seconds, nose: 90).Ease(Ease.InQuad);
            _view.ScaleTo(ScaleAtHit, Seconds / 2).Only(Axes.XY).Ease(Ease.Linear).After(Seconds / 2);
        }
        yield return Wait.Seconds(Seconds + 0.01f);
        _view?.Destroy();
        boss?.ShowBlast();
    }

    /// <summary>The arc keeps the rocket on the screen: upwards in a wide window, else towards the middle.</summary>
    private Vector2 BowTowards(Vector3 target, Vector3 start)
        => _board.World.View.IsLandscape ? new Vector2(0, 2 * Bow) : new Vector2(start.X < target.X ? Bow : -Bow, 0);
}
