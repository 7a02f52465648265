using Tundrelle.Engine.Binding;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>
/// The buttons for the privacy policy and the terms of service. They open the configured address or the pages that ship with the
/// game; with neither they are hidden.
/// </summary>
public sealed class LegalLinks : Component
{
    private const float Delay = 0.4f;

    private static string Address => KeyManager.Instance.GetFieldValue_string("PrivacyURL", "");

    [Bound]
    public void OnPrivacyButtonPressed() => Open("privacy");

    [Bound]
    public void OnTermButtonPressed() => Open("terms");

    protected override void OnEnable()
    {
        Object.Find("btn-privacy")?.Active = Exists("privacy");
        Object.Find("btn-terms")?.Active = Exists("terms");
        Object.Active = Object.Children.Any(static button => button.Active);
    }

    private bool Exists(string page) => Address.Length > 0 || World.Web.HasPage(page);

    private void Open(string page)
        => GameUIController.instance.AnswerTap(this, () => _ = World.Web.Open($"{Address}#{page}/") || World.Web.OpenPage(page), Delay);
}
