using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Social.Standings;

/// <summary>One person in a level's ranking, with a button that sends them their life of the day.</summary>
public sealed class RankCard : Component
{
    private string _id = "";

    public SceneObject lifeButton { get; set; } = null!;

    public bool IsOwn => _id == FacebookManager.MeId;

    private static FacebookManager Manager => FacebookManager.instance;

    public void Show(FriendsLevelData entry, int rank, bool isAlone)
    {
        _id = entry.FB_Id;
        Object.Name = $"rank-{rank}";
        FacebookImageUpdator.Show(Object, _id);
        Part("Text-rank").Get<Label>()!.Text = rank.ToString(CultureInfo.InvariantCulture);
        Part("Text-score").Get<Label>()!.Text = entry.LevelScore.ToString("N0", CultureInfo.InvariantCulture);
        Part("Text-name").Get<Label>()!.Text = Label.Literal(Manager.Find(_id)?.FirstName ?? (IsOwn ? LocaleManager.instance.GetTextFromID("txtYou") : ""));
        Part("Image-Crown").Active = rank == 1 && !isAlone;
        Part("Image-Rays").Active = IsOwn;
        lifeButton.Active = Manager.canSendLife(_id);
    }

    [Bound]
    public void SendLifeButtonClicked() => GameUIController.instance.AnswerTap(this, () =>
    {
        if (LoginToFacebook.Require())
            Manager.SendAppRequest(RequestKind.SendLife, [_id], OnSuccessfulMessageSent);
    });

    private SceneObject Part(string name) => Object.FindBelow(name)!;

    private void OnSuccessfulMessageSent(IReadOnlyList<string> reached)
    {
        if (reached.Count == 0 || IsDestroyed)
            return;
        lifeButton.Active = false;
        Part("sent").Active = true;
        Object.PlaySound("friendsSent");
    }
}
