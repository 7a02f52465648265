using System.Numerics;
using Microsoft.Xna.Framework.Input;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Desktop.Window;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class PlayerInputTests
{
    [Fact]
    public void A_press_and_a_release_at_two_places_between_two_frames_are_a_drag()
        => Assert.Equal(["down 30 60", "drag 90 50 by 60 -10", "up 90 50"], Poll(static _ =>
        {
            TestMouse.Happen(isDown: true, 30, 40);
            TestMouse.Happen(isDown: false, 90, 50);
        }));

    /// <summary>The system's own mouse rests elsewhere, with no button held.</summary>
    [Fact]
    public void A_press_between_two_frames_comes_before_what_the_mouse_does_now()
    {
        var heard = Poll(static _ => TestMouse.Happen(isDown: true, 30, 40));
        Assert.Equal("down 30 60", heard[0]);
        Assert.Equal(["down", "drag", "up"], heard.Select(static what => what.Split(' ')[0]));
    }

    [Fact]
    public void A_finger_taps_and_drags() => Assert.Equal(
        ["down 25 50", "up 25 50", "down 50 50", "drag 75 50 by 25 0", "up 75 50"],
        Poll(
            static _ =>
            {
                TestTouch.Happen(TestTouch.Press, finger: 1, 0.25f);
                TestTouch.Happen(TestTouch.Release, finger: 1, 0.25f);
            },
            static _ => TestTouch.Happen(TestTouch.Press, finger: 2, 0.5f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 2, 0.75f),
            static _ => TestTouch.Happen(TestTouch.Release, finger: 2, 0.75f)));

    [Fact]
    public void Two_fingers_zoom_once_they_have_clearly_moved_apart() => Assert.Equal(
        ["zoom 7"],
        Poll(
            static _ => TestTouch.Happen(TestTouch.Press, finger: 1, 0.25f),
            static _ => TestTouch.Happen(TestTouch.Press, finger: 2, 0.5f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 1, 0.24f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 2, 0.74f),
            static _ => TestTouch.Happen(TestTouch.Release, finger: 2, 0.74f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 1, 0.5f)).Where(static what => what.StartsWith("zoom", StringComparison.Ordinal)));

    /// <summary>It trembles, as hands do, and the tap is not quite still either.</summary>
    [Fact]
    public void A_hand_that_rests_on_the_screen_keeps_neither_finger_nor_mouse_from_tapping() => Assert.Equal(
        ["down 100 50", "down 25 50", "drag 26 50 by 1 0", "up 26 50", "down 30 60", "up 30 60"],
        Poll(
            static _ => TestTouch.Happen(TestTouch.Press, finger: 1, 1),
            static _ => TestTouch.Happen(TestTouch.Press, finger: 2, 0.25f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 1, 0.99f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 2, 0.26f),
            static _ => TestTouch.Happen(TestTouch.Release, finger: 2, 0.26f),
            static _ =>
            {
                TestMouse.Happen(isDown: true, 30, 40);
                TestMouse.Happen(isDown: false, 30, 40);
            },
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 1, 1)));

    [Fact]
    public void A_finger_that_was_lifted_unheard_in_another_window_keeps_no_other_from_tapping() => Assert.Equal(
        ["down 25 50", "down 75 50"],
        Poll(
            static _ => TestTouch.Happen(TestTouch.Press, finger: 1, 0.25f),
            static input => input.LetGo(),
            static _ => TestTouch.Happen(TestTouch.Press, finger: 2, 0.75f)).Where(static what => what.StartsWith("down", StringComparison.Ordinal)));

    /// <summary>The mouse is elsewhere when the player comes back.</summary>
    [Fact]
    public void A_drag_ends_where_it_was_when_another_window_gets_the_focus() => Assert.Equal(
        ["down 25 50", "drag 50 50 by 25 0", "up 50 50"],
        Poll(
            static _ => TestTouch.Happen(TestTouch.Press, finger: 1, 0.25f),
            static _ => TestTouch.Happen(TestTouch.Motion, finger: 1, 0.5f),
            static input => input.LetGo()));

    [Fact]
    public void Fingers_on_a_touch_pad_press_nothing()
        => Assert.Empty(Poll(static _ => TestTouch.Happen(TestTouch.Press, finger: 1, 0.25f, window: 0)));

    /// <summary>
    /// "~" shows what an input method is composing, a bar ends a frame, and "click" leads to the next field, here the same one. Input methods
    /// differ in whether and when they hand over what they have composed.
    /// </summary>
    [Theory]
    [InlineData("~ㄱ | ~가 | ~ 가 ~ㄴ | ~나 | ~ 나", "가나")]
    [InlineData("~kyou | ~今日 | 今日 ~ | a", "今日a")]
    [InlineData("~수 | click | ~ 수 ~ | ~ㅁ", "수ㅁ")]
    [InlineData("~ni~hao | click | ~ | Key:N n", "ni~haon")]
    [InlineData("~수 | Key:D1 1 수 ~ | Key:D2 2", "수12")]
    [InlineData("~수 | Key:Enter 수 ~ | ~ㅁ", "수ㅁ")]
    [InlineData("~niha | Key:D2 @ 你哈 ~ | a", "你哈@a")]
    [InlineData("~수 | Key:LeftShift | ~쑤 | ~ 쑤", "쑤")]
    [InlineData("a click b Key:Back | c", "ac")]
    [InlineData("a | Ctrl:None м | я", "aя")]
    public void What_an_input_method_composes_is_neither_lost_nor_doubled(string strokes, string text)
    {
        var world = new World();
        var field = new SceneObject(world, "field").Add<TextField>();
        TestDevice.Draw(_ =>
        {
            var input = new PlayerInput(world.Input);
            foreach (string frame in strokes.Split('|', StringSplitOptions.TrimEntries))
            {
                field.Focus();
                foreach (string stroke in frame.Split(' '))
                    Happen(input, stroke);
                input.Poll(new Vector2(100));
                world.Step();
            }
        });
        Assert.Equal(text, field.Text);
    }

    private static void Happen(PlayerInput input, string stroke)
    {
        if (stroke == "click")
            TestMouse.Happen(isDown: true, 30, 40);
        else if (stroke.StartsWith('~'))
            TestKeyboard.Compose(stroke[1..]);
        else if (stroke.StartsWith("Key:"))
            TestKeyboard.Press(input, Enum.Parse<Keys>(stroke[4..]));
        else if (stroke.StartsWith("Ctrl:"))
            TestKeyboard.Press(input, Enum.Parse<Keys>(stroke[5..]), Modifiers.Control);
        else
            TestKeyboard.Type(stroke);
    }

    /// <param name="happen">What happens before each frame.</param>
    private static List<string> Poll(params Action<PlayerInput>[] happen)
    {
        var world = new World();
        var heard = new List<string>();
        world.Input.Down += place => heard.Add($"down {place.X} {place.Y}");
        world.Input.Drag += (place, way) => heard.Add($"drag {place.X} {place.Y} by {way.X} {way.Y}");
        world.Input.Up += place => heard.Add($"up {place.X} {place.Y}");
        world.Input.Zoom += notches => heard.Add($"zoom {notches}");
        TestDevice.Draw(_ =>
        {
            var input = new PlayerInput(world.Input);
            foreach (var action in happen)
            {
                action(input);
                input.Poll(new Vector2(100));
            }
        });
        world.Step();
        return heard;
    }
}
