using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Screens.Menu;

/// <summary>The girl on the menu: she greets the player, and then finds something new to do every few seconds.</summary>
public sealed class MenuGirl : Decoration
{
    private const float GreetingDelay = 0.9f;
    private const float ActInterval = 4.5f;

    private static readonly string[] s_acts = ["Girl_Hi", "Girl_Offer", "Girl_Extreme_Happy", "Girl_Bell_Total", "Girl_Present"];

    private int _acts;

    private Skeleton Figure => Object.GetBelow<Skeleton>(true)!;

    public void Cheer()
    {
        CancelCalls();
        Figure.Play("Girl_Extreme_Happy");
    }

    protected override void OnEnable()
    {
        Figure.Completed += Rest;
        Later(GreetingDelay, () => Figure.Play(s_acts[_acts++ % s_acts.Length]), ActInterval);
    }

    protected override void OnDisable()
    {
        Figure.Completed -= Rest;
        CancelCalls();
    }

    private void Rest(string ended)
    {
        if (s_acts.Contains(ended))
            Figure.Play("Girl_Idle", loops: true);
    }
}
