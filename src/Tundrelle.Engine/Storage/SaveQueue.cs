namespace Tundrelle.Engine.Storage;

/// <summary>Collects what a step has changed and hands it to the store as one transaction, so a kill keeps all of it or none.</summary>
public sealed class SaveQueue
{
    private readonly IStore _store;
    private readonly List<ISaveSource> _changed = [];

    internal SaveQueue(IStore store) => _store = store;

    public void Add(ISaveSource source)
    {
        if (!_changed.Contains(source))
            _changed.Add(source);
    }

    internal void Commit()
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
