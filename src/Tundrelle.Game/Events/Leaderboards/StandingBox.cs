using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>The player's score and rank in a tournament, as the HUD shows them. A component of the tournament beside it feeds it.</summary>
public sealed class StandingBox : Component
{
    private int? _score;

    /// <summary>The picture of what the score counts; also the target for things that fly to the box.</summary>
    public Image? icon { get; set; }

    public Label? scoreText { get; set; }

    public Label? rankText { get; set; }

    /// <summary>Puts the box of a tournament into the HUD's top panel, once.</summary>
    /// <typeparam name="T">The component that feeds it.</typeparam>
    internal static void AddTo<T>(GamePlayUI hud, [NamesContent(ContentKind.Template)] string template) where T : Component
    {
        if (hud.Standings is { } place && place.GetBelow<T>(alsoInactive: true) is null)
            hud.World.Spawn(template, place).SetLayerBelow(place.Layer);
    }

    /// <summary>The number bumps when it grows.</summary>
    public void ShowScore(int score)
    {
        scoreText!.Text = score.ToString("N0", CultureInfo.InvariantCulture);
        if (score > _score)
            scoreText.Bump();
        _score = score;
    }

    /// <param name="rank">Null hides the rank's disc.</param>
    public void ShowRank(int? rank)
    {
        rankText!.Object.Parent!.Active = rank is not null;
        rankText.Text = Ranks.Text(rank ?? 0);
    }
}
