using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Rewards;

/// <summary>A gift box on its stand, above a row for what it holds.</summary>
public sealed class GiftStage : Component
{
    private const float FlightSeconds = 0.9f;
    private const float FlightGap = 0.1f;

    /// <summary>In front of the panel's other parts and of the confetti.</summary>
    private const int IconOrder = 5;

    /// <summary>With more icons the row shrinks.</summary>
    private const float RoomyCount = 3.7f;

    public GiftBox? box { get; set; }

    public SceneObject? row { get; set; }

    public SceneObject? padlock { get; set; }

    /// <summary>The level of a gift inside a sentence, in the dark purple of letters on cream.</summary>
    public static string Highlight(int level) => $"<color=#8B2FA8><b>{level}</b></color>";

    /// <summary>Shows a closed box and lists the rewards under it.</summary>
    /// <param name="isLocked">Adds a padlock and greys the rewards.</param>
    public void Show(GiftLook look, IReadOnlyList<RewardDetails>? rewards = null, bool isLocked = false)
    {
        box!.Look = look;
        box.ShowClosed();
        padlock!.Active = isLocked;
        foreach (var icon in Fill(rewards ?? []))
            icon.IsGrey = isLocked;
    }

    /// <summary>Opens the box; its rewards leap out one after the other and land in the row.</summary>
    public IEnumerator<Wait> Open(IReadOnlyList<RewardDetails> rewards)
    {
        box!.Open();
        yield return Wait.Seconds(GiftBox.BurstSeconds);
        Object.PlaySound("gift_release");
        var icons = Fill(rewards);
        World.Looks.Shuffle(icons);
        foreach (var (index, icon) in icons.Index())
        {
            icon.Object.SpringFrom(box.Mouth, FlightSeconds, index * FlightGap);
            Later(FlightSeconds + index * FlightGap, () => Object.PlaySound("coinCollectSound"));
        }
        yield return Wait.Seconds(FlightSeconds + icons.Count * FlightGap);
    }

    private List<RewardIcon> Fill(IReadOnlyList<RewardDetails> rewards)
    {
        row!.LocalScale = new(Math.Min(1, RoomyCount / Math.Max(1, rewards.Count)));
        var icons = RewardIcon.Fill(row, rewards);
        foreach (var visual in row.GetAllBelow<Visual>())
            visual.SortingOrder = IconOrder;
        return icons;
    }
}
