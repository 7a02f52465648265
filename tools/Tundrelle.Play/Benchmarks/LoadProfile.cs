using Tundrelle.Game.Profile;

namespace Tundrelle.Play.Benchmarks;

/// <summary>From files with 5,000 level records to a ready profile.</summary>
internal sealed class LoadProfile : IBenchmark
{
    public string Name => "profile.load";

    public string Unit => "ms";

    public double Measure()
    {
        using var folder = new LargeProfile();
        double time = folder.Milliseconds(() => folder.Load());
        return UserProfile.lastUnlokedLevel == LargeProfile.Levels ? time : throw new InvalidOperationException("The records were not loaded.");
    }
}
