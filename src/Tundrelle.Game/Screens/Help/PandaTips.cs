using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Help;

/// <summary>The mascot's speech bubble that presents a new order and hands its picture to the HUD. It is not a window of the stack.</summary>
public sealed class PandaTips : Component
{
    private const int CakeOrder = 33;
    private const int ConeOrder = 41;
    private const float ShowSeconds = 3;
    private const float FlightSeconds = 0.3f;
    private const float ClosingSeconds = 0.4f;

    private static readonly (int Level, int Order)[] s_newOrders = [(21, CakeOrder), (41, ConeOrder)];

    public static PandaTips? instance => Only<PandaTips>.Instance;

    public SceneObject CakeText { get; set; } = null!;

    /// <summary>The words for any other order.</summary>
    public SceneObject OrderText { get; set; } = null!;

    public Image decorativeImg { get; set; } = null!;

    public SceneObject TextPanel { get; set; } = null!;

    /// <summary>Opens the bubble if the level introduces one of these goals.</summary>
    public static void Offer(int level, IEnumerable<ObjectiveSlot> goals)
    {
        if (instance is not null || goals.FirstOrDefault(goal => s_newOrders.Contains((level, goal.Goal.OrderKind))) is not { } slot)
            return;
        var tips = World.Current.Spawn("Prefabs/UIScreeens/CatTips", GameUIController.instance.UICanvas);
        tips.FollowLanguage();
        tips.Get<PandaTips>()!.Present(slot);
    }

    protected override void OnCreate() => Only<PandaTips>.Enter(this);

    private void Present(ObjectiveSlot slot)
    {
        CakeText.Active = slot.Goal.OrderKind == CakeOrder;
        OrderText.Active = !CakeText.Active;
        decorativeImg.Picture = slot.Icon!.Picture;
        Start(OnClose(slot));
    }

    private IEnumerator<Wait> OnClose(ObjectiveSlot slot)
    {
        yield return Wait.Seconds(ShowSeconds);
        var picture = decorativeImg.Object;
        picture.MoveTo(slot.Icon!.Object.Position with { Z = picture.Position.Z }, FlightSeconds).Ease(Ease.Linear).OnEnd(() => RevealGoal(slot));
        TextPanel.RestartTween("1");
        yield return Wait.Seconds(ClosingSeconds);
        Object.Destroy();
    }

    private void RevealGoal(ObjectiveSlot slot)
    {
        slot.Reveal(shows: true);
        decorativeImg.Object.Destroy();
    }
}
