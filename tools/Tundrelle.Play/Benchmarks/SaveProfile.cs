using Tundrelle.Game.Profile;
using Tundrelle.Game.Samples;

namespace Tundrelle.Play.Benchmarks;

/// <summary>The time on the game's thread to store one win beside 5,000 level records, including the step that hands it to the store.</summary>
internal sealed class SaveProfile : IBenchmark
{
    public string Name => "profile.save";

    public string Unit => "ms";

    public double Measure()
    {
        using var folder = new LargeProfile();
        var profile = folder.Load();
        return folder.Milliseconds(() =>
        {
            int level = UserProfile.lastUnlokedLevel++;
            profile.CreatenodeWithDefaultValue(level + 1, "");
            profile.UpdateLevelData(SampleProgress.Win(level), doSaveXML: true, "");
            profile.World.Preferences.AddInt(StoredKeys.TotalCompletedLevelsForPowers);
            profile.World.Step();
        });
    }
}
