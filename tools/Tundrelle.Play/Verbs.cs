/*
 * Builds the command tree of the program: the collection initializer adds each entry to the root
 * as a subcommand, which the parser then finds by its name.
 */
using System.CommandLine;
using Tundrelle.Play.Benchmarks;
using Tundrelle.Play.Checks;
using Tundrelle.Play.Cloud;
using Tundrelle.Play.Damage;
using Tundrelle.Play.Games;
using Tundrelle.Play.Journeys;
using Tundrelle.Play.Judging;
using Tundrelle.Play.Making;
using Tundrelle.Play.Soak;

namespace Tundrelle.Play;

internal static class Verbs
{
    /// <summary>
    /// Each call constructs new commands, and a verb adds its options in its constructor, so none
    /// are shared between two trees. The cloud entry comes from a factory method instead of a
    /// constructor.
    /// </summary>
    public static RootCommand All() => new("Runs Tundrelle without a window: plays levels, checks content, measures speed")
    {
        new CheckCommand(),
        new LessonsCommand(),
        new BenchCommand(),
        new PlayCommand(),
        new JudgeCommand(),
        new JourneyCommand(),
        new MakeCommand(),
        new TryCommand(),
        new ShowCommand(),
        new GroupCommand(),
        new RecordCommand(),
        new ReplayCommand(),
        new SoakCommand(),
        new DamageCommand(),
        CloudCommand.Group(),
    };
}
