using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Objectives;

/// <summary>
/// Compares the goals of the level with what was reached, tells the HUD, strikes off what is done, and declares the level
/// won when nothing is left.
/// </summary>
public sealed class LevelGoals(GamePlay board)
{
    private const float TickSeconds = 0.5f;

    /// <summary>The objectives that are met when nothing is left of them, in the order of the check.</summary>
    private static readonly Objective[] s_counted = [Objective.Jelly, Objective.Stone, Objective.Ingredients, Objective.Flower];

    private static readonly Objective[] s_beforeOrders = [Objective.Jelly, Objective.Stone];
    private static readonly Objective[] s_afterOrders = [Objective.Princess, Objective.Ingredients, Objective.Flower, Objective.SpecialObject];

    private static readonly string[] s_orderPictures =
    [
        "Candy_1", "Candy_2", "Candy_3", "Candy_4", "Candy_5", "Candy_6", "Candy_7",
        "Stripe-+-Stripe", "Stripe-+-Blast", "Stripe-+-Rainbow", "Stripe-+-Special", "Blast-+-Blast", "Blast-+-Rainbow",
        "Blast-+-Special", "Rainbow-+-Rainbow", "Rainbow-+-Special", "Special-+-Special", "objArrow", "objGranade", "butterfly",
    ];

    private readonly Dictionary<LevelGoal, string> _pictures = [];
    private readonly List<(LevelGoal Goal, string Picture)> _slots = [];

    private LevelRules Rules => board.Rules;

    private bool HasBoss => _slots.Count > 0;

    /// <summary>The open goals with a HUD slot, in HUD order, and what is left of each. A boss decides alone, so then only his are listed.</summary>
    public IEnumerable<(LevelGoal Goal, string Picture, int Left)> Listed
        => (HasBoss ? _slots : Counted.Select(goal => (Goal: goal, Picture: PictureOf(goal)))).Select(slot => (slot.Goal, SeasonalTheme.OnBoard(slot.Picture), Left(slot.Goal)));

    /// <summary>The open goals except the bosses, in the order of the HUD.</summary>
    internal IEnumerable<LevelGoal> Counted
        => ((LevelGoal[])[.. s_beforeOrders, .. Rules.orderNo.Select(LevelGoal.Order), .. s_afterOrders]).Where(goal => Rules.IsOpen(goal.Objective));

    /// <summary>How the elements show those of the listed goals that are theirs.</summary>
    public IEnumerable<GoalLook> Looks => Listed.Select(static listed => Catalogue.LookOf(listed.Goal)).OfType<GoalLook>();

    /// <summary>The level is not won below its target score, whatever else it asks for. A boss decides alone.</summary>
    public bool NeedsScore => !HasBoss && Rules.IsOpen(Objective.Score);

    /// <summary>The id of the line above the goals: that of the last sweet for the table, else that of the monsters, else that of the cages.</summary>
    public string Message
    {
        get
        {
            var looks = Looks.Where(static look => look.Message is not null).ToList();
            // The orders of monsters have higher numbers than those of cages.
            var chosen = looks.FindLast(static look => look.IsForTable) ?? looks.MaxBy(static look => look.Goal.OrderKind);
            return chosen?.Message ?? "txt_levelObj";
        }
    }

    /// <summary>Is this objective open, or an order of this kind?</summary>
    public bool IsOpen(LevelGoal goal) => Rules.IsOpen(goal.Objective) && (goal.OrderKind < 0 || Rules.orderNo.Contains(goal.OrderKind));

    /// <summary>What the HUD shows as left of a goal. Colours wait for the candies that are still on their way.</summary>
    public int Left(LevelGoal goal) => Left(goal, flying: 0);

    private int Left(LevelGoal goal, int flying)
    {
        if (goal.OrderKind < 0)
            return Math.Max(0, board.Counters.Left[(int)goal.Objective]);
        int at = Rules.orderNo.IndexOf(goal.OrderKind);
        return at < 0 ? 0 : Math.Max(0, Rules.orderCounts[at] - board.Counters.Shown(goal.OrderKind) + flying);
    }

    /// <summary>Changes what is left of an objective, and shows it.</summary>
    public void Add(Objective objective, int more)
    {
        board.Counters.Left[(int)objective] += more;
        Show(objective);
    }

