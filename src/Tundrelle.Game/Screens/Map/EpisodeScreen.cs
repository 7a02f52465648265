using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map;

/// <summary>What the player presses on the map, and the way into the booster screen.</summary>
public sealed partial class EpisodeScreen : Component, INavigationController
{
    /// <summary>Null until the map has been shown once.</summary>
    public static EpisodeScreen? instance => Only<EpisodeScreen>.Instance;

    public EpisodeScrollManager scroll { get; set; } = null!;

    /// <summary>Where flying hearts land.</summary>
    public SceneObject Life_Header { get; set; } = null!;

    /// <summary>Where flying coins land.</summary>
    public SceneObject coinsImage { get; set; } = null!;

    /// <summary>Holds the popup queue while something plays on the map. Hiding the map clears it.</summary>
    public bool shouldWaitTillAnimationCompletion { get; set; }

    public bool OnBackButton() => StackManager.instance.GameWindowStack.Count > 1;

    /// <summary>Opens the booster screen of the current level, or the life screen when no life is left.</summary>
    public void OpenBoostScreen()
    {
        EpisodeScreenManager.EpisodeData._callBoostScreen = false;
        if (StackManager.instance.PeekScreen() != Object)
            return;
        UserProfile.CurrentLevel = Math.Min(UserProfile.CurrentLevel, UserProfile.lastUnlokedLevel);
        if (LifeController.instance.livesCount < 1)
            LifeScreen.Open(true);
        else
            StackManager.instance.SpawnUIScreen("BoostScreen");
    }

    [Bound]
    public void OnLevelButtonPressed(Button button)
    {
        int level = ExtentionMenthods.TryParseInt(button.Object.Name["Level-".Length..], 0);
        if (!InputController.canInput || level > UserProfile.lastUnlokedLevel)
            return;
        UserProfile.CurrentLevel = level;
        OpenBoostScreen();
    }

    [Bound]
    public void OnLifeButtonPressed() => GameUIController.instance.AnswerTap(this, static () => LifeScreen.Open(false));

    [Bound]
    public void OnShopButtonPressed() => GameUIController.instance.AnswerTap(this, static () => StackManager.instance.OpenShopScreen(ShopOpener.Map));

    protected override void OnCreate()
    {
        Only<EpisodeScreen>.Enter(this);
        scroll.FillButton += static (button, level) => button.GetBelow<Label>(true)!.Text = $"{level}";
    }

    protected override void OnDisable() => shouldWaitTillAnimationCompletion = false;
}
