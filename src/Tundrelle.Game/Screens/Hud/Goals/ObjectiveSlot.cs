using System.Globalization;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>
/// One goal counter: its icon, the remaining count, and a tick when it is met. The colours that hit a boss stand closer together,
/// as they have no count, and a score keeps its long number off the one before it.
/// </summary>
public sealed class ObjectiveSlot : Component
{
    /// <summary>A larger change, such as a score's, is counted down instead of set at once.</summary>
    private const int LargestJump = 20;
    private const float RunSeconds = 0.5f;

    public const float HopSeconds = 0.4f;
    private const float HopHeight = 30;

    private const float DropHeight = 150;
    private const float DropSeconds = 0.24f;

    /// <summary>Seconds after which a goal in a window hops.</summary>
    private const float HopAfter = 1.05f;

    /// <summary>Seconds in which a goal crouches, and then jumps up, before it leaves the window.</summary>
    private const float CrouchSeconds = 0.2f;
    private const float JumpSeconds = 0.1f;

    /// <summary>The size of a met goal relative to open ones.</summary>
    private const float MetSize = 0.62f;

    /// <summary>The sorting order that lifts the number over what flies to the goal, which has 10.</summary>
    private const int OverFlights = 11;

    /// <summary>How long the light of an arrival would hide the number.</summary>
    private const float GlowSeconds = 0.3f;

    private const float WeaponWidth = 66;
    private const float ScoreWidth = 132;
    private const float WeaponIcon = 60;

    private Tween? _run;
    private float _width;
    private Vector2 _iconSize;

    public Image? Icon { get => field.Live(); set; }

    public Label? Number { get => field.Live(); set; }

    public SceneObject? Check { get => field.Live(); set; }

    /// <summary>The "+1" of a colour whose candies gather the matches beside them.</summary>
    public SceneObject? Plus { get => field.Live(); set; }

    public LevelGoal Goal { get; private set; }

    /// <summary>It shows a colour that hits the boss, not small yetis, which are counted.</summary>
    public bool HitsBoss { get; private set; }

    public int Left { get; private set; }

    public bool IsMet { get; private set; }

    public void Show(LevelGoal goal, [NamesContent(ContentKind.Picture)] string picture, int left)
    {
        Goal = goal;
        HitsBoss = goal.Objective is Objective.FirstBoss or Objective.SecondBoss && left == 0;
        IsMet = false;
        Check?.Active = false;
        Icon?.Picture = World.Content.Pictures.Find(picture, "Game-Objectives") ?? World.Content.Pictures.Missing;
        Count(left);
        ShowSigns(shows: true);
        Measure();
    }

    /// <summary>Copies the state of another slot.</summary>
    public void Show(ObjectiveSlot other)
    {
        (Goal, HitsBoss) = (other.Goal, other.HitsBoss);
        Icon?.Picture = other.Icon?.Picture;
        Count(other.Left);
        ShowSigns(shows: true);
        Measure();
        if (other.IsMet)
            Tick();
    }

    /// <summary>Animates the number to a new remaining count.</summary>
    public void CountDown(int left)
    {
        // Candies count a moment before they take off. One that arrives just then must not make the number rise again.
        if (left > Left && HasCall(nameof(LowerNumber)) && Goal.OrderKind >= 0 && OrderKind.IsColor(Goal.OrderKind))
            return;
        int before = Left;
        Count(left);
        if (Number is not { } number || left == before || left <= 0)
            return;
        if (before - left > LargestJump)
            _run = number.CountTo(before, left, RunSeconds);
        else
            number.Bump();
    }

    /// <summary>Sets the remaining count; 0 shows no number.</summary>
    private void Count(int left)
    {
        Left = left;
        _run?.Stop();
        Number?.Text = left > 0 ? left.ToString("N0", CultureInfo.InvariantCulture) : "";
    }

    /// <summary>Something flies to a goal and passes behind the numbers.</summary>
    public void Await(float seconds)
    {
        Number?.SortingOrder = OverFlights;
        CancelCalls(nameof(LowerNumber));
        Later(seconds + GlowSeconds, LowerNumber);
    }

    private void LowerNumber() => Number?.SortingOrder = 0;

    public void Tick()
    {
        IsMet = true;
        Count(0);
        Plus?.Active = false;
        Check?.Active = !HitsBoss;
    }

    /// <summary>The tick hops and shakes the goal's picture when it lands. The colours that beat a boss have none.</summary>
    public void Hop()
    {
        if (Check is { Active: true } check)
            Hop(check).OnEnd(Nudge);
        else
            Nudge();
    }

