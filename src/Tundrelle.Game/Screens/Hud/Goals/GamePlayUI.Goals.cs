using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Screens.Hud.Characters;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.Hud.Scenery;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The goal counters and the girl's animations.</summary>
public sealed partial class GamePlayUI
{
    private Tween? _punch;

    /// <summary>The level was read and its board is built.</summary>
    public event Action<GamePlay>? LevelRead;

    /// <summary>A goal's remaining count changed; 0 hides the number.</summary>
    public event Action<LevelGoal, int>? GoalCounted;

    /// <summary>A goal was met.</summary>
    public event Action<LevelGoal>? GoalTicked;

    /// <summary>The icons that collected candies fly to. The panel that shows a goal registers its icon here.</summary>
    public Dictionary<LevelGoal, SceneObject> GoalIcons { get; } = [];

    public SceneObject? GoalPanel { get => field.Live(); set; }

    /// <summary>Holds the moves counter.</summary>
    public SceneObject? Cart { get => field.Live(); set; }

    public GirlAnimationController? GirlCharacter { get => field.Live(); set; }

    /// <summary>The sum of all goal counters.</summary>
    public int ObjectivesLeft => GoalPanel?.Get<ObjectivePanel>()?.Goals.Sum(static goal => Math.Max(0, goal.Left)) ?? 0;

    public SceneObject? Window => Object;

    public string Topping => Object.GetBelow<GamePlayBackgroundUpdator>()?.Topping ?? "snow";

    public Vector3 PlaceOfMoves => Cart?.Position ?? TopOfView;

    private Vector3 TopOfView => new(0, World.View.HalfHeight, 0);

    /// <summary>Plays the warning animation of the moves counter.</summary>
    public void WarnOfLastMoves() => Cart?.Get<StateMachine>()?.SetTrigger("rotation_anim");

    public void ShowLevel(GamePlay board)
    {
        ShowLimit(board);
        LevelRead?.Invoke(board);
        ShowMascot(board);
        ShowPowers(board);
    }

    public void ShowGoal(LevelGoal goal, int left) => GoalCounted?.Invoke(goal, left);

    public void TickGoal(LevelGoal goal) => GoalTicked?.Invoke(goal);

    /// <summary>Copies the goals with their current counts into another window.</summary>
    /// <param name="row">The layout row that receives the copies.</param>
    /// <param name="stressesOpen">Goals that are met are smaller and paler, and things to be filled show how much they still need.</param>
    public void ListGoals(SceneObject? row, bool stressesOpen = false)
    {
        foreach (var goal in GoalPanel?.Get<ObjectivePanel>()?.Goals ?? [])
        {
            var copy = World.Spawn("Parts/Hud/Objective", row).Get<ObjectiveSlot>()!;
            copy.Show(goal);
            if (!stressesOpen)
                continue;
            copy.StandBack();
            if (!goal.IsMet && GamePlay.instance?.Elements.Present.Select(element => element.UnitsLeft(goal.Goal, goal.Left)).FirstOrDefault(static units => units > 0) is { } units)
                copy.ShowUnits(units);
        }
    }

    /// <summary>World position of a goal's icon, or the top of the view when it has none.</summary>
    public Vector3 PlaceOfGoal(LevelGoal goal)
        => GoalIcons.GetValueOrDefault(goal).Live()?.Position ?? TopOfView;

    public void AwaitAtGoals(float seconds)
    {
        foreach (var slot in GoalPanel?.Get<ObjectivePanel>()?.Goals ?? [])
            slot.Await(seconds);
    }

    /// <summary>Bounces a goal's icon and the goal panel when a collected piece arrives.</summary>
    public void HitGoal(LevelGoal goal)
    {
        if (GoalIcons.GetValueOrDefault(goal).Live() is not { } icon)
            return;
        icon.Get<StateMachine>()?.SetTrigger("ObjAnim");
        _punch?.Complete();
        _punch = GoalPanel?.PunchScale(new Vector3(0.05f, -0.035f, 0), 1).After(0.25f);
    }

    /// <summary>Plays one of the girl's clips once; does nothing without her.</summary>
    public void PlayGirl([NamesContent(ContentKind.Clip, "girl/")] string clip)
        => GirlCharacter?.PlayGirlAnimation(clip);
}
