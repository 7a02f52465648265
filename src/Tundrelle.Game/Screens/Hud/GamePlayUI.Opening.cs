using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>
/// The level's opening: the girl shows the goals in the objective popup, their icons fly to the HUD while she
/// comes to her stand, and the board slides in.
/// </summary>
public sealed partial class GamePlayUI
{
    private const float OpeningSeconds = 4;

    /// <summary>Seconds in which a popup shows the goals.</summary>
    internal const float WindowSeconds = 2.75f;

    private const float FlightSeconds = 0.8f;

    /// <summary>Seconds in which the popup takes the girl along; she is never seen twice.</summary>
    private const float GirlLeaves = 0.25f;
    private const float BoardSlidesAfter = 3;
    private const float BoardSlides = 0.3f;

    /// <summary>An x position off the screen, in canvas units.</summary>
    private const float BesideScreen = 1500;

    private static readonly Vector2 s_belowShelf = new(0, -260);

    /// <summary>How far the girl's cart and her parasol reach to the right of her place.</summary>
    private const float CartReach = 360;

    /// <summary>Holds the girl, her cart and her parasol.</summary>
    public SceneObject? GirlFrame { get => field.Live(); set; }

    /// <summary>Starts the opening sequence.</summary>
    public void ShowGameObjective()
    {
        InputController.instance.DisableInputForDelay(OpeningSeconds);
        StackManager.instance.SpawnUIScreen("Level-Objective");
        BossStage?.Open();
        Later(WindowSeconds, HandOverGoals);
        Later(WindowSeconds + GirlLeaves, BringGirl);
        Later(BoardSlidesAfter, SlideBoard);
        Later(BoardSlidesAfter + 0.4f, CallCartAnimation);
        Later(BoardSlidesAfter + 0.6f, PlayGoalsArrived);
        Later(BoardSlidesAfter + 0.75f, ShowPanel);
    }

    private void HideForOpening()
    {
        BoardRoot?.LocalPosition = new Vector3(BesideScreen, 0, 0);
        GirlFrame?.Rect?.AnchoredPosition = GirlComesFrom;
        HidePowerPanel();
    }

    /// <summary>The girl's start position: below the shelf in portrait, beyond the window's left edge in landscape.</summary>
    private Vector2 GirlComesFrom
        => World.View.IsLandscape && GirlFrame?.Parent is { } place
            ? new Vector2(place.ToLocal(new Vector3(-World.View.HalfWidth, 0, 0)).X - CartReach, 0)
            : s_belowShelf;

    private void BringGirl()
    {
        if (GirlFrame is not { } frame)
            return;
        frame.Rect!.AnchoredPosition = GirlComesFrom;
        bool hasCart = World.View.IsLandscape;
        frame.MoveAnchoredTo(Vector3.Zero, hasCart ? 1.2f : 0.5f).Ease(hasCart ? Ease.OutSine : Ease.OutBack);
        PlayGirl(hasCart ? "Girl_Skid" : "Girl_Hi");
        if (hasCart)
            Later(1.3f, () => PlayGirl("Girl_Hi"));
        else if (GirlCharacter is { IsRunning: true } girl)
            girl.Object.PlaySound("_girl_Skid");
    }

    /// <summary>Closes the objective popup and flies its icons to the HUD.</summary>
    private void HandOverGoals()
    {
        // A message may lie over it.
        if (StackManager.instance.GameWindowStack.Select(static open => open.Get<LevelObjective>()).OfType<LevelObjective>().LastOrDefault() is not { } window)
            return;
        var goals = GoalPanel?.Get<ObjectivePanel>();
        int next = 0;
        foreach (var picture in window.TakePictures(Object))
            FlyToWall(picture, goals!.Goals[next++].Icon!.Object);
        Later(FlightSeconds, () => goals?.Reveal());
        StackManager.instance.Close(window.Object);
        InputController.instance.DisableInputForDelay(OpeningSeconds - WindowSeconds);
        LevelScreenEvents.Current.OnGoalsShown(this);
    }

    private static void FlyToWall(SceneObject picture, SceneObject goal)
    {
        var target = goal.Position;
        var bow = Vector3.Lerp(picture.Position, target, 0.4f) + new Vector3(-0.6f, 0.2f, 0);
        picture.MoveAlong(FlightSeconds, bow, target).Ease(Ease.InOutSine).OnEnd(() => picture.Destroy());
        picture.ScaleTo(goal.WorldScale / (picture.Parent?.WorldScale ?? Vector3.One), FlightSeconds).Ease(Ease.InOutSine);
    }

    private void SlideBoard()
    {
        BoardRoot?.MoveLocalTo(Vector3.Zero, BoardSlides).Ease(Ease.OutBack, 0.8f);
        GamePlay.instance?.Motion.Fill(BoardSlides);
    }

    /// <summary>Runs when the goal icons have arrived in the HUD.</summary>
    private void PlayGoalsArrived() => Object.PlaySound(GamePlaySounds.objPopUpGoDown);
}
