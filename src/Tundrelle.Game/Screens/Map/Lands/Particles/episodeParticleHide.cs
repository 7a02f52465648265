using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Lands.Particles;

/// <summary>Shows particles only while a certain window is on top; it follows the stack a second late.</summary>
public sealed class episodeParticleHide : Decoration
{
    private const float Delay = 1;

    public SceneObject ParticleContainer { get; set; } = null!;

    public string PopupToCheck { get; set; } = "EpisodeScreen";

    /// <summary>The particles also need the HUD's offer of moves for a video.</summary>
    public bool isFromGamePlay { get; set; }

    protected override void OnEnable()
    {
        StackManager.OnScreenStatusUpdatedEvent += OnStackChanged;
        Later(Delay, ShowOrHide);
    }

    protected override void OnDisable() => StackManager.OnScreenStatusUpdatedEvent -= OnStackChanged;

    private void OnStackChanged(bool isOpen, string window) => Later(Delay, ShowOrHide);

    private void ShowOrHide() => ParticleContainer.Active = StackManager.instance.PeekScreenName() == PopupToCheck
        && (!isFromGamePlay || LevelScreenEvents.Current.CheckforVideoMoves?.Invoke() == true);
}
