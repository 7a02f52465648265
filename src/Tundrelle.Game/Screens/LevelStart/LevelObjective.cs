using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>The popup that shows the goals at the start of a level.</summary>
public sealed class LevelObjective : Component
{
    private const float PanelSeconds = 0.42f;
    private const float GoalGap = 0.14f;

    public Label? Title { get => field.Live(); set; }

    /// <summary>Holds the goals side by side.</summary>
    public SceneObject? Row { get => field.Live(); set; }

    public Label? MsgText { get => field.Live(); set; }

    /// <summary>The girl, who points at the goals, or the boss.</summary>
    public PanelHost? Host { get; set; }

    /// <summary>Reparents the goal icons to the owner, keeping their world positions, and returns them.</summary>
    public IEnumerable<SceneObject> TakePictures(SceneObject owner)
    {
        foreach (var slot in Row?.Children.Select(static goal => goal.Get<ObjectiveSlot>()).OfType<ObjectiveSlot>() ?? [])
        {
            slot.Number?.Enabled = false;
            slot.Plus?.Active = false;
            var picture = slot.Icon!.Object;
            picture.SetParent(owner);
            // The icons stay in front of this popup while it closes.
            picture.Add<Overlay>();
            yield return picture;
        }
    }

    protected override void OnEnable()
    {
        Title?.setTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel));
        GamePlayUI.instance.ListGoals(Row);
        DropGoals();
        var boss = GamePlayUI.instance.BossStage?.Boss;
        if ((boss?.Look.Message ?? GamePlay.instance?.Goals.Message) is { } message)
            MsgText?.setTextWithID(message);
        Host?.Show(boss?.Objective);
        Host?.ComeOut(PanelSeconds / 2);
    }

    /// <summary>The goals fall into the panel one after another, once it has come to rest itself.</summary>
    private void DropGoals()
    {
        float delay = PanelSeconds;
        foreach (var goal in Row?.Children ?? [])
        {
            goal.Get<ObjectiveSlot>()?.DropIn(delay, GamePlayUI.WindowSeconds);
            delay += GoalGap;
        }
    }
}
