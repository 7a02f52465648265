using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;

namespace Tundrelle.Engine.Tests.Animation;

/// <summary>Notes what clips call and which states a machine goes through.</summary>
public sealed class ClipListener : Component, IStateBehaviour
{
    public List<string> Notes { get; } = [];

    [Bound]
    public void Ring(string what) => Notes.Add($"{what} {World.Frame}");

    public void StateEntered(StateMachine machine, MachineState state) => Notes.Add($"+{state}");

    public void StateLeft(StateMachine machine, MachineState state) => Notes.Add($"-{state}");
}

/// <summary>Writes a sheet of clips and reads it the way the game does.</summary>
public sealed class ClipFixture : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("clips").FullName;

    public ClipSheet Read(string text)
    {
        File.WriteAllText(Path.Combine(_folder, "sheet.xml"), text);
        return new ClipLibrary(_folder).Find("Sheet")!;
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
