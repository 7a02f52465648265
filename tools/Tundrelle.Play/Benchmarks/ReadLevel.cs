using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Parsing a level document and building its board.</summary>
internal sealed class ReadLevel : IBenchmark
{
    public string Name => "level.read";

    public string Unit => "ms";

    public double Measure()
    {
        string text = PlainLevel.Document.Write();
        return 1000 / Speed.Rate(() => Read(text), TimeSpan.FromSeconds(0.4));
    }

    private static void Read(string text)
    {
        var panel = new World().Root;
        panel.Add<GameProcess>();
        panel.Add<GamePlay>();
        panel.Add<LevelReader>().ReadLevel(LevelDocument.Read(text, "plain level"), "plain level");
    }
}
