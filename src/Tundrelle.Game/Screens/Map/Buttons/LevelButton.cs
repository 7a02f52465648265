using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Map.Buttons;

public enum LevelState
{
    Locked,

    /// <summary>Unlocked and not yet won.</summary>
    Current,
    Played,
}

/// <summary>The look of one level's button. The same button serves another level on each page.</summary>
public sealed class LevelButton : Component
{
    /// <summary>The least distance from the medal to the middle of another level.</summary>
    private const float MedalRoom = 100;

    private SceneObject? _bombMedal;
    private string _lockedFace = "";
    private Tween? _refusal;

    public Image face { get; set; } = null!;

    public Label number { get; set; } = null!;

    public TextStyle lockedStyle { get; set; } = TextStyle.Plain;

    public TextStyle currentStyle { get; set; } = TextStyle.Plain;

    public TextStyle playedStyle { get; set; } = TextStyle.Plain;

    public TextStyle hardStyle { get; set; } = TextStyle.Plain;

    /// <summary>Holds the symbol.</summary>
    public SceneObject medal { get; set; } = null!;

    public Image symbol { get; set; } = null!;

    /// <summary>Holds the three places of the stars; each has its star as its only child.</summary>
    public SceneObject starRow { get; set; } = null!;

    public int Level { get; private set; }

    public LevelState State { get; private set; }

    public int Stars { get; private set; }

    public SceneObject StarAt(int index) => starRow.Children[index].Children[0];

    public void Show(int level, LevelState state, bool isHard, int stars, LevelSymbol levelSymbol)
    {
        (Level, State, Stars) = (level, state, stars);
        (face.PictureName, number.Style) = (state, isHard) switch
        {
            (LevelState.Locked, false) => ("map/level_locked", lockedStyle),
            (LevelState.Locked, true) => ("map/level_hard_locked", lockedStyle),
            (_, true) => ("map/level_hard", hardStyle),
            (LevelState.Current, _) => ("map/level_current", currentStyle),
            _ => ("map/level_open", playedStyle),
        };
        if (state == LevelState.Locked)
            _lockedFace = face.PictureName;
        number.Text = level.ToString(CultureInfo.InvariantCulture);
        string? picture = LevelSymbols.PictureOf(levelSymbol);
        medal.Active = picture is not null;
        symbol.PictureName = picture ?? "";
        starRow.Active = state == LevelState.Played;
        ShowStars(stars);
    }

    /// <summary>The medal stands on the left, or on the right if only there it keeps clear of the levels before and after.</summary>
    /// <param name="before">Its place, seen from this level.</param>
    /// <param name="after">Its place, seen from this level.</param>
    public void PlaceMedal(Vector2 before, Vector2 after)
    {
        var left = medal.LocalPosition.AsVector2() with { X = -Math.Abs(medal.LocalPosition.X) };
        var right = Land.Mirrored(left);
        medal.LocalPosition = new Vector3(!IsClear(left) && IsClear(right) ? right : left, 0);

        bool IsClear(Vector2 place) => Math.Min(Vector2.Distance(place, before), Vector2.Distance(place, after)) > MedalRoom;
    }

    /// <summary>Shows or hides the medal with the colour bomb. Only one button ever has it, so it is spawned when it is first needed.</summary>
    public void ShowBombMedal(bool isShown)
    {
        if (isShown && _bombMedal is null)
        {
            _bombMedal = World.Spawn("Parts/Map/BombMedal", Object);
            _bombMedal.Name = "FreeGiftBox";
            _bombMedal.SetLayerBelow(Object.Layer);
        }
        _bombMedal?.Active = isShown;
    }

    /// <summary>The locked face comes off like a lid, and what is below it springs up.</summary>
    public void PlayUnlock()
    {
        Object.RestartTween("unlock", below: true);
        Object.PlaySound("LevelUnlock2");
        if (World.IsHeadless)
            return;
        var lid = World.Spawn("Parts/Map/LevelLid", Object);
        lid.SetLayerBelow(Object.Layer);
        lid.GetBelow<Image>()!.PictureName = _lockedFace;
        lid.GetBelow<Label>()!.Text = number.Text;
        ParticleSpawner.ParticlePool.Spawn("level_unlock_particle", Object, Object.Position);
    }

    public void ShowStars(int count)
    {
        for (int i = 0; i < starRow.Children.Count; i++)
            StarAt(i).Active = i < count;
    }

    /// <summary>Answers a press on a locked level.</summary>
    public void Refuse()
    {
        if (_refusal is { IsAlive: true })
            return;
        Object.PlaySound("levelRefused");
        _refusal = face.Object.Parent!.PunchAngle(10, 0.35f, vibrations: 5);
    }
}
