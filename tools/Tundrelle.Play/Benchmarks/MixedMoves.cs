using Tundrelle.Play.Games;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Moves per second over whole games of the sample levels of all elements, one after another.</summary>
internal sealed class MixedMoves : IBenchmark
{
    public string Name => "moves.mixed";

    public string Unit => "moves/s";

    public double Measure()
    {
        LevelChoice[] levels = [.. LevelChoice.AllSamples()];
        int games = 0;
        LevelGame? game = null;
        return Speed.Rate(Play, TimeSpan.FromSeconds(1.5));

        void Play()
        {
            for (; game is null || game.IsOver; games++)
                game = new LevelGame(levels[games % levels.Length], seed: (ulong)games);
            if (SimplePlayer.Choose(game.Board) is not { } move || !game.Move(move))
                throw new InvalidOperationException("The level came to a halt.");
        }
    }
}
