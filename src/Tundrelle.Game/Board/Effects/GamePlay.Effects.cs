using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Motion;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>Visual effects. No rule waits for them, and a headless world skips them.</summary>
public sealed partial class GamePlay
{
    private const float IntroDimDepth = -4.18f;

    /// <summary>In units of the board.</summary>
    private const float ScoreRise = 0.7f;

    internal BoardEffects Effects => field ??= new(this);

    internal BoardMotion Motion => field ??= new(this);

    /// <summary>Spawns a pooled effect at the board's scale; null in a headless world.</summary>
    public SceneObject? SpawnEffect([NamesContent(ContentKind.Template, "ParticleSpawn/")] string name, Vector3 place)
    {
        var effect = World.IsHeadless ? null : ParticleSpawner.ParticlePool.Spawn(name, place: place);
        effect?.LocalScale *= Object.WorldScale.X;
        return effect;
    }

    /// <summary>Makes a template under an object of the board; null in a headless world.</summary>
    public SceneObject? SpawnView([NamesContent(ContentKind.Template)] string template, SceneObject parent)
        => World.IsHeadless ? null : World.Spawn(template, parent);

    /// <summary>Shows a score number that grows, rises and fades over the board.</summary>
    /// <param name="colorId">The colour of a candy; any other number is nearly white.</param>
    public void scoreAnim(string score, Vector3 pos, int colorId)
    {
        if (SpawnEffect("scoreTxt", new Vector3(pos.X, pos.Y, 0)) is not { } text)
            return;
        text.Get<scoreFadeOutAnim>()!.startAnimation(score, colorId);
        text.MoveTo(text.Position + ScoreRise * Object.WorldScale.X * Vector3.UnitY, 0.8f).Ease(Ease.OutQuad);
    }

    /// <summary>Darkens the board behind a line that fires.</summary>
    public void BlackBgAnim() => Effects.DimForBlast(depth: UserProfile.IsIntroLevel ? IntroDimDepth : 0);

    /// <summary>Darkens the board behind a pack or surprise that opens.</summary>
    public void BlackBgAnimForSurprise() => Effects.DimForBlast();

    /// <summary>Darkens the board behind a blast.</summary>
    public void BlackBgAnimForBlast() => Effects.DimForBlast(0.2f);

    /// <summary>Darkens the board while a colour bomb and its partner pick their candies.</summary>
    public void BlackBgAnimForButterfly() => Effects.Dim(3);

    /// <summary>Darkens the board during a large effect.</summary>
    public void BlackBgAnimForButterfly1(float waitTill = 2) => Effects.Dim(waitTill);

    /// <summary>Darkens the board behind a new star, unless it is dark already.</summary>
    public void BlackBgAnimForStar() => Effects.DimForStar();

    /// <summary>The candies of the rows at a distance above and below a cell bob away from it, one after another.</summary>
    /// <param name="doSuger">A slower wave that sprinkles sugar on each candy.</param>
    public void rowWaveEffect(BlockManager b, int No, float delay = 0, bool doSuger = false) => Effects.Wave(b, No, delay, doSuger, alongRow: true);

    /// <summary>The candies of the columns at a distance to the left and right of a cell bob away from it, one after another.</summary>
    public void columnWaveEffect(BlockManager b, int No, float delay = 0, bool doSuger = false) => Effects.Wave(b, No, delay, doSuger, alongRow: false);

    /// <summary>Lights the bonus areas, all at once or cell by cell.</summary>
    /// <returns>The seconds that it takes.</returns>
    public float blinkPositiveArea(bool togather = true) => Effects.BlinkBonusAreas(togather);
}
