using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Screens.Results.Animations;
using Tundrelle.Game.Screens.Settings;

namespace Tundrelle.Game.Samples;

/// <summary>
/// Fills a template that is shown alone (--screen, --gallery) with what the game would put into it. Empty labels and goal
/// slots are filled in any template; one that needs more gets a line in <see cref="s_extras"/>, or in the Samples class of its feature.
/// </summary>
public static class SampleData
{
    private const int LevelNo = 11;

    private static readonly (string Label, string Text)[] s_texts =
    [
        ("txt-title", "Good news"),
        ("txt-content", "The stand has three new flavours for you."),
        ("txt-Level", $"Level {LevelNo}"),
        ("txt-LevelNumber", $"Level {LevelNo}"),
        ("txt-Moves", "24"),
    ];

    private static readonly (string Picture, int Left)[] s_goals = [("objLayer", 36), ("Candy_6", 20), ("Stripe-+-Blast", 2)];

    /// <summary>By the end of the template's path.</summary>
    private static readonly (string Template, Action<SceneObject> Fill)[] s_extras =
    [
        ("MainScene", static scene => Activate(scene, "GamePlay")),
        ("MainMenu", static menu => OpenMenu(menu)),
        ("TreasureBox_Locked", static popup => popup.Get<Screens.Map.Episodes.EpisodeLockedReward>()!.EpisodeNumber = 3),
        ("languageSelection_new", static popup => popup.Get<languageSelectionForLaunch>()!.SuggestedLanguageCode = "JA"),
        ("Block", static cell => Show(cell.FindBelow("Jelly_Inner")!, "DoubleJelly")),
        ("TextField", static field => field.Get<TextField>()!.Text = "Strawberry"),
        ("TextArea", static field => field.Get<TextField>()!.Text = "Two scoops, please, with a wafer and extra sprinkles."),
        ("CheckBox", static box => box.Get<Toggle>()!.IsOn = true),
        ("Viewport", static viewport => World.Current.Spawn("Parts/Controls/Portrait", viewport)),
        ("SettingsPanel", static panel => OpenDrawer(panel)),
        ("PowerPanel", static bar => bar.RestartTween("GP-1")),
        ("StarScorePanel", CountStarsAndScore),
        ("HardLevelSign", static sign => sign.Get<ResetHardLevelDesign>()!.txtHard!.Active = true),
        ("GiftVeil", static veil => veil.RestartTween("in")),
        ("LevelGiftEventStart", static _ => Rewards.RewardSamples.StartGiftEvent()),
        ("LevelGiftEventScreen", static _ => Rewards.RewardSamples.StartGiftEvent()),
        ("LevelGiftEventWinner", static _ => Rewards.RewardSamples.StartGiftEvent()),
        ("LevelGiftEventClose", static _ => Rewards.RewardSamples.ClaimFirstGift()),
        ("Mascots", static seat => Activate(seat, "cat_animation")),
        ("Hud/Bosses/Mole", static mole => Activate(mole, "figure", "mound")),
        ("Hud/Bosses/Yeti", static yeti => Activate(yeti, "figure", "Hippo-shedow")),
    ];

    /// <summary>What the level screen plays when it is shown alone.</summary>
    public static LoadedLevel Level => LevelFiles.CheckAndLoadLevel(LevelNo, LevelType.Regular)!;

    /// <summary>Sets what windows read while they open. To be called before the template is spawned.</summary>
    public static void Prepare(string path)
    {
        World.Current.View.IsFullScreen ??= false;
        UserProfile.CurrentLevel = LevelNo;
        UserProfile.avatarId = 7;
        Ads.AdSamples.Prepare();
        UserProfile.uniqueId = "local:0a1b2c3d-4e5f-6789-abcd-ef0123456789";
        LevelComplete.levData = new LevelData { LevelNo = LevelNo, LevelStar = 3, LevelScore = 48_250 };
        if (Services.GameMode.IsDemo)
            Social.SocialSamples.LogIn();
        Events.LevelTournamentSamples.Prepare(path);
        if (path.EndsWith("/QualityPanels", StringComparison.Ordinal))
            PrepareForTesters();
    }

