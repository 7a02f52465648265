using System.Globalization;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>One goal counter: its icon, the remaining count, and a tick when it is met.</summary>
public sealed class ObjectiveSlot : Component
{
    /// <summary>A larger change, as of a score, is counted down instead of set at once.</summary>
    private const int LargestJump = 20;
    private const float RunSeconds = 0.5f;

    private Tween? _run;

    public Image? Icon { get => field.Live(); set; }

    public Label? Number { get => field.Live(); set; }

    public SceneObject? Check { get => field.Live(); set; }

    public LevelGoal Goal { get; private set; }

    public int Left { get; private set; }

    public bool IsMet { get; private set; }

    public void Show(LevelGoal goal, [NamesContent(ContentKind.Picture)] string picture, int left)
    {
        Goal = goal;
        IsMet = false;
        Check?.Active = false;
        Icon?.Picture = World.Content.Pictures.Find(picture, "Game-Objectives") ?? World.Content.Pictures.Missing;
        Count(left);
    }

    /// <summary>Copies the state of another slot.</summary>
    public void Show(ObjectiveSlot other)
    {
        Goal = other.Goal;
        Icon?.Picture = other.Icon?.Picture;
        Count(other.Left);
        if (other.IsMet)
            Tick();
    }

    /// <summary>Animates the number to a new remaining count.</summary>
    public void CountDown(int left)
    {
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

    public void Tick()
    {
        IsMet = true;
        Count(0);
        Check?.Active = true;
    }

    /// <summary>Shows or hides icon and number; the slot keeps its place in the layout.</summary>
    public void Reveal(bool shows)
    {
        Icon?.Enabled = shows;
        Number?.Enabled = shows;
        if (!shows)
            return;
        Icon?.Get<StateMachine>()?.SetTrigger("ObjAnim");
        Number?.Bump();
    }
}
