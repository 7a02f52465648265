using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Animation;

/// <summary>
/// A file of clips that belong together, with the states of a state machine and the parts of a character if it has some.
/// </summary>
public sealed class ClipSheet
{
    private readonly Dictionary<string, Clip> _clips = new(StringComparer.Ordinal);
    private readonly Dictionary<string, MachineState> _states = new(StringComparer.Ordinal);

    internal ClipSheet(string name, string file)
    {
        Name = name;
        File = file;
    }

    public string Name { get; }

    public string File { get; }

    public IReadOnlyCollection<Clip> Clips => _clips.Values;

    /// <summary>Errors in the file. The valid parts still work.</summary>
    public List<ContentFault> Faults { get; } = [];

    /// <summary>The pictures that the file refers to, with their line numbers.</summary>
    public List<(string Picture, int Line)> Pictures { get; } = [];

    /// <summary>The initial state of a state machine.</summary>
    internal MachineState? FirstState { get; private set; }

    /// <summary>Transitions that apply in every state.</summary>
    internal List<Transition> FromAnywhere { get; } = [];

    internal CharacterParts? Parts { get; set; }

    public Clip? Find(string clip) => _clips.GetValueOrDefault(clip);

    public MachineState? FindState(string state) => _states.GetValueOrDefault(state);

    internal bool Add(Clip clip) => _clips.TryAdd(clip.Name, clip);

    internal bool Add(MachineState state)
    {
        FirstState ??= state;
        return _states.TryAdd(state.Name, state);
    }

    public override string ToString() => Name;
}