    /// <summary>A tick crouches and leaps.</summary>
    internal static Tween Hop(SceneObject check)
    {
        var rest = check.LocalPosition;
        return check.World.Tweens.Value(check, 0, 1, HopSeconds, part => Leap(check, rest, part)).Ease(Ease.Linear);
    }

    private static void Leap(SceneObject picture, Vector3 rest, float part)
    {
        const float crouching = 0.22f;
        float air = Math.Clamp((part - crouching) / (1 - crouching), 0, 1);
        float crouch = MathF.Sin(MathF.PI * Math.Clamp(part / crouching, 0, 1));
        float stretch = 0.22f * MathF.Sin(MathF.PI * air) - 0.25f * crouch;
        picture.LocalPosition = rest + new Vector3(0, HopHeight * 4 * air * (1 - air), 0);
        picture.LocalScale = new Vector3(1 - 0.6f * stretch, 1 + stretch, 1);
    }

    /// <summary>Puts a collector's plate on the picture, with the units still needed.</summary>
    public void ShowUnits(int units)
        => World.Spawn("Parts/Hud/UnitsLeft", Object).GetBelow<Label>(alsoInactive: true)!.Text = units.ToString(CultureInfo.InvariantCulture);

    /// <summary>Makes room for the goals that are still open, if this one is met.</summary>
    public void StandBack()
    {
        if (!IsMet || Object.Rect is not { } box)
            return;
        box.Size = box.Size with { X = _width * MetSize };
        Object.LocalScale = new Vector3(MetSize);
        Object.GetOrAdd<OpacityGroup>().Alpha = 0.75f;
    }

    /// <summary>The goal falls into its place in a window, its number counts up from there, and it hops until its picture leaves.</summary>
    /// <param name="leaves">Seconds until then.</param>
    public void DropIn(float delay, float leaves)
    {
        if (World.IsHeadless || Icon is not { } icon)
            return;
        Reveal(shows: false);
        var rest = icon.Object.LocalPosition;
        icon.Object.LocalPosition = rest + new Vector3(0, DropHeight, 0);
        icon.Object.MoveLocalTo(rest, DropSeconds).After(delay).Ease(Ease.InQuad).OnStart(() => icon.Enabled = true).OnEnd(Land);
        icon.Object.FadeTo(1, DropSeconds / 2).From(Vector3.Zero).After(delay);
        World.Tweens.Value(icon.Object, 0, 1, HopSeconds, part => Leap(icon.Object, rest, part)).After(delay + HopAfter).Ease(Ease.Linear);
        icon.Object.ScaleTo(new Vector3(1.16f, 0.76f, 1), CrouchSeconds).After(leaves - CrouchSeconds - JumpSeconds).Ease(Ease.OutQuad);
        icon.Object.ScaleTo(new Vector3(0.9f, 1.16f, 1), JumpSeconds).After(leaves - JumpSeconds);
    }

    private void Land()
    {
        Nudge();
        ShowSigns(shows: true);
        Object.PlaySound(GamePlaySounds.candyLandSound);
        if (Number is not { } number || Left == 0)
            return;
        number.Enabled = true;
        number.Bump();
        _run = number.CountTo(1, Left, RunSeconds);
    }

    /// <summary>Shows or hides icon and number; the slot keeps its place in the layout.</summary>
    public void Reveal(bool shows)
    {
        Icon?.Enabled = shows;
        Number?.Enabled = shows;
        ShowSigns(shows);
        if (!shows)
            return;
        Nudge();
        Number?.Bump();
    }

    private void ShowSigns(bool shows)
    {
        Plus?.Active = shows && !IsMet && Goal.OrderKind >= 0 && OrderKind.IsColor(Goal.OrderKind);
    }

    /// <summary>Takes as much room as the goal needs; slots are reused in other levels.</summary>
    private void Measure()
    {
        if (Object.Rect is not { } box || Icon?.Object.Rect is not { } icon)
            return;
        if (_width == 0)
            (_width, _iconSize) = (box.Size.X, icon.Size);
        box.Size = box.Size with { X = HitsBoss ? WeaponWidth : Goal.Objective is Objective.Score ? Math.Max(ScoreWidth, _width) : _width };
        icon.Size = HitsBoss ? new Vector2(WeaponIcon) : _iconSize;
    }

    private void Nudge() => Icon?.Get<StateMachine>()?.SetTrigger("ObjAnim");
}
