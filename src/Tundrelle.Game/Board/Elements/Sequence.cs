using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Board.Elements;

/// <summary>
/// Every order in which the elements take turns; the only place outside their folders that names them. An entry is skipped
/// on a board that has not met its element.
/// </summary>
internal static class Sequence
{
    /// <summary>Objects of several cells claim their cells; a cell that is claimed twice goes to the first.</summary>
    public static readonly Stage<CellClaims>[] Claims =
    [
        Claim<Worm.WormElement>(static (worms, claims) => worms.Claim(claims)),
        Claim<IceCake.IceCakeElement>(static (cakes, claims) => cakes.Claim(claims)),
        Claim<BigBomb.BigBombElement>(static (bombs, claims) => bombs.Claim(claims)),
        Claim<Cone.ConeElement>(static (cones, claims) => cones.Claim(claims)),
        Claim<Rocket.RocketElement>(static (rockets, claims) => rockets.Claim(claims)),
        Claim<Bird.BirdElement>(static (birds, claims) => birds.Claim(claims)),
    ];

    /// <summary>The cells and their covers are in place; the candies are still plain.</summary>
    public static readonly Stage[] Objects =
    [
        Of<PositiveArea.PositiveAreaElement>(static areas => areas.Lay()),
        Of<IceCake.IceCakeElement>(static cakes => cakes.SetUp()),
        Of<BigBomb.BigBombElement>(static bombs => bombs.SetUp()),
        Of<Cone.ConeElement>(static cones => cones.SetUp()),
        Of<Bird.BirdElement>(static birds => birds.SetUp()),
        Of<Rocket.RocketElement>(static rockets => rockets.Bury()),
        Of<Worm.WormElement>(static worms => worms.Bury()),
    ];

    /// <summary>The candies are dressed. The HUD learns the goals after this.</summary>
    public static readonly Stage[] Finishing =
    [
        Of<Jam.JamElement>(static jam => jam.CountOrder()),
        Of<Mine.MineElement>(static mines => mines.mineListingProcess()),
        Of<Ingredient.IngredientElement>(static ingredients => ingredients.ReadGoal()),
        Of<Flower.FlowerElement>(static flowers => flowers.ReadGoal()),
        Of<Stick.StickElement>(static sticks => sticks.Lay()),
        Of<Conveyor.ConveyorElement>(static conveyors => conveyors.Lay()),
        Of<Teleport.TeleportElement>(static teleports => teleports.teleportSetUp()),
        Of<IceBag.IceBagElement>(static bags => bags.PlaceExits()),
        Of<CandyBag.CandyBagElement>(static bags => bags.PlaceExits()),
        Of<Monster.MonsterElement>(static monsters => monsters.PlaceExits()),
    ];

    /// <summary>A counted candy feeds the collectors of its colour. Each kind gets all its units.</summary>
    public static readonly Stage<Meal>[] Feeding =
    [
        Feed<Mixer.MixerElement>(static (mixers, meal) => mixers.Feed(meal)),
        Feed<IceBag.IceBagElement>(static (bags, meal) => bags.Feed(meal)),
        Feed<IceCake.IceCakeElement>(static (cakes, meal) => cakes.Feed(meal)),
        Feed<BigBomb.BigBombElement>(static (bombs, meal) => bombs.Feed(meal)),
        Feed<Charger.ChargerElement>(static (chargers, meal) => chargers.Feed(meal)),
    ];

    /// <summary>The colours that a colour bomb may take when a power sets it off; the first element that names any decides.</summary>
    public static readonly Stage<List<int>>[] BombColors =
    [
        With<IceCake.IceCakeElement, List<int>>(static (cakes, wishes) => cakes.WishColors(wishes)),
        With<BigBomb.BigBombElement, List<int>>(static (bombs, wishes) => bombs.WishColors(wishes)),
        With<Mole.MoleElement, List<int>>(static (mole, wishes) => mole.WishColors(wishes)),
        With<Yeti.YetiElement, List<int>>(static (yeti, wishes) => yeti.WishColors(wishes)),
        With<IceBag.IceBagElement, List<int>>(static (bags, wishes) => bags.WishColors(wishes)),
    ];

    /// <summary>In each cascade step, after the counted objectives and before the orders are checked.</summary>
    public static readonly Stage[] GoalChecks =
    [
        Of<Bird.BirdElement>(static birds => birds.checkForPrincessObjectiveCompletion()),
        Of<Cone.ConeElement>(static cones => cones.Release()),
        Of<IceCake.IceCakeElement>(static cakes => cakes.Release()),
        Of<BigBomb.BigBombElement>(static bombs => bombs.Release()),
        Of<Worm.WormElement>(static worms => worms.Release()),
        OfBoard(static board => board.Pass.hasFreedCells ? board.FillFreedCells() : null),
        Of<Rocket.RocketElement>(static rockets => rockets.checkForBossObjectiveCompletion()),
    ];

