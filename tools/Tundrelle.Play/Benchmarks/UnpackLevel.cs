using Tundrelle.Game;
using Tundrelle.Game.Level.Sources;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Taking a level out of its open bundle and parsing it.</summary>
internal sealed class UnpackLevel : IBenchmark
{
    public string Name => "level.unpack";

    public string Unit => "ms";

    public double Measure()
    {
        var bundle = new LevelBundle(ShippedContent.All.Files, AssetBundleLoader.NormalLevels);
        return 1000 / Speed.Rate(() => bundle.Load("Level-5000"), TimeSpan.FromSeconds(0.4));
    }
}
