using System.CommandLine;
using Tundrelle.Levels;

namespace Tundrelle.Play.Making;

/// <summary>The option that names the sources of the levels. Commands read those directly, so a changed layout needs no build.</summary>
internal sealed class SourceOption : Option<string>
{
    public SourceOption() : base("--source")
    {
        Description = "The folder with the layouts and lines";
        DefaultValueFactory = _ => Path.Combine("content", "levels");
    }

    public LevelSources Read(ParseResult arguments) => arguments.GetRequiredValue(this) is var folder && Directory.Exists(folder)
        ? new LevelSources(folder)
        : throw new UsageException($"There is no folder {folder}. Run this in the repository's root, or give --source.");
}
