using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>A popup that shows the event's boxes one at a time, with buttons to turn the page.</summary>
public abstract class GiftPages : GiftWindow
{
    public GiftStage? stage { get; set; }

    public Label? levelInfoText { get; set; }

    public SceneObject? btnLeft { get; set; }

    public SceneObject? btnRight { get; set; }

    public int currentGiftIndex { get; protected set; }

    protected IReadOnlyList<LevelGiftEventRewards> Pages { get; set; } = [];

    [Bound]
    public void OnLeftButtonClicked() => Turn(-1);

    [Bound]
    public void OnRightButtonClicked() => Turn(1);

    protected abstract void SetGiftRewards(LevelGiftEventRewards page);

    protected void ShowPageButtons() => (btnLeft!.Active, btnRight!.Active) = (currentGiftIndex > 0, currentGiftIndex < Pages.Count - 1);

    protected void UpdateGiftbox()
    {
        ShowPageButtons();
        var page = Pages[currentGiftIndex];
        levelInfoText!.setTextWithID("txtGiftEventScreen", new TextFormation("###", GiftStage.Highlight(page.ShownLevel)));
        SetGiftRewards(page);
    }

    private void Turn(int pages) => Answer(() =>
    {
        currentGiftIndex = Math.Clamp(currentGiftIndex + pages, 0, Pages.Count - 1);
        UpdateGiftbox();
        stage!.Object.RestartTween("turn", below: true);
    }, delay: 0);
}
