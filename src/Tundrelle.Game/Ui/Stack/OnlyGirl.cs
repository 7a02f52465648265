using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Ui.Stack;

/// <summary>Nobody sees the girl twice: while a window shows her, she fades out of everything below it.</summary>
public sealed class OnlyGirl : Decoration, IEveryTick
{
    private const string Girl = "girl";
    private const float FadeSeconds = 0.2f;

    /// <summary>Her figures in the open windows, the top window first. One may be hidden, or belong to the other layout.</summary>
    private readonly List<(Skeleton Figure, SceneObject Window)> _figures = [];
    private readonly List<SceneObject> _windows = [];

    public void Tick()
    {
        var open = StackManager.instance.GameWindowStack;
        if (!_windows.SequenceEqual(open))
            Look(open);
        SceneObject? holder = null;
        foreach (var (figure, window) in _figures)
        {
            if (figure.IsDestroyed)
                continue;
            if (holder is null && figure.IsRunning && figure.Object.WorldScale.X > 0)
                holder = window;
            float alpha = holder is null || holder == window ? 1 : 0;
            if (figure.Alpha != alpha)
                figure.Alpha = Math.Clamp(figure.Alpha + MathF.CopySign(World.Delta / FadeSeconds, alpha - figure.Alpha), 0, 1);
        }
    }

    private void Look(IReadOnlyList<SceneObject> open)
    {
        _windows.Clear();
        _windows.AddRange(open);
        _figures.Clear();
        foreach (var window in open.Reverse())
            _figures.AddRange(window.GetAllBelow<Skeleton>(alsoInactive: true).Where(static figure => figure.Character?.Name == Girl).Select(figure => (figure, window)));
    }
}
