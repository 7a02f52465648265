using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>Asks for a rating in the store. Closing it counts as "later".</summary>
public sealed class RateusScreen : Popup, IWindowClosed
{
    private const float FirstStarDelay = 0.5f;

    private RateRefusal _refusal = RateRefusal.Later;

    [Bound]
    public void OnRatePressed() => Answer(() =>
    {
        UserProfile.instance?.OpenApplicationReviewPage();
        Close();
    });

    [Bound]
    public void OnDeclinePressed() => Answer(() =>
    {
        _refusal = RateRefusal.Declined;
        Close();
    });

    public void OnWindowClosed()
    {
        if (RateUs_Manage.CanRate)
            RateUs_Manage.Postpone(_refusal);
    }

    protected override void OnFirstFrame() => Later(FirstStarDelay, () => Object.PlaySound("reviewStars"));
}
