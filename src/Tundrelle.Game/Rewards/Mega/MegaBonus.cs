using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Mega;

/// <summary>Shows the way along the milestones since the last visit, and hands over a waiting gift.</summary>
public sealed class MegaBonus : Popup, IWindowClosed
{
    public const string WindowName = "MegaBonus";

    private const string LastOpenedKey = "lastOpenedDay";

    private List<Milestone> _milestones = [];

    /// <summary>The milestone whose gift is on offer, until it is claimed.</summary>
    private Milestone? _waiting;

    public GiftStage? stage { get; set; }

    public Hostess? hostess { get; set; }

    public SoundSource? drumRoll { get; set; }

    /// <summary>Seconds for each bar that fills.</summary>
    public float timeToFillbar { get; set; } = 1.5f;

    private static MegaBonusManager Bonus => MegaBonusManager.instance;

    [Bound]
    public void OnCloseClick() => Answer(Close);

    [Bound]
    public void OnClaimClick() => Answer(ClaimClickReward);

    /// <summary>Leaving gives up a gift that was on offer. Ending the game does not.</summary>
    public void OnWindowClosed()
    {
        StopAll();
        drumRoll!.Stop();
        if (_waiting is not null)
            Complete(_waiting);
        _waiting = null;
        RewardPopups.QueueDailyBonus();
    }

    protected override void OnFirstFrame()
    {
        PowerFlags.Refresh();
        Bonus.CheckForMegaBonus();
        _milestones = Object.GetAllBelow<Milestone>();
        int lastDay = Math.Min(World.Preferences.GetInt(LastOpenedKey), Bonus.CurrentDay);
        foreach (var (index, milestone) in _milestones.Index())
        {
            milestone.SetDays(Bonus.megaBonusDays.ElementAtOrDefault(index - 1), Bonus.megaBonusDays[index]);
            milestone.Fill = milestone.FillOn(Math.Max(lastDay, Bonus.CompletedBonus));
            if (Bonus.IsCompleted(milestone.Day))
                milestone.ShowMark(popsIn: false);
        }
        _waiting = Bonus.ShowMegaBonus ? _milestones.Find(static milestone => milestone.Day == Bonus.CurrentMegaBonus) : null;
        if (_waiting is null)
            ShowNextGift();
        else
            stage!.box!.Object.Active = false;
        Start(ShowProgress());
    }

    private void ShowNextGift()
    {
        var next = _milestones.Find(static milestone => !Bonus.IsCompleted(milestone.Day));
        stage!.Show((next ?? _milestones[^1]).Look);
        if (next is null)
        {
            stage.box!.ShowOpen();
            Bonus.MegabonusFinishedEvent();
        }
        Show(next is null ? "txt-done" : "Timer", "btn-close");
    }

    private IEnumerator<Wait> ShowProgress()
    {
        // The gate stays closed only until a waiting gift is in view, so that a hasty back key cannot give it up unseen.
        bool holdsGate = _waiting is not null;
        if (holdsGate)
            InputController.instance.DisableInput();
        try
        {
            int today = Bonus.CurrentDay;
            World.Preferences.SetInt(LastOpenedKey, today);
            yield return Wait.Seconds(0.5f);
            if (_waiting is { } reached)
            {
                yield return Start(FillBars(reached.Day));
                yield return Start(StartRewardAnimation(reached));
            }
            Start(FillBars(today));
        }
        finally
        {
            if (holdsGate)
                InputController.instance.EnableInput();
        }
    }

    /// <summary>Fills one bar after the other up to a day, and crosses out the milestones that were missed on the way.</summary>
    private IEnumerator<Wait> FillBars(int day)
    {
        foreach (var milestone in _milestones.Where(milestone => milestone.Day > Bonus.CompletedBonus))
        {
            float target = milestone.FillOn(day);
            if (target > milestone.Fill)
            {
                Object.PlaySound(target == 1 ? "bar_progress" : "barProgress_short");
                World.Tweens.Value(Object, milestone.Fill, target, timeToFillbar, fill => milestone.Fill = fill).Ease(Ease.Linear);
                yield return Wait.Seconds(timeToFillbar);
            }
            if (day == _waiting?.Day && milestone.Day < day && milestone.days!.Object.Active)
                milestone.ShowMark(popsIn: true);
        }
    }

    private IEnumerator<Wait> StartRewardAnimation(Milestone reached)
    {
        reached.Highlight();
        reached.box!.Touch();
        Object.PlaySound("bonusCompleted");
        yield return Wait.Seconds(0.5f);
        stage!.box!.Object.Active = true;
        stage.Show(reached.Look);
        var gift = stage.box.Object;
        gift.MoveLocalTo(gift.LocalPosition, 1).From(gift.Parent!.ToLocal(reached.box.Object.Position)).Ease(Ease.OutBack);
        gift.ScaleTo(gift.LocalScale, 1).From(new Vector3(0.4f)).Ease(Ease.OutBack);
        yield return Wait.Seconds(1);
        stage.box.Shake();
        drumRoll!.Play();
        Show("btn-claim", "txt-waiting");
    }

    private void ClaimClickReward()
    {
        if (_waiting is not { } reached)
            return;
        _waiting = null;
        var gift = reached.Gift;
        UserProfile.instance?.GrantOnce(reached.ClaimKey, gift);
        Complete(reached);
        drumRoll!.Stop();
        Object.PlaySound("drumRoll_end");
        Object.FindBelow("btn-claim")!.Active = Object.FindBelow("txt-waiting")!.Active = false;
        Show("btn-close");
        Start(OpenRewardBox(reached, gift));
    }

    private IEnumerator<Wait> OpenRewardBox(Milestone reached, List<RewardDetails> gift)
    {
        yield return Wait.Seconds(0.3f);
        hostess!.Cheer();
        yield return Start(stage!.Open(gift));
        reached.ShowMark(popsIn: true);
        Show("btn-ok", "share");
    }

    private void Complete(Milestone milestone)
    {
        Bonus.CompletedBonus = milestone.Day;
        if (milestone == _milestones[^1])
            Bonus.MegabonusFinishedEvent();
    }

    private void Show(params string[] parts)
    {
        foreach (string part in parts)
            Object.FindBelow(part)!.Active = true;
    }
}
