namespace Tundrelle.Game.Ui.Transitions;

/// <summary>Shows one of the six pictures of a loading screen, its children "Loading-Content-1" to "-6".</summary>
public sealed class LoadingPictures : Component
{
    public const int Count = 6;

    /// <summary>Draws a picture each time it is enabled. Otherwise the screen around it chooses.</summary>
    public bool drawsWhenShown { get; set; } = true;

    /// <returns>The number of the picture.</returns>
    public int ShowAny()
    {
        int number = World.Looks.Range(1, Count + 1);
        Show(number);
        return number;
    }

    public void Show(int number)
    {
        for (int picture = 1; picture <= Count; picture++)
            Object.Find($"Loading-Content-{picture}")?.Active = picture == number;
    }

    protected override void OnEnable()
    {
        if (drawsWhenShown)
            ShowAny();
    }
}
