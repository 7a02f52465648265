namespace Tundrelle.Engine.Animation;

/// <summary>Advances all clip players of a world, in the order in which they became active.</summary>
internal sealed class ClipRunner(World world)
{
    private readonly List<IAnimated> _awake = [];

    public bool IsQuiet => _awake.Count == 0;

    public void Wake(IAnimated animated)
    {
        if (animated.IsListed)
            return;
        animated.IsListed = true;
        _awake.Add(animated);
    }

    public void Run(float step)
    {
        int kept = 0;
        // Players that become active meanwhile are appended and show their first frame in this step.
        for (int i = 0; i < _awake.Count; i++)
        {
            var animated = _awake[i];
            if (animated.IsAwake)
                Advance(animated, step);
            animated.IsListed = animated.IsAwake;
            if (animated.IsListed)
                _awake[kept++] = animated;
        }
        _awake.RemoveRange(kept, _awake.Count - kept);
    }

    private void Advance(IAnimated animated, float step)
    {
        try
        {
            animated.Advance(step);
        }
        catch (Exception error)
        {
            world.Log.Error($"{animated}", error);
        }
    }
}
