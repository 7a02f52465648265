using Tundrelle.Engine.Animation;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Lets a spider drop on its thread, in every season but Easter.</summary>
public sealed class Mainscreen_moonAnim : Decoration
{
    private const float FirstDelay = 2.5f;
    private const float LaterDelay = 0.5f;

    private bool _hasDropped;

    public SceneObject? spider { get => field.Live(); set; }

    protected override void OnEnable()
    {
        if (!UserProfile.IsThemeInSeason)
            return;
        Start(LowerSpider(_hasDropped ? LaterDelay : FirstDelay));
        _hasDropped = true;
    }

    private IEnumerator<Wait> LowerSpider(float delay)
    {
        yield return Wait.Seconds(delay);
        spider?.Active = true;
        spider?.Get<StateMachine>()?.SetTrigger("StartAnim");
    }
}
