using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Lives;

/// <summary>Shows the count of lives, and either the time until the next one or that they are full.</summary>
public sealed class LifePanel : Component
{
    public Label? txtLives { get; set; }

    public Label? txtRefillTime { get; set; }

    /// <summary>Shown in place of the countdown while the lives are full.</summary>
    public SceneObject? FullText { get; set; }

    protected override void OnEnable()
    {
        var lives = LifeController.instance;
        txtLives?.Text = Format(lives.livesCount);
        OnLifeCountUpdated(lives.livesCount, lives.IsFull);
        LifeController.OnLifeTimerUpdateEvent += OnLifeTimerUpdated;
        LifeController.OnLifeCountUpdatedEvent += OnLifeCountUpdated;
    }

    protected override void OnDisable()
    {
        LifeController.OnLifeTimerUpdateEvent -= OnLifeTimerUpdated;
        LifeController.OnLifeCountUpdatedEvent -= OnLifeCountUpdated;
    }

    private static string Format(int count) => count.ToString(CultureInfo.InvariantCulture);

    private void OnLifeTimerUpdated(string time) => txtRefillTime?.Text = time;

    private void OnLifeCountUpdated(int count, bool isFull)
    {
        FullText?.Active = isFull;
        txtRefillTime?.Object.Active = !isFull;
        OnLifeTimerUpdated(LifeController.instance.RefillText);
        if (txtLives is null || txtLives.Text == Format(count))
            return;
        txtLives.Text = Format(count);
        txtLives.Bump();
    }
}
