using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine;

/// <summary>A scene on its way; it takes the place of the present one at the end of the step.</summary>
public sealed class SceneLoad
{
    /// <summary>From 0 to 1.</summary>
    public float Progress => IsDone ? 1 : 0;

    public bool IsDone { get; internal set; }
}

public sealed partial class World
{
    private (string Name, SceneLoad Load)? _nextScene;

    /// <summary>The scene that was loaded last.</summary>
    public string SceneName { get; private set; } = "";

    /// <summary>Raised with the scene's name when all its objects stand.</summary>
    public event Action<string>? SceneLoaded;

    /// <summary>
    /// Replaces the scene by the one of that template, at the end of this step; the first scene of a world stands at once.
    /// Objects that were told to <see cref="SceneObject.KeepAcrossScenes"/> stay.
    /// </summary>
    public SceneLoad LoadScene([NamesContent(ContentKind.Template)] string name)
    {
        var load = new SceneLoad();
        _nextScene = (name, load);
        if (Frame == 0)
            ChangeScene();
        return load;
    }

    private void ChangeScene()
    {
        if (_nextScene is not var (name, load))
            return;
        _nextScene = null;
        foreach (var thing in Root.Children.ToArray())
        {
            if (!thing.IsKept)
                thing.DestroyNow();
        }
        SceneName = name;
        Spawn(name).Name = name;
        load.IsDone = true;
        SceneLoaded?.Invoke(name);
    }
}
