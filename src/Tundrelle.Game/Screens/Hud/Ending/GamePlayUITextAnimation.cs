using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>Picks, once, the word of praise and the ice cream for a won level, and lets the girl say the word.</summary>
public sealed class GamePlayUITextAnimation : Component
{
    private const float VoiceDelay = 0.5f;

    public bool doChangeImage { get; set; } = true;

    public Image? Treat { get => field.Live(); set; }

    protected override void OnEnable()
    {
        if (!doChangeImage)
            return;
        doChangeImage = false;
        Treat?.PictureName = Treats.Any(World.Looks);
        bool isScrumptious = World.Looks.Range(1, 11) < 5;
        Object.GetBelow<Label>()?.setTextWithID(isScrumptious ? "txt_scrumptious" : "txt_mouthwatering");
        GamePlay.instance?.PlayClip(isScrumptious ? GamePlaySounds.scrumptiousSound : GamePlaySounds.mouthwateringSound, VoiceDelay);
    }
}
