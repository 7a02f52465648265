namespace Tundrelle.Engine.Storage;

/// <summary>Collects what a step has changed and hands it to the store as one transaction, so a kill keeps all of it or none.</summary>
public sealed class SaveQueue
{
    private readonly IStore _store;
    private readonly List<ISaveSource> _changed = [];
    private readonly Queue<Action> _afterCommit = new();

    internal SaveQueue(IStore store) => _store = store;

    public void Add(ISaveSource source)
    {
        if (!_changed.Contains(source))
            _changed.Add(source);
    }

    /// <summary>Runs work at the end of the step, once the store has been handed what the step changed.</summary>
    public void Then(Action work) => _afterCommit.Enqueue(work);

    internal void Commit()
    {
        Write();
        while (_afterCommit.TryDequeue(out var work))
            work();
    }

    private void Write()
    {
        if (_changed.Count == 0)
            return;
        var files = new List<StoredFile>();
        foreach (var source in _changed)
            files.AddRange(source.TakeSnapshot());
        _changed.Clear();
        _store.WriteTogether(files);
    }
}