    /// <summary>In each cascade step, before it looks for matches: the pieces that are ready go off.</summary>
    public static readonly Stage[] Ripe =
    [
        Of<Charger.ChargerElement>(static chargers => chargers.Discharge()),
        Of<Mine.MineElement>(static mines => mines.Blow()),
        Of<Ingredient.IngredientElement>(static ingredients => ingredients.Collect()),
        Of<Lock.LockElement>(static locks => locks.Open()),
        Of<Mixer.MixerElement>(static mixers => mixers.Burst()),
        Of<Jar.JarElement>(static jars => jars.Collect()),
        Of<PartyPack.PartyPackElement>(static packs => packs.Open()),
        Of<SurpriseCandy.SurpriseCandyElement>(static surprises => surprises.Open()),
    ];

    /// <summary>Nothing falls or slides any more, and the cascade is about to look for matches.</summary>
    public static readonly Stage[] AfterSideFill =
    [
        Of<Painter.PainterElement>(static painters => painters.Paint()),
    ];

    /// <summary>The top kinds that a long cascade queues.</summary>
    public static readonly int[] CascadeDrops =
    [
        WaterDrop.WaterDropElement.ByCascade, Pretzel.PretzelElement.ByCascade,
        Licorice.LicoriceElement.ByCascade, Licorice.LicoriceElement.TwoLayersByCascade,
    ];

    /// <summary>Of those, the licorice: a cascade among the turns does not let it enter in the player's next move.</summary>
    public static readonly int[] DropsOfOneMove = [Licorice.LicoriceElement.ByCascade, Licorice.LicoriceElement.TwoLayersByCascade];

    /// <summary>Before each new candy: what a goal needs on the board goes to the front of the queue, so the last one wins.</summary>
    public static readonly Stage<TopArrival>[] TopForcing =
    [
        Top<Ingredient.IngredientElement>(static (ingredients, arrival) => ingredients.Force(arrival)),
        Top<Cage.CageElement>(static (cages, _) => cages.Force()),
        Top<Jawbreaker.JawbreakerElement>(static (jawbreakers, _) => jawbreakers.Force()),
        Top<Fridge.FridgeElement>(static (fridges, _) => fridges.Force()),
        Top<IceBag.IceBagElement>(static (bags, arrival) => bags.Force(arrival)),
        Top<Jar.JarElement>(static (jars, _) => jars.Force()),
    ];

    /// <summary>What prefers this column goes to the front of the queue.</summary>
    public static readonly Stage<TopArrival>[] TopPreferences =
    [
        Top<Ingredient.IngredientElement>(static (ingredients, arrival) => ingredients.Prefer(arrival)),
        Top<Flower.FlowerElement>(static (flowers, arrival) => flowers.Prefer(arrival)),
    ];

    /// <summary>A candy that came from the top, from the side or from a conveyor has stayed plain.</summary>
    public static readonly Stage<TopArrival>[] TopPlain =
    [
        Top<Ghost.GhostElement>(static (ghosts, arrival) => ghosts.Haunt(arrival)),
    ];

    /// <summary>The new board has settled for the first time.</summary>
    public static readonly Stage[] FirstSettling =
    [
        OfBoard(static board => board.Top.Schedule()),
        Of<Ghost.GhostElement>(static ghosts => ghosts.setGhostToGenerate()),
    ];

    /// <summary>The end of every move, counted or not, begins by paying these.</summary>
    public static readonly Stage[] Bonuses =
    [
        Of<SmallYeti.SmallYetiElement>(static smallYetis => smallYetis.PayBonus()),
        Of<Balloon.BalloonElement>(static balloons => balloons.PayBonus()),
    ];

    /// <summary>Next, also after a power or a refused swap.</summary>
    public static readonly Stage[] Answers =
    [
        Of<Mole.MoleElement>(static mole => mole.AnswerHeal()),
        Of<Yeti.YetiElement>(static yeti => yeti.TakeFirstTurn()),
    ];

