using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>
/// The star bar: it fills towards the three-star score and reaches each star at that star's target.
/// A star earned in play lights up where it is; one earned after the win grows over the board and flies there.
/// </summary>
public sealed class StarPanel : Component
{
    private const int Stars = StarScale.Stars;
    private const float FillSeconds = 1;
    // Short enough that the last star is in flight before the victory banner covers the board.
    private const float GrowSeconds = 0.4f;
    private const float FlightSeconds = 0.4f;


    /// <summary>Scale and times of a star that lights up on the bar.</summary>
    private const float Lit = 2;
    private const float LightSeconds = 0.3f;
    private const float LitSeconds = 0.45f;
    private const float DimSeconds = 0.35f;

    /// <summary>Scale of an earned star over the board.</summary>
    private const float Swollen = 4;

    /// <summary>Scale of a star when it lands.</summary>
    private const float Landing = 1.6f;
    private const float LandingSeconds = 0.3f;

    private StarScale? _scale;
    private Tween? _filling;
    private float _filled;

    /// <summary>After a skip the result window is open already, so flying stars are dropped.</summary>
    private static bool IsSkipped => GamePlay.instance?.Outcome.skipedLevelCompleteProcess == true;

    public Image? Bar { get => field.Live(); set; }

    /// <summary>Rays that turn behind a star while it lights up; they start and end by themselves when shown.</summary>
    public SceneObject? Rays { get => field.Live(); set; }

    /// <summary>World position of the bar's filled end.</summary>
    public Vector3 Tip => Bar?.Object is { Rect: { } bar } filled ? filled.ToWorld(new Vector3(bar.Max.X, (bar.Min.Y + bar.Max.Y) / 2, 0)) : Object.Position;

    protected override void OnEnable()
    {
        var hud = GamePlayUI.instance;
        hud.LevelRead += Begin;
        hud.ScoreShown += ShowScore;
        hud.StarShown += Collect;
        Clear();
    }

    protected override void OnDisable()
    {
        var hud = GamePlayUI.instance;
        hud.LevelRead -= Begin;
        hud.ScoreShown -= ShowScore;
        hud.StarShown -= Collect;
    }

    private void Begin(GamePlay board)
    {
        Clear();
        _scale = new StarScale(board.Rules.starTarget);
        for (int number = 1; number <= Stars; number++)
        {
            float place = _scale.PlaceOf(number);
            Place(StarOf(number), place);
            Place(DarkStarOf(number), place);
        }
    }

    private void Clear()
    {
        for (int number = 1; number <= Stars; number++)
            StarOf(number).Active = false;
        Rays?.Active = false;
        _filling?.Stop();
        Fill(0);
    }

    private void ShowScore(int score, float filled)
    {
        float wanted = _scale?.FillOf(score) ?? filled;
        _filling?.Stop();
        if (World.IsHeadless)
            Fill(wanted);
        else
            _filling = World.Tweens.Value(Object, _filled, wanted, FillSeconds, Fill).Ease(Ease.OutSine);
    }

    private void Fill(float part)
    {
        _filled = part;
        Bar?.Object.Rect?.AnchorMax = new Vector2(part, 1);
        Bar?.Enabled = part > 0;
    }

    /// <summary>Shows the earned star; lower stars earned at the same time appear at once.</summary>
    private void Collect(int number)
    {
        for (int lower = 1; lower < number; lower++)
            StarOf(lower).Active = true;
        var star = StarOf(number);
        if (GamePlay.instance?.Outcome.gameComplete == true)
            Grow(star);
        else
            LightUp(star);
    }

    private void LightUp(SceneObject star)
    {
        ParticleSpawner.ParticlePool.Spawn("star_level_map", place: star.Position);
        star.Active = true;
        star.LocalScale = Vector3.Zero;
        star.ScaleTo(Lit, LightSeconds).Ease(Ease.OutBack, overshoot: 3).InRealTime()
            .OnEnd(() => star.ScaleTo(1, DimSeconds).After(LitSeconds).Ease(Ease.InOutSine).InRealTime());
        if (Rays is { Rect: { } place } rays)
        {
            (place.AnchorMin, place.AnchorMax) = (star.Rect!.AnchorMin, star.Rect.AnchorMax);
            rays.Active = false;
            rays.Active = true;
        }
    }

    private static void Grow(SceneObject target)
    {
        var flying = target.Clone(GamePlayUI.instance.Object);
        flying.Active = true;
        flying.Position = GamePlayUI.instance.BoardRoot?.Position ?? Vector3.Zero;
        ParticleSpawner.ParticlePool.Spawn("star_levelComplete", place: flying.Position);
        flying.LocalScale = Vector3.Zero;
        flying.ScaleTo(Swollen, GrowSeconds).Ease(Ease.OutBack).InRealTime().OnEnd(() => Fly(flying, target));
    }

    private static void Fly(SceneObject flying, SceneObject target)
    {
        if (IsSkipped)
        {
            flying.Destroy();
            return;
        }
        var place = target.Position;
        var bow = Vector3.Lerp(flying.Position, place, 0.3f) + new Vector3(-0.9f, 0, 0);
        flying.MoveAlong(FlightSeconds, bow, place).Ease(Ease.InQuad).InRealTime().OnEnd(() => Land(flying, target));
        flying.ScaleTo(1, FlightSeconds).Ease(Ease.InQuad).InRealTime();
    }

    private static void Land(SceneObject flying, SceneObject target)
    {
        flying.Destroy();
        if (IsSkipped)
            return;
        ParticleSpawner.ParticlePool.Spawn("star_level_map", place: target.Position);
        target.Active = true;
        target.LocalScale = new Vector3(Landing);
        target.ScaleTo(1, LandingSeconds).Ease(Ease.OutBack, overshoot: 3).InRealTime();
    }

    private static void Place(SceneObject star, float part)
    {
        star.Rect!.AnchorMin = new Vector2(part, 0.5f);
        star.Rect.AnchorMax = new Vector2(part, 0.5f);
    }

    internal SceneObject StarOf(int number) => Object.Find($"star-bar/star-{number}")!;

    private SceneObject DarkStarOf(int number) => Object.Find($"star-bar/star-{number}-disable")!;
}
