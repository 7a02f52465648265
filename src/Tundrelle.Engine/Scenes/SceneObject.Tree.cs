using Tundrelle.Engine.Binding;

namespace Tundrelle.Engine.Scenes;

public sealed partial class SceneObject
{
    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => _children;

    /// <summary>The index among the parent's children; a later one is drawn over an earlier one.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
                return;
            Parent._children.RemoveReference(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.Rect?.ReportContentChange();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>Reparents the object (null: to the scene root), keeping either its world or its local transform.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        parent ??= World.RootOrNull;
        if (parent == Parent)
            return;
        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"{Path} cannot become a child of its own part {parent!.Path}.");
        }
        var (position, angle, scale) = keepWorld ? (Position, Angle, WorldScale) : default;
        Detach();
        Attach(parent);
        MarkMoved();
        if (keepWorld)
        {
            Position = position;
            Angle = angle;
            WorldScale = scale;
        }
        Rect?.ParentChanged();
        RefreshActive();
    }

    /// <summary>Moves the object to the scene root and keeps it when the scene changes.</summary>
    public void KeepAcrossScenes()
    {
        SetParent(null);
        IsKept = true;
    }

    internal bool IsKept { get; private set; }

    /// <summary>The child at the end of a path "a/b/c", step by step through direct children, inactive ones included.</summary>
    public SceneObject? Find([NamesContent(ContentKind.Node)] string path)
    {
        var at = this;
        foreach (var step in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(step);
            SceneObject? next = null;
            foreach (var child in at._children)
            {
                if (name.SequenceEqual(child.Name))
                {
                    next = child;
                    break;
                }
            }
            if (next is null)
                return null;
            at = next;
        }
        return at;
    }

    /// <summary>The component on the child at the end of a path, or null when either is missing.</summary>
    public T? Find<T>([NamesContent(ContentKind.Node)] string path) where T : class => Find(path)?.Get<T>();

    /// <summary>The first object of that name at any depth below this one, in tree order.</summary>
    public SceneObject? FindBelow([NamesContent(ContentKind.Node)] string name, bool alsoInactive = true)
    {
        foreach (var child in _children)
        {
            if (!alsoInactive && !child.IsActiveInScene)
                continue;
            if (child.Name == name)
                return child;
            if (child.FindBelow(name, alsoInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Sets the layer of this object and everything below it.</summary>
    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in _children)
            child.SetLayerBelow(layer);
    }

    private void Attach(SceneObject? parent)
    {
        Parent = parent;
        parent?._children.Add(this);
        parent?.Rect?.ReportContentChange();
    }

    private void Detach()
    {
        Parent?._children.RemoveReference(this);
        Parent?.Rect?.ReportContentChange();
        Parent = null;
    }
}
