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
    public Label? Title { get => field.Live(); set; }

    /// <summary>Holds the goals side by side.</summary>
    public SceneObject? Row { get => field.Live(); set; }

    /// <summary>The "+1" badge of levels with a colour goal.</summary>
    public SceneObject? PlusOneMode { get => field.Live(); set; }

    public Label? MsgText { get => field.Live(); set; }

    /// <summary>The boss, looking over the panel.</summary>
    public Image? BossPicture { get => field.Live(); set; }

    /// <summary>Reparents the goal icons to the owner, keeping their world positions, and returns them.</summary>
    public IEnumerable<SceneObject> TakePictures(SceneObject owner)
    {
        foreach (var slot in Row?.Children.Select(static goal => goal.Get<ObjectiveSlot>()).OfType<ObjectiveSlot>() ?? [])
        {
            slot.Number?.Enabled = false;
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
        PlusOneMode?.Active = GamePlayUI.CountsNeighbours;
        if (GamePlay.instance?.Goals.Message is { } message)
            MsgText?.setTextWithID(message);
        if (GamePlayUI.instance.BossStage?.Boss?.Look is not { } boss)
            return;
        MsgText?.setTextWithID(boss.Message);
        BossPicture?.PictureName = boss.Portrait;
        BossPicture?.Object.Active = true;
    }
}
