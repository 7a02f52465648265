using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Map.Special;

/// <summary>
/// The map of a theme episode or an event path: its level buttons, its chest and the player's frame. A theme's levels show stars and can
/// be replayed; an event's show check marks, and only the newest can be played.
/// </summary>
public sealed partial class SpecialMap : Component
{
    private readonly List<LevelButton> _buttons = [];
    private readonly bool _isEvent = NowPlaying.IsTournament;
    private List<LevelSymbolsInfo> _symbols = [];
    private Trail _trail = null!;
    private bool _isLocked;

    public SpecialEpisode Episode { get; internal set; } = null!;

    /// <summary>The name of the set of levels that it was built for.</summary>
    public string SetName { get; } = NowPlaying.IsRegular ? UserProfile.CurrentTheme : NowPlaying.SetName;

    public SceneObject levelContainer { get; set; } = null!;

    /// <summary>For what stands on the map in front of the buttons. It has the units of <see cref="TrailView.PlaceOf"/>.</summary>
    public SceneObject markers { get; set; } = null!;

    public EpisodeChest chest { get; set; } = null!;

    public TrailView View => field ??= Get<TrailView>()!;

    public LevelButton ButtonOf(int level) => _buttons[level - 1];

    [Bound]
    public void OnLevelButtonPressed(Button button)
    {
        FirebaseController.Instance.LogCrashlyticsLogs($"{EpisodeScreenManager.ScreenName} _{SetName}_{button.Object.Name}");
        var pressed = button.Get<LevelButton>()!;
        int level = pressed.Level, furthest = UserProfile.Theme_lastUnlokedLevel;
        if (!_isLocked && (_isEvent ? level == furthest : level <= furthest))
            EpisodeScreen.instance?.OnLevelButtonPressed(level);
        else
            pressed.Refuse();
    }

    [Bound]
    public void OnRewardButtonPressed() => EpisodeScreen.instance?.Answer(Episode.OnChestPressed);

    public void RefreshChest() => chest.Show(Episode.Chest);

    /// <summary>Shows the levels up to this one as unlocked, and puts view and frame there.</summary>
    /// <param name="awaitsStars">If that level is won, its stars are left for an animation.</param>
    internal void FillData(int level, bool awaitsStars)
    {
        _isLocked = Episode.IsLocked;
        FillButtons(level);
        if (awaitsStars)
            ShowResult(_level, false);
        RefreshChest();
    }

    protected override void OnCreate()
    {
        int levels = UserProfile.TotalThemeLevles;
        _trail = Trail.Of(World, SetName);
        View.Build(_trail, levels);
        if (NowPlaying.IsThemeEpisode)
            _symbols = LevelSymbolGetter.GetLevelSymbolsForEpisode(1, isFromScrollManager: false);
        for (int level = 1; level <= levels; level++)
        {
            var button = World.Spawn("Parts/Map/Special/LevelButton", levelContainer);
            button.Name = $"Level-{level}";
            button.SetLayerBelow(levelContainer.Layer);
            button.LocalPosition = new Vector3(View.PlaceOf(level), 0);
            button.FindBelow("medal")!.Active = !_isEvent;
            _buttons.Add(button.Get<LevelButton>()!);
        }
        chest.Object.Parent!.LocalPosition = new Vector3(View.PlaceOf(levels + 1), 0);
        FillButtons(UserProfile.Theme_lastUnlokedLevel);
    }

    private LevelData? RecordOf(int level) => UserProfile.instance?.GetLevelData(level, SetName);

    private void FillButtons(int furthest)
    {
        _level = Math.Clamp(furthest, 1, _buttons.Count);
        for (int level = 1; level <= _buttons.Count; level++)
            Fill(level);
        Place();
        View.ShowLevel(_level);
    }

    private void Fill(int level)
    {
        var record = RecordOf(level);
        var state = StateOf(level, record);
        int stars = state == LevelState.Played && !_isEvent ? Math.Clamp(record?.LevelStar ?? 1, 1, 3) : 0;
        var button = ButtonOf(level);
        var symbol = _symbols.Find(row => row.level == level)?.levelSymbol ?? LevelSymbol.Count;
        button.Show(level, state, NowPlaying.IsHard(level), stars, symbol);
        button.starRow.Active &= !_isEvent;
        if (state == LevelState.Played && !NowPlaying.IsHard(level) && _trail.PlayedFaceFor(symbol) is { } face)
            (button.face.PictureName, button.number.Style) = (face, button.hardStyle);
        ShowResult(level, state == LevelState.Played);
    }

    private LevelState StateOf(int level, LevelData? record)
    {
        if (level > _level || _isLocked)
            return LevelState.Locked;
        bool isWon = level < Math.Max(_level, UserProfile.Theme_lastUnlokedLevel) || record is { LevelScore: > 0 };
        return isWon ? LevelState.Played : LevelState.Current;
    }

    private SceneObject CheckMarkOf(int level) => ButtonOf(level).Object.Find("checkMark")!;

    private void ShowResult(int level, bool isShown)
    {
        ButtonOf(level).ShowStars(isShown ? ButtonOf(level).Stars : 0);
        CheckMarkOf(level).Active = isShown && _isEvent;
    }
}
