using Tundrelle.Game.Board.Elements.Shared.Wanderers;

namespace Tundrelle.Game.Board.Elements.Monster;

/// <summary>The saucers that wait for monsters: below the columns for walkers, above them for flyers.</summary>
internal sealed class MonsterExits(GamePlay board)
{
    private const float LaughInterval = 5;

    /// <summary>By column, and in a column the lower one first.</summary>
    private readonly List<Exit> _exits = [];

    /// <param name="Saucer">Null in a headless world.</param>
    private sealed record Exit(BlockManager Cell, bool IsTop, SaucerView? Saucer)
    {
        /// <summary>The monster that stands on it and is heading its way.</summary>
        public MonsterPiece? Passenger => Cell._Candy?.Piece is MonsterPiece monster && monster.FliesUp == IsTop ? monster : null;
    }

    /// <summary>A cell from which a teleport leads on gets no saucer.</summary>
    public void Place()
    {
        var settings = board.Level.MovingObjects;
        for (int column = 0; column < board.TotalColumnCount; column++)
        {
            if (settings.BottomExits.Contains(column) && board.LowestCells([column]).FirstOrDefault() is { TeleportExit: null } lowest)
                Add(lowest, isTop: false);
            if (settings.TopExits.Contains(column) && board.HighestCells([column]).FirstOrDefault() is { TeleportEntry: null } highest)
                Add(highest, isTop: true);
        }
        if (!board.World.IsHeadless)
            board.Start(Laugh());
    }

    public bool Awaits(MonsterPiece monster, BlockManager? cell) => Find(monster, cell) is not null;

    /// <summary>Starts the engine of the saucer that waits for a monster on the cell onto which it steps.</summary>
    public void LightUp(MonsterPiece monster, BlockManager cell)
    {
        if (Find(monster, cell) is not { } exit)
            return;
        board.PlayClip("jellyMonRocketLightsOn", 0.1f);
        board.PlayClip("jellyMonRocketStart", 0.15f);
        exit.Saucer?.ShowReady(true);
    }

    /// <summary>The first monster that stands on its exit flies away, and the level is lost without a rescue offer.</summary>
    public IEnumerator<Wait> LetOneEscape()
    {
        if (_exits.Find(static exit => exit.Passenger is not null) is not { Passenger: { } monster } exit)
            yield break;
        board.PlayClip("jellyMonGoInRocket");
        board.BlackBgAnimForButterfly1();
        exit.Saucer?.FlyAway(board, monster);
        board.Motion.Leave(monster.Candy);
        board.Remove(exit.Cell, monster.Candy);
        yield return Wait.Seconds(SaucerView.LaughsAfter);

        var others = board.All<MonsterPiece>();
        others.ForEach(static other => other.Animate("longLaugh"));
        if (others.Count > 0)
        {
            board.PlayClip("jellyMonLaugh", 0.2f);
            board.PlayClip("jellyMonLaugh", 1);
        }
        board.PlayClip("jellyMonRocketReverse", 0.8f);
        board.PlayClip("jellyMonRocketGoingOut", 0.8f);
        yield return Wait.Seconds(2);
        yield return board.Start(board.Settle());
        board.Outcome.LoseForGood("txt_monster_escaped");
        board.Hud.HideControls();
    }

    private Exit? Find(MonsterPiece monster, BlockManager? cell) => _exits.Find(exit => exit.Cell == cell && exit.IsTop == monster.FliesUp);

    private void Add(BlockManager cell, bool isTop)
    {
        var saucer = board.SpawnView(isTop ? "Prefabs/GamePlay/rocket_animation_top" : "Prefabs/GamePlay/rocket_animation_bottom", cell._Block);
        _exits.Add(new Exit(cell, isTop, saucer?.Get<SaucerView>()));
    }

    /// <summary>Monsters on their exits laugh from time to time; the saucers without one go dark.</summary>
    private IEnumerator<Wait> Laugh()
    {
        while (true)
        {
            foreach (var exit in _exits)
            {
                exit.Passenger?.Animate("laugh");
                exit.Saucer.Live()?.ShowReady(exit.Passenger is not null);
            }
            if (!board.Outcome.askedOnce && !board.Outcome.gameOver && _exits.Exists(static exit => exit.Passenger is not null))
                board.PlayClip("jellyMonLaugh", 0.2f);
            yield return Wait.Seconds(LaughInterval);
        }
    }
}
