using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Rewards.Mega;

/// <summary>One milestone of the mega bonus: its gift, its box, and the bar that leads to it from the one before.</summary>
public sealed class Milestone : Component
{
    private int _previousDay;

    /// <summary>The gift.</summary>
    public List<RewardDetails> RewardData { get; set; } = [];

    public GiftLook Look { get; set; }

    public GiftBox? box { get; set; }

    public SceneObject? bar { get; set; }

    public Label? days { get; set; }

    /// <summary>Days after the first run.</summary>
    public int Day { get; private set; }

    public string ClaimKey => MegaBonusManager.ClaimKeyOf(Day);

    /// <summary>Powers that the player does not know yet are left out; an hour of lives stands in for an empty gift.</summary>
    public List<RewardDetails> Gift
        => RewardData.FindAll(static reward => PowerFlags.Allows(reward.Id)) is { Count: > 0 } known
            ? known
            : [new(GameRewardType.InfiniteLife, 1)];

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float Fill
    {
        get => bar!.Rect!.AnchorMax.X;
        set
        {
            bar!.Rect!.AnchorMax = new(value, 1);
            bar.Active = value > 0;
        }
    }

    public void SetDays(int previous, int own)
    {
        (_previousDay, Day) = (previous, own);
        days!.setTextWithID("txt_days", new TextFormation("###", own));
    }

    public float FillOn(int day) => Math.Clamp((day - _previousDay) / (float)(Day - _previousDay), 0, 1);

    public void Highlight() => Object.FindBelow("enable")!.Active = true;

    /// <summary>A tick for a claimed gift, a cross for one that was missed.</summary>
    public void ShowMark(bool popsIn)
    {
        bool isClaimed = World.Preferences.GetInt(ClaimKey) == 1;
        var mark = Object.FindBelow(isClaimed ? "CheckMark" : "cross")!;
        mark.Active = true;
        days!.Object.Active = Object.FindBelow("enable")!.Active = false;
        if (isClaimed)
            box!.ShowOpen();
        else
            box!.body!.Greyness = box.lid!.Greyness = 1;
        if (popsIn)
            mark.ScaleTo(1, 0.4f).From(new Vector3(2.5f)).Ease(Ease.InBack);
    }
}
