using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Reviews;

/// <summary>Opens the game's page in the store, from the map or from a result.</summary>
public sealed class RateButton : Component
{
    [Bound]
    public void OnRateClick() => GameUIController.instance.AnswerTap(this, static () => UserProfile.instance?.OpenApplicationReviewPage());
}
