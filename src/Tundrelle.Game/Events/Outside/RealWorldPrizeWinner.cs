using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Outside;

/// <summary>Shows the prize that the player has won outside the game, or else the place on the podium with its rewards. It grants nothing.</summary>
public sealed class RealWorldPrizeWinner : Popup
{
    private const float FlightSeconds = 0.4f;

    /// <summary>The places of one to five rewards, in an arch above the podium.</summary>
    private static readonly Vector2[][] s_arches =
    [
        [new(0, 154)],
        [new(-100, 151), new(100, 151)],
        [new(-146, 133), new(0, 169), new(146, 133)],
        [new(-196, 138), new(-65, 178), new(65, 178), new(196, 138)],
        [new(-209, 107), new(-111, 177), new(0, 141), new(111, 177), new(194, 107)],
    ];

    public SceneObject First { get; set; } = null!;

    public SceneObject Second { get; set; } = null!;

    public SceneObject Third { get; set; } = null!;

    public SceneObject AmazonGift { get; set; } = null!;

    public SceneObject ObjectsContainer { get; set; } = null!;

    public SceneObject confetti { get; set; } = null!;

    private static GameOnController Model => GameOnController.Instance;

    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0);

    [Bound]
    public void OnClaimPressed() => Answer(OnClaim, delay: 0.5f);

    protected override void OnFirstFrame() => Start(Celebrate());

    private void OnClaim()
    {
        if (!RequireInternet())
            return;
        Model.doShowRewardScreen = false;
        Later(1, Close);
    }

    private IEnumerator<Wait> Celebrate()
    {
        int rank = Model.GameOnCurrentRank;
        if (Model.isRealWorldPrizesAwarded)
        {
            AmazonGift.Active = true;
            yield return Wait.Seconds(0.2f);
            Congratulate();
            yield break;
        }
        yield return Wait.Seconds(0.3f);
        (rank switch { 1 => First, 2 => Second, _ => Third }).Active = true;
        Congratulate();
        yield return Wait.Seconds(0.2f);
        if (rank != 0)
            RewardAnimation();
    }

    private void Congratulate()
    {
        Object.PlaySound("rankWin");
        confetti.Active = true;
    }

    private void RewardAnimation()
    {
        var arch = s_arches.ElementAtOrDefault(Model.RewardListData.Count - 1) ?? [];
        foreach (var (reward, place) in Model.RewardListData.Zip(arch))
        {
            var icon = RewardIcon.Make(ObjectsContainer, reward).Object;
            icon.LocalScale = Vector3.Zero;
            icon.ScaleTo(arch.Length > 3 ? 0.9f : 1, FlightSeconds).Ease(Ease.OutBack);
            icon.MoveAnchoredTo(new Vector3(place, 0), FlightSeconds).Ease(Ease.OutBack);
        }
    }
}
