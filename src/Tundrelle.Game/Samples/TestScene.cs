using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Samples;

/// <summary>Drives the test scene, which exercises sprites, tweens, particles, texts, clips and sounds.</summary>
public sealed class TestScene : Component
{
    private const int Colors = 7;
    private const int Special = 4;
    private const float Distance = .86f;
    private const float Above = 7;

    private readonly List<Sprite> _candies = [];
    private int _drops;

    public SceneObject? Candies { get => field.Live(); set; }

    public SceneObject? Sparks { get => field.Live(); set; }

    public SceneObject? Popup { get => field.Live(); set; }

    /// <summary>Shows how often the candies have dropped.</summary>
    public Label? Count { get => field.Live(); set; }

    public Skeleton? Girl { get => field.Live(); set; }

    protected override void OnFirstFrame()
    {
        Girl!.Completed += _ => Girl.Play("Girl_Idle", loops: true);
        for (int i = 1; i <= Colors; i++)
        {
            var candy = new SceneObject(World, $"Candy_{i}", Candies) { Layer = Candies!.Layer, LocalPosition = new Vector3(0, Above, 0) }.Add<Sprite>();
            candy.PictureName = i == Special ? $"candies/Candy_{i}_Stripe_Side" : $"candies/Candy_{i}";
            _candies.Add(candy);
        }
        Start(nameof(Flash), Flash());
        OnDrop();
    }

    [Bound]
    public void OnDrop()
    {
        Count!.Text = $"{++_drops}";
        Girl!.Play("Girl_Hi");
        Start(nameof(Drop), Drop());
    }

    [Bound]
    public void OnCheer()
    {
        Object.PlaySound("crowdCheerSound");
        Girl!.Play("Girl_Extreme_Happy");
        Sparks!.Active = false;
        Sparks.Active = true;
        Popup!.PunchScale(new Vector3(.06f), .5f);
    }

    private IEnumerator<Wait> Drop()
    {
        for (int i = 0; i < _candies.Count; i++)
        {
            var candy = _candies[i].Object;
            float x = (i - (Colors - 1) / 2f) * Distance;
            candy.StopTweens();
            candy.LocalPosition = new Vector3(x, Above, 0);
            candy.MoveLocalTo(new Vector3(x, .4f, 0), .9f).Ease(Ease.OutBounce);
            Object.PlaySound("MatchClip");
            yield return Wait.Seconds(.08f);
        }
    }

    private IEnumerator<Wait> Flash()
    {
        while (true)
        {
            _candies[Special - 1].Flash = Tint.White.WithAlpha(.35f + .35f * MathF.Sin((float)World.Time * 6));
            yield return Wait.NextFrame;
        }
    }
}
