using Tundrelle.Engine.Animation;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Intro;

/// <summary>The three stars of the intro: they leave the star bar, float while the clouds clear, and land on the level's button on the map.</summary>
public sealed class stateStarAnim : Component
{
    private const float LiftSeconds = 0.7f;
    private const float FlightSeconds = 0.9f;

    /// <summary>The scale at which a star is as large as those of the star bar and of a level button.</summary>
    private const float SmallScale = 0.25f;

    /// <summary>Null unless the intro's scene is playing.</summary>
    public static stateStarAnim? instance => Only<stateStarAnim>.Instance;

    /// <summary>Holds the stars, each at the place where it floats.</summary>
    public SceneObject starfloat { get; set; } = null!;

    /// <summary>Flies a star from the star bar to its place in the scene.</summary>
    public void Lift(int index, SceneObject hudStar)
    {
        var star = starfloat.Children[index];
        var place = star.Position;
        hudStar.Active = false;
        star.Position = hudStar.Position with { Z = place.Z };
        star.LocalScale = new Vector3(SmallScale);
        star.Active = true;
        star.ScaleTo(1, LiftSeconds).Ease(Ease.OutBack);
        star.FlyTo(place, new Vector2(index - 1, -1.5f), LiftSeconds);
        Object.PlaySound("_intro_Magical_Swish_3_star");
    }

    /// <summary>Clears the clouds and lands the stars on the button. The caller removes the scene afterwards.</summary>
    public IEnumerator<Wait> starAnimtion(LevelButton button)
    {
        button.ShowStars(0);
        Object.PlaySound("_intro_wind_cloud");
        yield return Wait.Seconds(0.6f);
        Object.RestartTween("clear", below: true);
        yield return Wait.Seconds(2);
        foreach (var (index, star) in starfloat.Children.Index())
        {
            Object.PlaySound("_intro_Episod_Star_Going");
            star.StopTweens(below: true);
            star.ScaleTo(SmallScale, FlightSeconds).Ease(Ease.InQuad);
            star.FlyTo(button.StarAt(index).Position with { Z = star.Position.Z }, new Vector2(index - 1, 1), FlightSeconds).OnEnd(() => Land(star, button, index));
            yield return Wait.Seconds(0.2f);
        }
        yield return Wait.Seconds(FlightSeconds + 0.4f);
    }

    protected override void OnCreate() => Only<stateStarAnim>.Enter(this);

    private void Land(SceneObject star, LevelButton button, int index)
    {
        star.Active = false;
        button.ShowStars(index + 1);
        if (!World.IsHeadless)
            ParticleSpawner.ParticlePool.Spawn("level_star_particle", place: button.StarAt(index).Position);
    }
}
