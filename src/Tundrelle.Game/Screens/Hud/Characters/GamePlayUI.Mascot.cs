using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Help;
using Tundrelle.Game.Screens.Hud.Characters;
using Tundrelle.Game.Screens.Hud.Goals;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The mascot: in levels that order sweets for the table, the cat or the panda waits for them beside the stand.</summary>
public sealed partial class GamePlayUI
{
    public CatAndPandaAnimatorController? Cat { get => field.Live(); set; }

    public CatAndPandaAnimatorController? Panda { get => field.Live(); set; }

    /// <summary>The girl's sign, whose place the mascot takes in wide windows.</summary>
    public SceneObject? Sign { get => field.Live(); set; }

    /// <summary>Keeps the goals clear of the mascot in upright windows.</summary>
    public SceneObject? MascotSeat { get => field.Live(); set; }

    /// <summary>Behind the goals; the second leaves the mascot room in upright windows.</summary>
    public SceneObject? Well { get => field.Live(); set; }

    public SceneObject? WellBesideMascot { get => field.Live(); set; }

    /// <summary>The mascot whose turn it is. They alternate with each level, even with those that show neither.</summary>
    public CatAndPandaAnimatorController? CatAndPandaCharacter { get => field.Live(); private set; }

    public void CheerMascot(bool forWin = false)
    {
        if (forWin)
            CatAndPandaCharacter?.PlayExtremeHappyAnimation();
        else
            CatAndPandaCharacter?.PlayHappyAnimation();
    }

    /// <summary>Lets the mascot present an order that is new in this level.</summary>
    private void CallCartAnimation()
    {
        if (CatAndPandaCharacter is { IsRunning: true } && GoalPanel?.Get<ObjectivePanel>() is { } panel)
            PandaTips.Offer(UserProfile.CurrentLevel, panel.Goals);
    }

    private void ShowMascot(GamePlay board)
    {
        CatAndPandaCharacter?.Object.Active = false;
        CatAndPandaCharacter = CatAndPandaCharacter == Cat ? Panda : Cat;
        // A boss has the place of the girl and of all that stands around her.
        bool hasRoom = BossStage?.Boss is null;
        bool isShown = hasRoom && board.Goals.Looks.Any(static look => look.IsForTable);
        CatAndPandaCharacter?.Object.Active = isShown;
        Cat?.Object.Parent?.Active = isShown;
        MascotSeat?.Active = isShown;
        WellBesideMascot?.Active = isShown;
        Well?.Active = !isShown;
        Sign?.Active = hasRoom && !isShown;
    }
}
