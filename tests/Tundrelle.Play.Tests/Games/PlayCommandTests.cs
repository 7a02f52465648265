using System.CommandLine;
using Xunit;

namespace Tundrelle.Play.Tests.Games;

public class PlayCommandTests
{
    [Theory]
    [InlineData("25,25,25,25", "100,0,0,0", "ColorProb")]
    [InlineData("<BlockTag>46", "<BlockTag>49", "BlockTag")]
    public void A_refused_level_is_reported_with_its_reason(string text, string damage, string reason)
    {
        string folder = Directory.CreateTempSubdirectory("play").FullName;
        string file = Path.Combine(folder, "level.xml");
        File.WriteAllText(file, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Games", "Recorded", "specials.xml")).Replace(text, damage));
        var errors = new StringWriter();

        int exitCode = Verbs.All().Parse(["play", "--file", file]).Invoke(new InvocationConfiguration { Error = errors });

        Directory.Delete(folder, recursive: true);
        Assert.Equal(1, exitCode);
        Assert.Contains(reason, errors.ToString());
    }
}
