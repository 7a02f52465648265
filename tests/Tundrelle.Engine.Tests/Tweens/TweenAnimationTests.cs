using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Tests.Ui;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Tweens;

public class TweenAnimationTests
{
    private readonly World _world = new();

    [Fact]
    public void Tweens_of_an_id_play_on_the_active_objects_below_and_begin_at_their_start_at_once()
    {
        var window = new SceneObject(_world, "window");
        var shown = Panel("shown", window);
        var hidden = Panel("hidden", window);
        hidden.Active = false;

        window.RestartTween("0", below: true);

        Assert.Equal(new Vector2(-300, 0), shown.Rect!.AnchoredPosition);
        Assert.Equal(Vector2.Zero, hidden.Rect!.AnchoredPosition);
        _world.Run(0.3);
        Assert.Equal(new Vector2(20, 0), shown.Rect.AnchoredPosition);
    }

    [Fact]
    public void A_new_end_holds_from_the_next_play_and_the_end_is_told_once_a_play()
    {
        var panel = Panel("panel", null);
        var tween = panel.Get<TweenAnimation>()!;
        tween.AtEnd = BoundCall.Parse("LogClick");
        var log = panel.Add<CallLog>();
        tween.Restart();
        tween.To = new Vector2(90, 5);
        tween.Restart();
        _world.Run(0.3);
        Assert.Equal(new Vector2(90, 5), panel.Rect!.AnchoredPosition);
        Assert.Single(log.Calls);
    }

    [Fact]
    public void A_tween_ends_those_that_another_id_started_before_it()
    {
        var panel = new SceneObject(_world, "panel");
        panel.Add(new TweenAnimation { Id = "pop", Kind = TweenKind.Scale, To = 2, Seconds = 0.4f, PlaysWhenShown = true });
        panel.Add(new TweenAnimation { Id = "fade", Kind = TweenKind.Scale, To = 3, Delay = 0.4f, Seconds = 0.2f, PlaysWhenShown = true });
        _world.Run(0.4);
        Assert.Equal(2, panel.LocalScale.X, 0.01);
        _world.Run(0.3);
        Assert.Equal(3, panel.LocalScale.X);

        panel.RestartTween("pop");
        panel.Add(new TweenAnimation { Id = "hide", Kind = TweenKind.Scale, To = 0, Seconds = 0.1f });
        panel.RestartTween("hide");
        _world.Run(1);
        Assert.Equal(0, panel.LocalScale.X);
    }

    private SceneObject Panel(string name, SceneObject? parent)
    {
        var panel = new SceneObject(_world, name, parent);
        panel.Add<Rectangle>();
        panel.Add(new TweenAnimation { Id = "0", From = -300, To = 20, Seconds = 0.2f, Delay = 0.05f });
        panel.Add(new TweenAnimation { Id = "1", To = 500 });
        return panel;
    }
}
