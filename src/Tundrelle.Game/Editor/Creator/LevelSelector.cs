using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Editor.Creator;

/// <summary>Chooses a level by number, variant and event set. During a level, "Pre" and "Next" start its neighbours at once.</summary>
public sealed class LevelSelector : Selector
{
    private const int LastLevel = 10000;

    private static readonly string[] s_versions = ["Plain", "-upper", "-alt"];

    private string _kind = "";
    private EditorEventLevel _event = new();

    protected override float Height => _kind == LevelName.Events ? 326 : 250;

    protected override int MaxLength => 99;

    /// <summary>A suffix that is typed takes precedence over the chosen variant.</summary>
    protected override LevelName? Named
    {
        get
        {
            var typed = LevelName.Parse(Typed.Trim());
            return typed is { Suffix: "" } ? LevelName.Parse(typed.Text + (_kind == LevelName.Events ? _event.Suffix : _kind)) : typed;
        }
    }

    protected override void OnCreate()
    {
        Typed = UserProfile.LevelName.Length > 0 ? UserProfile.LevelName : $"{UserProfile.CurrentLevel}";
        (_kind, _event) = (UserProfile.editorLevelType, UserProfile.EditorEvent);
    }

    protected override void DrawOptions(Gui gui)
    {
        gui.Row(() =>
        {
            foreach (string kind in (string[])["", .. LevelName.Variants, LevelName.Events])
            {
                if (gui.Choice(kind.Length == 0 ? "Regular" : kind, kind == _kind))
                    _kind = kind;
            }
        });
        if (_kind == LevelName.Events)
            DrawEvent(gui);
    }

    protected override void Step(int levels)
    {
        long number = LevelName.Parse(Typed.Trim())?.Number ?? 0;
        Typed = $"{Math.Clamp(number + levels, 1, LastLevel)}";
        if (!IsOnMenu)
            Play();
    }

    protected override bool Play()
    {
        Constants.introLevelNo = Constants.NoIntroLevel;
        if (!base.Play())
            return false;
        if (GamePlayUI.isVideoRecordEnabled)
        {
            World.FindComponent<CreatorUI>()?.Object.Active = false;
            Close();
        }
        return true;
    }

    private void DrawEvent(Gui gui)
    {
        gui.Row(() =>
        {
            foreach (string size in (string[])["5", "10"])
            {
                if (gui.Choice(size, size == _event.eventType))
                    _event = _event with { eventType = size };
            }
            if (gui.TextField("Part", _event.eventPart, new(MaxLength: 4, Width: 48)) is { } part)
                _event = _event with { eventPart = part };
            if (gui.TextField("Slot", _event.eventSlot, new(MaxLength: 4, Width: 48)) is { } slot)
                _event = _event with { eventSlot = slot };
        });
        gui.Row(() =>
        {
            foreach (var (version, label) in s_versions.Index())
            {
                if (gui.Choice(label, version == _event.eventVersion))
                    _event = _event with { eventVersion = version };
            }
        });
    }
}