    /// <summary>Turns in a move that counts and has not won the level. They see one move less than those after the count.</summary>
    public static readonly Stage[] BeforeCount =
    [
        Of<Cage.CageElement>(static cages => cages.checkForOpenClose()),
        Of<Fridge.FridgeElement>(static fridges => fridges.checkForOpenClose()),
        Of<Monster.MonsterElement>(static monsters => monsters.checkForMovingObject()),
        Of<Monster.MonsterElement>(static monsters => monsters.MoveMovingObject()),
        Of<CandyBag.CandyBagElement>(static bags => bags.checkForCandyBag()),
        Of<CandyBag.CandyBagElement>(static bags => bags.MoveCandyBag()),
    ];

    /// <summary>Pauses before the last move is judged.</summary>
    public static readonly Stage[] LastMove =
    [
        Of<IceBag.IceBagElement>(static bags => bags.AwaitLastBag()),
        Of<Mole.MoleElement>(static mole => mole.AwaitLastBlows()),
        Of<Yeti.YetiElement>(static yeti => yeti.AwaitLastBlows()),
    ];

    /// <summary>Turns after the move is counted, even in a won or lost level, unless they check for it.</summary>
    public static readonly Stage[] AfterCount =
    [
        Of<Bomb.BombElement>(static bombs => bombs.CheckForBomb()),
        Of<Jam.JamElement>(static jam => jam.InfectBlocks()),
        Of<Yeti.YetiElement>(static yeti => yeti.ThawAndJump()),
        Of<Frog.FrogElement>(static frogs => frogs.TakeTurn()),
        Of<Counter.CounterElement>(static counters => counters.CountDown()),
        Of<Filler.FillerElement>(static fillers => fillers.TakeTurn()),
        Of<Rocket.RocketElement>(static rockets => rockets.checkForBossObjectiveCompletion()),
        Of<Mole.MoleElement>(static mole => mole.TakeTurn()),
        Of<Yeti.YetiElement>(static yeti => yeti.TakeTurn()),
        Of<Monster.MonsterElement>(static monsters => monsters.BringNewOnes()),
        OfBoard(static board => board.Work.affectedBlockTemp.Count > 0 ? board.Settle() : null),
        Of<Conveyor.ConveyorElement>(static conveyors => conveyors.TakeTurn(rows: true)),
        Of<Conveyor.ConveyorElement>(static conveyors => conveyors.TakeTurn(rows: false)),
        OfBoard(static board => board.Top.Schedule()),
        Of<CandyBag.CandyBagElement>(static bags => bags.BringForcefully()),
        Of<Ghost.GhostElement>(static ghosts => ghosts.setGhostToGenerate()),
    ];

    /// <summary>The level goes on, and the input gate is about to open.</summary>
    public static readonly Stage[] BeforeHandOver =
    [
        Of<IceBag.IceBagElement>(static bags => bags.CheckForReplacingIceBag()),
        OfBoard(static board => board.PlaceWaitingGifts()),
    ];

    /// <summary>After each second of the level's clock, which waits for them.</summary>
    public static readonly Stage[] EachSecond =
    [
        Of<Conveyor.ConveyorElement>(static conveyors => conveyors.Tick()),
    ];

    /// <summary>Makes the prizes that level files number with the specials, but that are pieces.</summary>
    public static void MakePrize(GamePlay board, Candy candy, SpecialType type)
    {
        if (type == SpecialType.TimeAdd)
            board.Elements.Get<TimeCandy.TimeCandyElement>().GenerateTimeAddCandy(candy);
        else if (type == SpecialType.MovesAdd)
            board.Elements.Get<MovesCandy.MovesCandyElement>().GenerateMovesAddCandy(candy);
    }

    private static Stage Of<T>(Func<T, IEnumerator<Wait>?> routine) where T : Element
        => new(Catalogue.Of<T>.Index, board => routine(board.Elements.Get<T>()));

    private static Stage Of<T>(Action<T> action) where T : Element => Of<T>(element =>
    {
        action(element);
        return null;
    });

    private static Stage OfBoard(Func<GamePlay, IEnumerator<Wait>?> routine) => new(-1, routine);

    private static Stage OfBoard(Action<GamePlay> action) => OfBoard(board =>
    {
        action(board);
        return null;
    });

    private static Stage<CellClaims> Claim<T>(Action<T, CellClaims> action) where T : Element => With(action);

    private static Stage<Meal> Feed<T>(Action<T, Meal> action) where T : Element => With(action);

    private static Stage<TopArrival> Top<T>(Action<T, TopArrival> action) where T : Element => With(action);

    private static Stage<TArgument> With<T, TArgument>(Action<T, TArgument> action) where T : Element
        => new(Catalogue.Of<T>.Index, (element, argument) => action((T)element, argument));
}
