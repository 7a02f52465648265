using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Editor.Quality;

/// <summary>
/// Lets a debug build choose the level set that the running level tournament plays. In creator mode the level selector does that.
/// </summary>
public sealed class LevelEventLoader : GuiScreen, IEveryTick
{
    private string _eventPart = UserProfile.EditorEvent.eventPart;
    private string _eventSlot = UserProfile.EditorEvent.eventSlot;

    public static bool IsDevelopmentBuild =>
#if DEBUG
        true;
#else
        false;
#endif

    public void Tick()
    {
        var (part, slot) = (ExtentionMenthods.TryParseInt(_eventPart, 1), ExtentionMenthods.TryParseInt(_eventSlot, 1));
        if (NowPlaying.Tournament is { } run && (run.PartId, run.SlotId) != (part, slot))
            NowPlaying.Tournament = run with { PartId = part, SlotId = slot };
    }

    protected override void OnEnable()
    {
        if (IsDevelopmentBuild && !GameEditor.withCreator)
        {
            base.OnEnable();
            return;
        }
        Enabled = false;
        Object.Destroy();
    }

    protected override void Draw(Gui gui) => gui.Panel("Event", new(gui.Size.X - 290, 0, 290, 52), () => gui.Row(() =>
    {
        _eventPart = gui.TextField("Event part", _eventPart, new(MaxLength: 4, Width: 48)) ?? _eventPart;
        _eventSlot = gui.TextField("Slot", _eventSlot, new(MaxLength: 4, Width: 48)) ?? _eventSlot;
    }));
}
