using Tundrelle.Game.Board.Hints;

namespace Tundrelle.Play.Benchmarks;

/// <summary>One search for all moves of a full board.</summary>
internal sealed class FindMoves : IBenchmark
{
    public string Name => "moves.find";

    public string Unit => "ms";

    public double Measure()
    {
        var finder = new MoveFinder(PlainLevel.Open());
        return 1000 / Speed.Rate(() => finder.Search(oneSpecialIsEnough: false), TimeSpan.FromSeconds(0.2));
    }
}
