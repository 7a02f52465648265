namespace Tundrelle.Content;

/// <summary>Reports faults in content files in the form that the build shows as an error or warning in that file.</summary>
internal static class Fault
{
    public static void Report(string file, string text) => Console.Error.WriteLine($"{file}: error: {text}");

    public static void Report(string file, int line, string text) => Console.Error.WriteLine($"{file}({line}): error: {text}");

    public static void Warn(string file, string text) => Console.Error.WriteLine($"{file}: warning: {text}");
}
