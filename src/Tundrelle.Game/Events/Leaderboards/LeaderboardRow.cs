using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>One player of a leaderboard: rank, name and score, and as needed an avatar, a gift and a league.</summary>
public sealed class LeaderboardRow : Component
{
    /// <summary>Longer names are cut. It counts letters as the player sees them.</summary>
    private const int LongestName = 20;

    /// <summary>One letter may have any number of characters, each with a width of its own. This leaves room for all that are in use.</summary>
    private const int MostCharacters = 12 * LongestName;

    // The name takes the room between the columns that the row shows.
    private const float LeftOfName = 90;
    private const float AvatarColumn = 72;
    private const float ScoreColumn = 166;
    private const float GiftColumn = 58;
    private const float EmblemColumn = 64;

    public Image? card { get; set; }

    public RankMedal? medal { get; set; }

    public Label? nameText { get; set; }

    public Label? scoreText { get; set; }

    public Image? gift { get; set; }

    public Image? lid { get; set; }

    public Image? emblem { get; set; }

    public Image? arrow { get; set; }

    public Image? avatar { get; set; }

    public SceneObject? ownAvatar { get; set; }

    /// <summary>What the row shows now.</summary>
    public Standing? Shown { get; private set; }

    /// <summary>The look of the gift box that a rank earns.</summary>
    public static string GiftLookOf(int rank) => rank switch { 1 => "Gold", 2 => "Silver", 3 => "Wood", 4 => "Purple", _ => "Blue" };

    public void Show(Standing standing)
    {
        if (standing == Shown)
            return;
        Shown = standing;
        card!.PictureName = CardOf(standing);
        medal!.Show(standing.Rank);
        nameText!.Text = NameOf(standing);
        scoreText!.Text = GameCurrency.Format(standing.Score);

        bool hasAvatar = standing.AvatarId > 0;
        (avatar!.Object.Active, ownAvatar!.Active) = (hasAvatar && !standing.IsOwn, hasAvatar && standing.IsOwn);
        if (avatar.Object.Active)
            avatar.PictureName = $"avatars/avatar_{standing.AvatarId}";

        gift!.Object.Active = standing.ShowsGift && standing.Rank <= Ranks.LastWithPrize;
        gift.PictureName = $"gifts/box_{GiftLookOf(standing.Rank)}";
        lid!.PictureName = $"gifts/lid_{GiftLookOf(standing.Rank)}";

        emblem!.Object.Active = standing.Emblem.Length > 0;
        emblem.PictureName = standing.Emblem;
        arrow!.Object.Active = standing.Move != 0;
        arrow.PictureName = standing.Move > 0 ? "leaderboards/arrow_up" : "leaderboards/arrow_down";

        float right = ScoreColumn + (emblem.Object.Active ? GiftColumn + EmblemColumn : gift.Object.Active ? GiftColumn : 0);
        var box = nameText.Object.Rect!;
        box.OffsetMin = box.OffsetMin with { X = LeftOfName + (hasAvatar ? AvatarColumn : 0) };
        box.OffsetMax = box.OffsetMax with { X = -right };
    }

    private static string CardOf(Standing standing) => standing switch
    {
        { IsOwn: true } => "leaderboards/card_own",
        { Rank: 1 } => "leaderboards/card_gold",
        { Rank: 2 } => "leaderboards/card_silver",
        { Rank: 3 } => "leaderboards/card_bronze",
        _ => "leaderboards/card_plain",
    };

    private static string NameOf(Standing standing)
        => standing is { IsOwn: true, Name: "" } ? LocaleManager.instance.GetTextFromID("txtYou") : Label.Literal(OneShortLine(standing.Name));

    private static string OneShortLine(string name)
    {
        string line = name.ReplaceLineEndings(" ").Trim();
        var letters = new StringInfo(line[..Math.Min(line.Length, MostCharacters)]);
        int shown = letters.LengthInTextElements;
        return shown <= LongestName && line.Length <= MostCharacters ? line : letters.SubstringByTextElements(0, Math.Min(shown, LongestName) - 1) + "…";
    }
}
