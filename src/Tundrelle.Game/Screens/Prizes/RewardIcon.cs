using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Prizes;

/// <summary>Shows the picture and the amount of any reward.</summary>
public sealed class RewardIcon : Component
{
    private static readonly Vector2 s_belowPicture = new(0, -44);

    /// <summary>Extra moves are written on their disc, as in the move counter.</summary>
    private static readonly Vector2 s_onDisc = new(-4, 7);

    public Image? picture { get; set; }

    public Label? amount { get; set; }

    public GameRewardType Kind { get; private set; }

    /// <summary>A reward that is not won yet is drawn in grey.</summary>
    public bool IsGrey { get => picture!.Greyness > 0; set => picture!.Greyness = value ? 1 : 0; }

    [return: NamesContent(ContentKind.Picture)]
    public static string PictureOf(GameRewardType kind) => kind switch
    {
        GameRewardType.Coin => "ui/coin",
        GameRewardType.InfiniteLife => "lives/life_infinite",
        GameRewardType.SingleLife or GameRewardType.FullLives => "ui/life",
        GameRewardType.Stripe => "candies/Candy_1_Stripe_Up",
        GameRewardType.Bomb => "candies/Candy_6_Wrapper",
        GameRewardType.OneMove or GameRewardType.ThreeMove or GameRewardType.FiveMove => "ui/moves_plus",
        GameRewardType.CookieKid => $"powers/power-{PowerId.CookieBreaker}",
        _ => $"powers/power-{(int)kind}",
    };

    /// <summary>Adds the icon of a reward to the parent.</summary>
    public static RewardIcon Make(SceneObject parent, RewardDetails reward)
    {
        var icon = parent.World.Spawn("Parts/RewardIcon", parent).Get<RewardIcon>()!;
        icon.Show(reward);
        return icon;
    }

    /// <summary>Replaces the children of a row or grid with one icon for each reward, and arranges them at once.</summary>
    public static List<RewardIcon> Fill(SceneObject row, IEnumerable<RewardDetails> rewards)
    {
        foreach (var old in row.Children.ToArray())
            old.DestroyNow();
        List<RewardIcon> icons = [.. rewards.Select(reward => Make(row, reward))];
        row.Get<LayoutGroup>()?.Rebuild();
        return icons;
    }

    public void Show(RewardDetails reward)
    {
        Kind = reward.Id;
        Object.Name = reward.Id.ToString();
        picture!.PictureName = PictureOf(reward.Id);
        bool isMoves = reward.Id is GameRewardType.OneMove or GameRewardType.ThreeMove or GameRewardType.FiveMove;
        amount!.Object.Rect!.AnchoredPosition = isMoves ? s_onDisc : s_belowPicture;
        if (reward is { Id: GameRewardType.InfiniteLife, Minutes: not 0 })
            amount!.setTextWithID("txt_rewardMinutes", new TextFormation("###", reward.Minutes));
        else if (reward.Id == GameRewardType.InfiniteLife)
            amount!.setTextWithID("txt_rewardHours", new TextFormation("###", reward.Value));
        else
            amount!.setTextWithID("txt_rewardAmount", new TextFormation("###", AmountOf(reward)));
    }

    private static string AmountOf(RewardDetails reward) => reward.Id switch
    {
        GameRewardType.Coin => GameCurrency.Format(reward.Value),
        GameRewardType.OneMove => "+1",
        GameRewardType.ThreeMove => "+3",
        GameRewardType.FiveMove => "+5",
        GameRewardType.FullLives => "",
        _ => $"×{reward.Value}",
    };
}
