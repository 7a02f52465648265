using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.LevelStart.Goals;

/// <summary>Shows a level's goals side by side. Sweets for the table stand on one, and a boss looks into the row.</summary>
public sealed class GoalPreviewPanel : Component
{
    private const int Tablecloths = 7;

    /// <summary>Seconds until the first goal pops in, and from one to the next.</summary>
    private const float FirstGoal = 0.3f;
    private const float NextGoal = 0.08f;

    public Label? MsgText { get; set; }

    /// <summary>The row of goals.</summary>
    public SceneObject? ObjectiveRootContainer { get; set; }

    /// <summary>Stand first in the row on the levels of the mole, of the yeti and of the small yetis.</summary>
    public SceneObject? BossObjectiveContainer { get; set; }

    public SceneObject? YetiObjectiveContainer { get; set; }

    public SceneObject? SmallYetiObjectiveContainer { get; set; }

    public void displayObjectives(GoalPreview preview)
    {
        MsgText?.setTextWithID(preview.Message);
        BossObjectiveContainer?.Active = preview.Boss == Objective.FirstBoss;
        YetiObjectiveContainer?.Active = preview is { Boss: Objective.SecondBoss, HasBossHealth: true };
        foreach (var (index, item) in preview.Items.Index())
        {
            bool isSmallYeti = item.Goal.Objective == preview.Boss && !preview.HasBossHealth;
            PopIn(isSmallYeti && SmallYetiObjectiveContainer is { } yeti ? ShowCount(yeti, item.Count) : Add(item), FirstGoal + index * NextGoal);
        }
        if (preview.Items.Any(static item => item.Goal.Objective == Objective.Princess))
            Object.PlaySound("birdSound");
    }

    private static SceneObject ShowCount(SceneObject place, int count)
    {
        place.Active = true;
        place.Find<Label>("txt-Count")?.Text = count.ToString(CultureInfo.InvariantCulture);
        return place;
    }

    private static void PopIn(SceneObject slot, float delay)
    {
        slot.LocalScale = Vector3.Zero;
        slot.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 2.5f).After(delay);
    }

    private SceneObject Add(GoalPreview.Item item)
    {
        var place = item.IsForTable
            ? World.Spawn("Parts/LevelStart/TableObjective", ObjectiveRootContainer)
            : World.Spawn("Parts/Hud/Objective", ObjectiveRootContainer);
        place.Find<Image>("img-table")?.PictureName = $"level-start/table_{1 + item.Goal.OrderKind % Tablecloths}";
        place.GetBelow<ObjectiveSlot>()!.Show(item.Goal, SeasonalTheme.OnBoard(item.Picture), item.Count);
        return place;
    }
}