    /// <summary>While the level is read: the orders of a kind ask for what the board holds.</summary>
    public void SetTarget(LevelGoal order, int count)
    {
        for (int i = 0; i < Rules.orderNo.Count; i++)
        {
            if (Rules.orderNo[i] == order.OrderKind)
                Rules.orderCounts[i] = count;
        }
    }

    /// <summary>An open order of this kind asks for one more.</summary>
    public void RaiseTarget(LevelGoal order)
    {
        if (Rules.orderNo.IndexOf(order.OrderKind) is not (var at and >= 0))
            return;
        Rules.orderCounts[at]++;
        Show(order);
    }

    /// <summary>While the level is read: a goal has another icon in this level.</summary>
    public void SetPicture(LevelGoal goal, string picture) => _pictures[goal] = picture;

    /// <summary>While the level is read: a slot for a boss, who may have several.</summary>
    public void AddSlot(Objective objective, string picture) => _slots.Add((objective, picture));

    /// <summary>Shows what is left of a goal. Each candy still flying to it is counted down when it arrives.</summary>
    public void Show(LevelGoal goal)
    {
        if (IsOpen(goal))
            board.Hud.ShowGoal(goal, Left(goal, board.Flights.On(goal)));
    }

    /// <summary>An open objective is met: its number goes, and its tick shows.</summary>
    public void Meet(Objective objective)
    {
        if (!Rules.IsOpen(objective))
            return;
        Rules.Meet(objective);
        board.Start(Tick(objective));
    }

    /// <summary>All three checks at once.</summary>
    public void Check()
    {
        CheckCounts();
        CheckOrders();
        CheckWin();
    }

    /// <summary>Strikes off the filled orders. Two orders of one kind both want what the first of them wants.</summary>
    public void CheckOrders()
    {
        if (!Rules.IsOpen(Objective.Orders))
            return;
        var (kinds, counts) = (Rules.orderNo, Rules.orderCounts);
        for (int i = kinds.Count - 1; i >= 0; i--)
        {
            int kind = kinds[i];
            if (board.Counters.Reached(kind) >= counts[kinds.IndexOf(kind)])
            {
                kinds.RemoveAt(i);
                counts.RemoveAt(i);
                board.Start(Tick(LevelGoal.Order(kind)));
            }
            else if (!OrderKind.IsColor(kind))
            {
                Show(LevelGoal.Order(kind));
            }
        }
        if (kinds.Count > 0)
            return;
        Rules.Meet(Objective.Orders);
        InputController.instance.DisableInput();
    }

    internal void CheckCounts()
    {
        if (Rules.IsOpen(Objective.Score) && board.Counters.levelScore >= Rules.targetScore)
            Rules.Meet(Objective.Score);
        foreach (var objective in s_counted)
        {
            if (Left(objective) > 0)
                Show(objective);
            else
                Meet(objective);
        }
    }

    internal void CheckWin()
    {
        if (!Rules.AllMet || board.Outcome.keepOn && !(Rules.IsTimed && board.Counters.timeCounter == 0))
            return;
        board.Outcome.keepOn = true;
        board.Win();
    }

    /// <summary>A goal's icon in the set "Game-Objectives", unless a level gives it another; empty for a goal without one.</summary>
    internal static string UsualPictureOf(LevelGoal goal) => goal.Objective switch
    {
        Objective.Jelly => "objLayer",
        Objective.Stone => "objWalnut",
        _ => s_orderPictures.ElementAtOrDefault(goal.OrderKind) ?? Catalogue.LookOf(goal)?.Picture ?? "",
    };

    private string PictureOf(LevelGoal goal) => _pictures.GetValueOrDefault(goal) ?? Catalogue.ColoredPictureOf(goal, board.Level) ?? UsualPictureOf(goal);

    private IEnumerator<Wait> Tick(LevelGoal goal)
    {
        if (HasBoss && !_slots.Exists(slot => slot.Goal == goal))
            yield break;
        var hud = board.Hud;
        hud.ShowGoal(goal, 0);
        board.SpawnEffect("checkmark", hud.PlaceOfGoal(goal) with { Z = -1 });
        board.PlayClip(GamePlaySounds.checkedd);
        yield return Wait.Seconds(TickSeconds);
        hud.TickGoal(goal);
        // The last move may fill one order and leave another open: then the girl is sad.
        if (!board.Outcome.gameOver)
            hud.PlayGirl("Girl_Extreme_Happy");
    }
}
