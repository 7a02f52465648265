using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.LevelEnd;

/// <summary>Turns the score into stars and tells the HUD when the star bar moves and when a star is earned.</summary>
internal sealed class StarBar(GamePlay board)
{
    private const int FirstLevel = 1;

    private int _shown;

    public static int StarsFor(int score, IReadOnlyList<int> targets)
        => score >= Math.Max(1, targets[2]) ? 3 : score >= targets[1] ? 2 : score >= targets[0] ? 1 : 0;

    /// <summary>Updates stars and HUD from the score. Stars are never taken away; a rise by several stars plays one animation.</summary>
    public void Refresh()
    {
        var outcome = board.Outcome;
        int score = board.Counters.levelScore;
        int[] targets = board.Rules.starTarget;
        outcome.starsInLevel = Math.Max(outcome.starsInLevel, StarsFor(score, targets));
        var hud = board.Hud;
        hud.ShowScore(score, Math.Min(1, score / (float)Math.Max(1, targets[2])));
        if (outcome.starsInLevel <= _shown)
            return;
        if (outcome.starsInLevel == _shown + 1)
        {
            hud.CheerMascot();
            // A defeated boss is still falling.
            if (UserProfile.CurrentLevel > FirstLevel && board.Elements.Boss is null or { IsFighting: true })
                board.BlackBgAnimForStar();
        }
        _shown = outcome.starsInLevel;
        if (outcome.skipedLevelCompleteProcess)
            return;
        board.PlayClip(GamePlaySounds.starApear);
        hud.PlayGirl("Girl_Bell_Total");
        hud.ShowStar(outcome.starsInLevel);
    }
}
