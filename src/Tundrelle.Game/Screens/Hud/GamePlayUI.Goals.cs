using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The goals beside the board, and the girl who watches them.</summary>
public sealed partial class GamePlayUI
{
    private Tween? _punch;

    /// <summary>The level's rules are known and its board stands.</summary>
    public event Action<GamePlay>? LevelRead;

    /// <summary>A goal shows another number; at 0 the number goes.</summary>
    public event Action<LevelGoal, int>? GoalCounted;

    /// <summary>A goal was met: its tick shows.</summary>
    public event Action<LevelGoal>? GoalTicked;

    /// <summary>The pictures to which collected candies fly; whoever shows the goals enters them.</summary>
    public Dictionary<LevelGoal, SceneObject> GoalIcons { get; } = [];

    public SceneObject? GoalPanel { get => field.Live(); set; }

    /// <summary>Carries the number of moves.</summary>
    public SceneObject? Cart { get => field.Live(); set; }

    public GirlAnimationController? GirlCharacter { get => field.Live(); set; }

    public Vector3 PlaceOfMoves => Cart?.Position ?? TopOfView;

    private Vector3 TopOfView => new(0, World.View.HalfHeight, 0);

    /// <summary>The last moves have begun: their number calls for attention.</summary>
    public void WarnOfLastMoves() => Cart?.Get<StateMachine>()?.SetTrigger("rotation_anim");

    public void ShowLevel(GamePlay board)
    {
        ShowLimit(board);
        LevelRead?.Invoke(board);
    }

    public void ShowGoal(LevelGoal goal, int left) => GoalCounted?.Invoke(goal, left);

    public void TickGoal(LevelGoal goal) => GoalTicked?.Invoke(goal);

    /// <summary>Shows the goals in another window too, as they stand now.</summary>
    /// <param name="row">Lays them side by side.</param>
    public void ListGoals(SceneObject? row)
    {
        foreach (var goal in GoalPanel?.Get<ObjectivePanel>()?.Goals ?? [])
            World.Spawn("Parts/Hud/Objective", row).Get<ObjectiveSlot>()!.Show(goal);
    }

    /// <summary>Where a goal's picture stands in the world; the upper edge of the view when it has none.</summary>
    public Vector3 PlaceOfGoal(LevelGoal goal)
        => GoalIcons.GetValueOrDefault(goal).Live()?.Position ?? TopOfView;

    /// <summary>Something arrives at a goal: its picture answers, and the panel with it.</summary>
    public void HitGoal(LevelGoal goal)
    {
        if (GoalIcons.GetValueOrDefault(goal).Live() is not { } icon)
            return;
        icon.Get<StateMachine>()?.SetTrigger("ObjAnim");
        _punch?.Complete();
        _punch = GoalPanel?.PunchScale(new Vector3(0.05f, -0.035f, 0), 1).After(0.25f);
    }

    /// <summary>Lets the girl play a clip once, if she is there.</summary>
    public void PlayGirl([NamesContent(ContentKind.Clip, "girl/")] string clip)
        => GirlCharacter?.PlayGirlAnimation(clip);
}
