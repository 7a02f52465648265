using System.CommandLine;

namespace Tundrelle.Play.Tests;

internal static class CommandLine
{
    /// <summary>Runs a command and returns the lines that it printed.</summary>
    public static (int ExitCode, string[] Lines) Run(params string[] arguments)
    {
        var output = new StringWriter();
        int exitCode = Verbs.All().Parse(arguments).Invoke(new InvocationConfiguration { Output = output, Error = output });
        return (exitCode, output.ToString().TrimEnd().Split(Environment.NewLine));
    }
}
