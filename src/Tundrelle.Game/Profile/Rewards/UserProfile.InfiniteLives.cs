using Tundrelle.Game.Profile.Lives;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public Action? InfiniteLivesGranted;
    }

    /// <summary>A period of infinite lives was started or extended, or is another player's.</summary>
    public static event Action? OnInfiniteLivesGranted
    {
        add => Static.InfiniteLivesGranted += value;
        remove => Static.InfiniteLivesGranted -= value;
    }

    /// <summary>Starts a period of infinite lives, or extends the running one from its end, and fills the lives.</summary>
    public void InFinteLife(long seconds)
    {
        InfiniteLives.Extend(World, seconds);
        LifeController.instance.RefillLifeOnInfiniteEnergy();
        Static.InfiniteLivesGranted?.Invoke();
    }

    /// <inheritdoc cref="LifeController.ChangePlayer"/>
    internal void ChangeLives(string? formerId, string id)
    {
        LifeController.instance.ChangePlayer(formerId, id);
        Static.InfiniteLivesGranted?.Invoke();
    }
}
