using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine;

/// <summary>A pending scene change, which happens at the end of the step.</summary>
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

    /// <summary>Raised with the scene's name once all its objects exist.</summary>
    public event Action<string>? SceneLoaded;

    /// <summary>
    /// Replaces the scene with that template at the end of this step; a world's first scene loads at once. Objects marked with
    /// <see cref="SceneObject.KeepAcrossScenes"/> stay.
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
        // The new scene is drawn before its first step.
        Layout.Run();
    }
}
