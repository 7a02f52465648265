using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Map.Buttons;

/// <summary>Fills the level buttons from the player's records, answers their clicks and plays the stars of a level that was won.</summary>
public sealed class EpisodeStarAnim : Component
{
    private const float StarInterval = 0.175f;
    private const float StarsRestSeconds = 1;

    /// <summary>Here a new player makes the first colour bomb.</summary>
    private const int BombLevel = 4;

    private readonly LevelSymbols _symbols = new();

    public EpisodeScrollManager scroll { get; set; } = null!;

    /// <summary>A level that is unlocked but still looks locked, because the frame has not reached it; 0 for none.</summary>
    public int PendingLevel { get; set; }

    public LevelButton? ButtonOf(int level) => scroll.ButtonOf(level)?.Get<LevelButton>();

    [Bound]
    public void OnLevelButtonPressed(Button button)
    {
        FirebaseController.Instance.LogCrashlyticsLogs($"{EpisodeScreenManager.ScreenName}_{button.Object.Name}");
        var pressed = button.Get<LevelButton>()!;
        if (pressed.Level <= UserProfile.lastUnlokedLevel)
            Get<EpisodeScreen>()!.OnLevelButtonPressed(pressed.Level);
        else
            pressed.Refuse();
    }

    /// <summary>Lands the stars of a played level one after another.</summary>
    public IEnumerator<Wait> StartStarAnimation(LevelButton button)
    {
        button.ShowStars(0);
        for (int i = 0; i < button.Stars; i++)
        {
            yield return Wait.Seconds(StarInterval);
            var star = button.StarAt(i);
            star.Active = true;
            star.RestartTween("land");
            Object.PlaySound("starAnim");
            MapEvents.Current.OnStarLanded(i + 1, star.Position);
            if (!World.IsHeadless)
                ParticleSpawner.ParticlePool.Spawn("level_star_particle", button.Object, star.Position);
        }
        yield return Wait.Seconds(StarsRestSeconds);
    }

    /// <summary>Shows the pending level as unlocked.</summary>
    public void RevealPendingLevel()
    {
        int level = PendingLevel;
        PendingLevel = 0;
        if (scroll.ButtonOf(level) is not { } button)
            return;
        FillData(button, level);
        button.Get<LevelButton>()!.PlayUnlock();
    }

    protected override void OnCreate()
    {
        scroll.FillButton += FillData;
        scroll.FillChest += static (chest, _) => chest.Get<EpisodeChest>()!.Refresh();
    }

    protected override void OnDisable() => PendingLevel = 0;

    /// <summary>The records are sorted and normally without gaps, which saves the search.</summary>
    private static LevelData? RecordOf(int level)
    {
        if (UserProfile.levelDetails is not [.., var last] records || level > last.LevelNo)
            return null;
        return level <= records.Count && records[level - 1].LevelNo == level ? records[level - 1] : records.Find(record => record.LevelNo == level);
    }

    private void FillData(SceneObject button, int level)
    {
        var record = RecordOf(level);
        var state = record is not { status: 1 } || level == PendingLevel ? LevelState.Locked
            : level == UserProfile.lastUnlokedLevel && record.LevelScore < 1 ? LevelState.Current
            : LevelState.Played;
        int stars = state == LevelState.Played ? Math.Clamp(record!.LevelStar, 1, 3) : 0;
        var look = button.Get<LevelButton>()!;
        look.Show(level, state, UserProfile.instance?.IsHardLevel(level) == true, stars, _symbols.Of(level));
        var place = scroll.PlaceOf(level);
        look.PlaceMedal(scroll.PlaceOf(level - 1) - place, scroll.PlaceOf(level + 1) - place);
        look.ShowBombMedal(level == BombLevel && UserProfile.lastUnlokedLevel <= BombLevel);
    }
}
