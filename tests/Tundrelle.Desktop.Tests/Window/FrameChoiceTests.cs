using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public class FrameChoiceTests
{
    private readonly FrameChoice _frames = new();
    private long _step;
    private bool _hasChanged;

    /// <summary>A display shows one or two steps in each frame, and either always or never a calm one in the frames that are not left out.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    [InlineData(2, 1)]
    public void A_scene_that_nobody_touches_goes_on_moving_and_costs_little(int stepsPerFrame, int firstStep)
    {
        _step = firstStep;
        Draw(frames: 3600, stepsPerFrame, isLively: false);

        Assert.InRange(Draw(frames: 600, stepsPerFrame, isLively: false), 140, 300);
        Assert.InRange(Draw(frames: 600, stepsPerFrame, isLively: true), 290, 300);
    }

    [Fact]
    public void After_a_touch_every_lively_frame_is_drawn_again()
    {
        Draw(frames: 3600, stepsPerFrame: 1, isLively: false);
        _frames.NoteTouch();

        Assert.Equal(600, Draw(frames: 600, stepsPerFrame: 1, isLively: true));
    }

    /// <summary>The number of frames that are drawn. A scene that is not lively changes in calm steps only.</summary>
    private int Draw(int frames, int stepsPerFrame, bool isLively)
    {
        int drawn = 0;
        for (int frame = 0; frame < frames; frame++)
        {
            for (int i = 0; i < stepsPerFrame; i++)
            {
                bool isCalm = ++_step % 4 == 0;
                _frames.NoteStep(isCalm);
                _hasChanged |= isLively || isCalm;
            }
            if (!_frames.IsWorthChecking() || !_frames.IsWorthDrawing(_hasChanged))
                continue;
            drawn++;
            _hasChanged = false;
        }
        return drawn;
    }
}
