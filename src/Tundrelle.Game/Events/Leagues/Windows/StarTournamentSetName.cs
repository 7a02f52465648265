using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Forms;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Asks for the name that the leaderboards of both kinds show.</summary>
public sealed class StarTournamentSetName : LeagueWindow
{
    private const int ShortestName = 2;

    public TextField MessageText { get; set; } = null!;

    public Button SendButton { get; set; } = null!;

    internal static bool HasName => UserProfile.instance is { } profile && profile.GetUserNameAvatar() != profile.GetShortUniqueId();

    [Bound]
    public void OnValueChange(string text) => Form.EnableSending(SendButton, text.Trim().Length >= ShortestName);

    /// <summary>The Enter key also leads here.</summary>
    [Bound]
    public void OnSendPressed()
    {
        if (!SendButton.IsInteractable)
            return;
        string name = MessageText.Text;
        Answer(() =>
        {
            UserProfile.instance?.SetUserName(name);
            Manager.Running?.SendUserName();
            Close();
        });
    }

    protected override void OnFirstFrame()
    {
        OnValueChange(MessageText.Text);
        MessageText.Focus();
        LeaguePopups.DisplayFirstlaunchLeagueEntry();
    }
}
