using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Editor.Quality;

/// <summary>The testers' button and its popup: the game's counters, and fields that add coins and lives.</summary>
public sealed class AccuracyCheckBtn : GuiScreen
{
    private const float PopupWidth = 520;

    private string _coins = "";
    private string _lives = "";

    public bool IsPopupShown { get; set; }

    protected override void OnEnable()
    {
        if (Constants.AccurcyTesting)
            base.OnEnable();
        else
            Object.Active = false;
    }

    protected override void Draw(Gui gui)
    {
        var profile = UserProfile.instance;
        bool isShown = IsPopupShown && profile is not null;
        gui.Panel("QA", isShown ? new(0, 0, PopupWidth, gui.Size.Y) : new(0, 0, 70, 52), () =>
        {
            if (gui.Button("QA", isShown ? ButtonLook.ChosenTab : ButtonLook.Plain, isEnabled: profile is not null))
                IsPopupShown = !IsPopupShown;
            if (isShown)
                DrawPopup(gui, profile!);
        });
    }

    /// <summary>A negative number takes at most what the player has.</summary>
    private static void AddCoins(int coins)
    {
        coins = Math.Max(coins, -UserProfile.CurrencyBalance);
        if (coins != 0)
            UserProfile.AddCurrency(coins, GoldType.Purchased);
    }

    /// <summary>Any negative number takes one life.</summary>
    private static void AddLives(int lives)
    {
        if (lives > 0)
            LifeController.instance.OnLifeRefilled(lives);
        else if (lives < 0)
            LifeController.instance.ReduceLife();
        LifeController.instance.UpdateLivesData();
    }

    private void DrawPopup(Gui gui, UserProfile profile)
    {
        gui.Row(() =>
        {
            _coins = DrawAdder(gui, "Coins", _coins, AddCoins);
            _lives = DrawAdder(gui, "Lives", _lives, AddLives);
        });
        gui.Text($"NewUserVersion : {World.Preferences.GetInt("NewUserVersion")}", Tone.Faint);
        gui.Scroll("Counters", 0, () =>
        {
            foreach (var (header, lines) in AccuracyLines.Of(profile))
            {
                gui.Text(header, Tone.Error);
                foreach (string line in lines)
                    gui.Text(line);
            }
        });
    }

    private string DrawAdder(Gui gui, string what, string text, Action<int> add)
    {
        text = gui.TextField($"#{what}", text, new(MaxLength: 7, Width: 90)) ?? text;
        if (gui.Button($"Add {what}"))
        {
            add(ExtentionMenthods.TryParseInt(text, 0));
            IsPopupShown = false;
        }
        return text;
    }
}
