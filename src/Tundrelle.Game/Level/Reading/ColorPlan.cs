using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Decides which colours a level plays with and how often each comes, for the whole level or stretch by stretch.</summary>
internal sealed class ColorPlan
{
    private const int Unset = -1;
    private const int CandiesPerMove = 10;
    private const int FixedStretch = 15;

    /// <summary>The length of a stretch that names none.</summary>
    private const int UsualStretch = 10;

    /// <summary>Candies are drawn for this many moves at most, and again when they are used up. A level file may name any last move.</summary>
    private const int LongestStretch = 1000;

    private readonly GameProcess _session;
    private readonly LevelDocument _level;
    private readonly int[] _needed;

    public ColorPlan(GameProcess session, LevelDocument level)
    {
        _session = session;
        _level = level;
        _needed = NeededBy(level);
    }

    /// <summary>The move at which the present stretch ends.</summary>
    public int MoveInterval { get; private set; }

    public bool ProbabilityByMove => _level.Colors.Stages.Count > 0;

    public int StageCount => _level.Colors.Stages.Count;

    /// <summary>The colours that come in every game of a level, whichever random ones join them; ascending.</summary>
    public static int[] CertainIn(LevelDocument level)
    {
        var (stages, needed) = (level.Colors.Stages, NeededBy(level));
        bool allJoin = (stages.Count == 0 || level.Colors.OthersJoin) && level.Limits.Colors >= Candy.Colors;
        return [.. Enumerable.Range(1, Candy.Colors).Where(color => allJoin || needed.Contains(color) || stages.Any(stage => stage.Percents[color - 1] != 0))];
    }

    /// <summary>Sets the colours of the whole level.</summary>
    public void Begin()
    {
        if (ProbabilityByMove)
        {
            Enter(0);
            return;
        }
        float[] shares = new float[Candy.Colors];
        _session.ColorComb.Clear();
        foreach (int color in _needed)
            Add(shares, color);
        AddOthers(shares);
        Share(shares);
        Fill(shares, 0, FixedStretch);
    }

    /// <summary>Switches to the colours of a stretch; the colours that the level needs always stay in play.</summary>
    public void Enter(int stage)
    {
        if (stage >= StageCount)
            return;
        int start = MoveInterval;
        var (lastMove, percents) = _level.Colors.Stages[stage];
        MoveInterval = lastMove == 0 ? UsualStretch : lastMove;
        float[] shares = [.. percents.Select(static percent => percent < 0 ? Unset : (float)percent)];
        _session.ColorComb.Clear();
        _session.ColorComb.AddRange(Enumerable.Range(1, Candy.Colors).Where(color => shares[color - 1] != 0));
        foreach (int color in _needed.Where(color => !_session.ColorComb.Contains(color)))
            Add(shares, color);
        if (_level.Colors.OthersJoin)
            AddOthers(shares);
        Share(shares);
        // A stage that names no later move than the one before it still needs candies to share out.
        Fill(shares, start, MoveInterval > start ? MoveInterval : start + UsualStretch);
    }

    private void Add(float[] shares, int color)
    {
        _session.ColorComb.Add(color);
        shares[color - 1] = Unset;
    }

    /// <summary>Random colours join until the level has as many as it names.</summary>
    private void AddOthers(float[] shares)
    {
        int[] others = [.. Enumerable.Range(1, Candy.Colors).Except(_session.ColorComb)];
        _session.World.Rules.Shuffle(others);
        foreach (int color in others.Take(Math.Max(0, _level.Limits.Colors - _session.ColorComb.Count)))
            Add(shares, color);
    }

    /// <summary>Colours without a share of their own divide what the others leave.</summary>
    private static void Share(float[] shares)
    {
        int open = shares.Count(static share => share == Unset);
        float left = 100 - shares.Where(static share => share != Unset).Sum();
        for (int i = 0; i < shares.Length; i++)
        {
            if (shares[i] == Unset)
                shares[i] = left / open;
        }
    }

    private void Fill(float[] shares, int from, int to)
    {
        _session.ColorCombProb.Clear();
        _session.ColorCombProb.AddRange(shares);
        _session.CreateProbabilityPool(new BoardProbability(from, from + Math.Min(to - from, LongestStretch), shares, CandiesPerMove));
    }

    /// <summary>A level needs the colours that it orders and those that stand on its board or come from the top.</summary>
    internal static int[] NeededBy(LevelDocument level)
    {
        var ordered = level.Objectives.Orders.Select(static order => order.Kind + 1).Where(static color => color <= Candy.Colors);
        var entering = level.TopEntries.Select(static entry => entry.Kind switch
        {
            >= 12 and <= 18 => entry.Kind - 11,
            >= 19 and <= 25 => entry.Kind - 18,
            >= 27 and <= 33 => entry.Kind - 26,
            _ => 0,
        });
        // Diamonds and chargers may have a colour that nothing else on the board has.
        var standing = level.Grid.Cells.SelectMany(static row => row).Select(static cell => cell.Candy)
            .Where(static candy => candy is not (>= 100 and <= 106 or >= 167)).Select(StartColors.ColorOf);
        return [.. ordered.Concat(entering).Concat(standing).Where(static color => color > 0).Distinct()];
    }
}
