using Tundrelle.Game.Profile.Lives;

namespace Tundrelle.Game.Screens.Lives;

/// <summary>One place for each life, its children in order. A place's "img-heart" shows while the player has that life, and pops in when it comes.</summary>
public sealed class HeartRow : Component
{
    protected override void OnEnable()
    {
        LifeController.OnLifeCountUpdatedEvent += Show;
        Show(LifeController.instance.livesCount, isFull: false);
    }

    protected override void OnDisable() => LifeController.OnLifeCountUpdatedEvent -= Show;

    private void Show(int count, bool isFull)
    {
        foreach (var (index, place) in Object.Children.Index())
            place.Find("img-heart")?.Active = index < count;
    }
}
