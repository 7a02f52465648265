namespace Tundrelle.Desktop.Window;

/// <summary>Chooses the frames that are worth drawing: few where little moves or nobody has touched the game for a while.</summary>
internal sealed class FrameChoice
{
    // After this many frames without lively motion the scene is checked for changes only after calm steps. It is redrawn at least once
    // a second.
    private const int StillFrames = 12;
    private const int LongestStill = 60;

    // When nobody has touched the game for half a minute, at most every other frame is drawn.
    private const int UntouchedFrames = 1800;

    private int _still;
    private int _untouched;
    private int _undrawn;
    private bool _hasCalmStep;
    private bool _hasJustChanged;

    public void NoteTouch() => _still = _untouched = 0;

    /// <summary>Call this after each step of the world. A frame may cover none or several, so a calm one counts until the next check.</summary>
    public void NoteStep(bool isCalm) => _hasCalmStep |= isCalm;

    /// <summary>False when the next frame need not even be checked for changes.</summary>
    public bool IsWorthChecking()
    {
        _undrawn++;
        if (++_untouched > UntouchedFrames && _untouched % 2 != 0)
            return false;
        _still++;
        // Lively motion goes on after a calm step, so the frame after a change is checked too.
        return _still <= StillFrames || _hasCalmStep || _hasJustChanged || _undrawn >= LongestStill;
    }

    /// <summary>Takes the result of a check; true when the frame is drawn.</summary>
    public bool IsWorthDrawing(bool hasChanged)
    {
        if (hasChanged && !_hasCalmStep)
            _still = 0;
        (_hasJustChanged, _hasCalmStep) = (hasChanged, false);
        if (!hasChanged && _undrawn < LongestStill)
            return false;
        _undrawn = 0;
        return true;
    }
}
