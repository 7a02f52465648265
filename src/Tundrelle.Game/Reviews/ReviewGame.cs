using Tundrelle.Engine.Binding;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>Asks whether the player likes the game. A yes leads to the rate prompt, a no to the feedback form.</summary>
public sealed class ReviewGame : Popup, IWindowClosed
{
    private RateRefusal? _refusal = RateRefusal.Later;

    [Bound]
    public void OnLikePressed() => Answer(() => GoOn(nameof(RateusScreen), null));

    [Bound]
    public void OnDislikePressed() => Answer(() => GoOn(nameof(ReviewFeedback), RateRefusal.Disliked));

    public void OnWindowClosed()
    {
        if (_refusal is { } refusal)
            RateUs_Manage.Postpone(refusal);
    }

    protected override void OnFirstFrame() => Object.PlaySound("reviewQuestion");

    private void GoOn([NamesContent(ContentKind.Template, StackManager.Folder)] string window, RateRefusal? refusal)
    {
        _refusal = refusal;
        Close();
        Open(window);
    }
}
