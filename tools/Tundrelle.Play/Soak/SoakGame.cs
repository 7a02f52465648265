using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Elements.Bomb;
using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Board.Elements.SurpriseCandy;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Ui;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Soak;

/// <summary>One random level, played with random swaps and taps; every second one with powers too.</summary>
internal sealed class SoakGame
{
    private const int LongestGame = 60;

    /// <summary>About once in this many moves a combo is granted while the move is still running.</summary>
    private const int MovesPerCombo = 30;

    /// <summary>One game in this many also has the pieces that no level file can place.</summary>
    private const int GamesPerSeason = 4;

    /// <summary>Seconds until removed candies are ready for use again.</summary>
    private const double RecyclingTime = 0.5;

    private readonly Chance _chance;
    private readonly LevelGame _game;
    private readonly PowerFuzzer? _powers;
    private readonly bool _isSeason;
    private string _move = "the start";
    private string _before = "";

    /// <param name="elements">What the level holds; any mix when none is given.</param>
    /// <param name="isSeen">Views, clips and effects run as in a window.</param>
    public SoakGame(ulong seed, IReadOnlyList<Element>? elements = null, bool isSeen = false)
    {
        _chance = new Chance(~seed);
        Level = RandomLevel.Make(_chance, elements ?? []);
        bool withPowers = seed % 2 == 0;
        _game = new LevelGame(new LevelChoice("random level", 1, Level), seed, isSeen, withPowers, equip: Equip);
        _powers = withPowers ? new PowerFuzzer(_game, _chance) : null;
        _isSeason = elements is null or [] && _chance.Range(0, GamesPerSeason) == 0;
    }

    public LevelDocument Level { get; }

    public int Moves => _game.Moves;

    /// <summary>The state hash of the board before each move so far.</summary>
    public List<ulong> Hashes { get; } = [];

    /// <summary>Plays the level of a finished game once more with all that a window shows; a fault or the first difference, or null.</summary>
    public static string? PlaySeen(ulong seed, IReadOnlyList<Element>? elements, SoakGame unseen)
    {
        var seen = new SoakGame(seed, elements, isSeen: true);
        if (seen.Play() is { } fault)
            return $"while seen, {fault}";
        int same = seen.Hashes.Zip(unseen.Hashes).TakeWhile(static pair => pair.First == pair.Second).Count();
        return seen.Hashes.SequenceEqual(unseen.Hashes) ? null : $"the game differs after {same} rounds when it is seen";
    }

    /// <summary>What went wrong, with the move and the board before it; null when nothing did.</summary>
    public string? Play()
    {
        string? fault = null;
        while (fault is null && !_game.IsOver && Moves < LongestGame)
            fault = PlayRound();
        fault ??= _game.Problems.FirstOrDefault() ?? _powers?.FindFault();
        return fault is null ? null : $"{_move}: {fault}\n{BoardText.Write(_game.Board)}\n\nThe board before:\n{_before}";
    }

    /// <summary>Checks the board and plays until it is still again.</summary>
    private string? PlayRound()
    {
        _game.World.Run(RecyclingTime);
        if (!LevelWatch.IsOpen)
            return Settle();
        if ((_game.Problems.FirstOrDefault() ?? BoardCheck.FindFault(_game.Board, GameProcess.instance!) ?? _powers?.FindFault()) is { } fault)
            return fault;
        if (_isSeason)
        {
            AddVisitor(_game.Board);
            if (!_game.Settle())
                return "the board does not come to rest with its visitor";
            if (_game.IsOver)
                return null;
        }
        Hashes.Add(_game.Hash);
        _before = BoardText.Write(_game.Board);
        var next = Choose(_game.Board);
        _move = $"move {Moves}, {next}";
        if (_powers is null || _chance.Range(0, 3) > 0)
            MakeMove(next);
        else if (PlayPowers(_powers, next) is { } stuck)
            return stuck;
        return Settle();
    }

    private string? Settle() => _game.Settle() ? null : "the board does not come to rest";

    private void MakeMove(PlayerMove move)
    {
        _game.Begin(move);
        if (_chance.Range(0, MovesPerCombo) == 0)
            _game.Board.Start(_game.Board.Combo.Grant());
    }

    /// <summary>Uses powers on the still board, or half of the time in the middle of a move.</summary>
    private string? PlayPowers(PowerFuzzer powers, PlayerMove move)
    {
        bool isInMove = _chance.Coin();
        if (isInMove)
            _game.Begin(move);
        string? stuck = powers.Play();
        _move = $"{(isInMove ? _move : $"before move {Moves}")}, {string.Join(", ", powers.Actions)}";
        return stuck;
    }

    /// <summary>Every third level starts with some boosters and trophy powers.</summary>
    private void Equip(GameProcess session)
    {
        if (_chance.Range(0, 3) > 0)
            return;
        foreach (var kind in Enum.GetValues<GameRewardType>())
        {
            if (PowerId.IsBooster((int)kind) && _chance.Coin())
                session.powerDetails.Add(_chance.Coin() ? PowerDetails.Chosen(kind) : PowerDetails.Free(kind));
            if (_chance.Range(0, 4) == 0)
                session.TrophyPowerDetails.Add(PowerDetails.Free(kind, _chance.Range(1, 3)));
        }
    }

    /// <summary>Turns a plain candy into a ghost or, more rarely, into a countdown bomb or a surprise candy.</summary>
    private void AddVisitor(GamePlay board)
    {
        if (board.Cells.Where(static cell => cell is { _BlockType.IsPlayable: true, _Candy.IsPlain: true }).ToArray() is not [_, ..] cells)
            return;
        var cell = _chance.Pick(cells);
        var candy = cell._Candy!;
        switch (_chance.Range(0, 8))
        {
            case 0:
                board.Elements.Get<BombElement>().GenerateBomb(candy);
                break;
            case 1:
                board.Elements.Get<SurpriseCandyElement>().GenerateSurprisePowerCandy(candy, candyNo: 0, _chance.Range(1, 4));
                break;
            default:
                board.Elements.Get<GhostElement>().GenerateGhostCandy(candy);
                break;
        }
        // It may have come to stand in a line.
        board.Work.LookAgain(cell);
        InputController.instance.DisableInput();
        board.Start(board.afterMove(countMove: false, affected: true));
    }

    /// <summary>A matching move, a tap, or a swap of any two neighbours.</summary>
    private PlayerMove Choose(GamePlay board)
    {
        var finder = new MoveFinder(board);
        finder.Search(oneSpecialIsEnough: false);
        var moves = finder.NormalMatchProbability;
        if (moves.Count > 0 && _chance.Coin())
        {
            var move = _chance.Pick(moves);
            return PlayerMove.Of(move.CurrentBlock, move.SwapingBlock);
        }
        var cell = _chance.Pick(_chance.Pick(board._BlockList));
        return PlayerMove.Of(cell, _chance.Range(0, 5) == 0 ? cell : _chance.Pick(cell._AdjacentBlocks));
    }
}