    public static void Fill(SceneObject template, string path)
    {
        template.Active = true;
        foreach (var (_, fill) in s_extras.Where(extra => $"/{path}".EndsWith("/" + extra.Template, StringComparison.Ordinal)))
            fill(template);
        Shop.ShopSamples.Fill(template);
        Events.LeagueSamples.Fill(template, path);
        Events.LeaderboardSamples.Fill(template, path);
        Events.SeasonSamples.Fill(template, path);
        Events.TrophySamples.Fill(template);
        Social.SocialSamples.Fill(template, path);
        Accounts.AccountSamples.Fill(template);
        CentrePart(template);
        FillGoals(template);
        SpreadStars(template);
        Ads.AdSamples.Fill(template);
        foreach (var label in template.GetAllBelow<Label>().Where(static label => label.Text.Length == 0 && label.Object.GetAbove<TextField>() is null))
            label.Text = s_texts.FirstOrDefault(text => text.Label == label.Object.Name).Text ?? (label.IsNumber ? "120" : "Sample");
    }

    private static void PrepareForTesters()
    {
        Constants.AccurcyTesting = true;
        if (UserProfile.instance is null)
            new SceneObject(World.Current, nameof(UserProfile)).Add<UserProfile>();
    }

    /// <summary>A part that is anchored to a corner of its window would lie partly outside the view.</summary>
    private static void CentrePart(SceneObject template)
    {
        var centre = new Vector2(0.5f);
        if (template.Rect is { } rect && rect.AnchorMin == rect.AnchorMax)
            rect.Place(centre, centre, centre, Vector2.Zero, rect.SizeDelta);
    }

    private static void FillGoals(SceneObject template)
    {
        if ((template.FindBelow("row-goals") ?? template.FindBelow("row-objectives")) is { } row)
        {
            while (row.Children.Count < s_goals.Length)
                World.Current.Spawn("Parts/Hud/Objective", row);
            foreach (var slot in row.Children.Take(s_goals.Length))
                slot.Active = true;
        }
        foreach (var (slot, (picture, left)) in template.GetAllBelow<ObjectiveSlot>().Where(static slot => slot.Object.Active).Zip(s_goals))
            slot.Show(Objective.Score, picture, left);
    }

    private static void SpreadStars(SceneObject template)
    {
        for (int star = 1; star <= 3; star++)
        {
            if (template.FindBelow("star-bar")?.Find($"star-{star}-disable")?.Rect is { } rect)
                rect.AnchorMin = rect.AnchorMax = new Vector2(0.3f * star, 0.5f);
        }
    }

    private static void Activate(SceneObject template, params string[] parts)
    {
        foreach (string part in parts)
            template.FindBelow(part)!.Active = true;
    }

    private static void Show(SceneObject layer, string picture)
    {
        layer.Get<Sprite>()!.PictureName = picture;
        layer.Active = true;
    }

    private static void CountStarsAndScore(SceneObject panel)
    {
        var (stars, score) = (panel.GetBelow<s_StarAnimation>()!, panel.GetBelow<s_ScoreAnimation>()!);
        stars.Start(stars.StartStarAnimation(LevelComplete.levData!.LevelStar));
        score.Score = LevelComplete.levData.LevelScore;
        score.DoAnimation();
    }

    private static void OpenMenu(SceneObject menu)
    {
        menu.Find("GDPR-Confirmation")!.Active = false;
        Activate(menu, "MainMenu-Content");
        menu.FindBelow("btn-play")!.RestartTween("ready");
    }

    private static void OpenDrawer(SceneObject panel)
    {
        panel.FindBelow("drawer")!.LocalScale = Vector3.One;
        Activate(panel, "SettingContent");
    }
}
