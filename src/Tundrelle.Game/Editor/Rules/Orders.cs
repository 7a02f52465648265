using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Objectives;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The orders that a designer can give.</summary>
internal static class Orders
{
    public const int CandyBag = 45;

    private const int Cherry = 24;
    private const int SpreadJam = 49;
    private const int UsualCount = 10;

    private static readonly string[] s_fromZero =
    [
        .. CandyNames.Colors, "Stripe-Stripe", "Stripe-Wrap", "Stripe-Rain", "Stripe-Spec", "Wrap-Wrap", "Wrap-Rain", "Wrap-Spec", "Rain-Rain",
        "Rain-Spec", "Spec-Spec", "Stripe", "Wrap", "Rainbow", "SurPower", "Tin", "Mixer",
    ];

    private static readonly (int Kind, string Label)[] s_others =
    [
        (32, "Collectible"), (39, "Partypack"), (40, "Ice Bag"), (41, "Decorative"), (33, "Ice Cake"), (34, "SixLayer"), (42, "Parachute"),
        (43, "IceCream"), (44, "Star"), (CandyBag, "Candybag"), (46, "Butterfly"), (47, "MovingObj"), (48, "PretzelJar"), (SpreadJam, "SpreadJam"),
        (23, "OpenClose"), (Cherry, "Cherry"), (25, "EMOpenClose"), (26, "BigBomb"), (27, "PowerBreak"),
    ];

    public static IReadOnlyList<ListRow> Rows { get; } = [.. s_fromZero.Index().Concat(s_others).Select(static order => Row(order.Item1, order.Item2))];

    /// <summary>False for the kinds that the game counts on the board.</summary>
    public static bool HasCount(int kind) => kind is not (Cherry or SpreadJam);

    public static LevelOrder Fresh(int kind) => new(kind, HasCount(kind) ? UsualCount : 0);

    public static bool IsReachable(int kind) => Catalogue.LookOf(LevelGoal.Order(kind)) is not { IsReachable: false };

    /// <summary>The goal's picture in the HUD.</summary>
    public static Icon IconOf(LevelGoal goal) => Icon.Of(LevelGoals.UsualPictureOf(goal), "Game-Objectives");

    private static ListRow Row(int kind, string label) => new(kind, label, () => IconOf(LevelGoal.Order(kind)))
    {
        Note = !IsReachable(kind) ? "nothing counts towards it" : HasCount(kind) ? "" : "counted on the board",
    };
}
