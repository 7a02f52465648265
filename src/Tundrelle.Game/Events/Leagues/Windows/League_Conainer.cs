using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>A ladder of the five leagues, Bronze first. The player's league shines, and those below it have a check mark.</summary>
public sealed class League_Conainer : Component
{
    /// <summary>Draws the leagues above the player's locked.</summary>
    public bool locksHigher { get; set; }

    /// <summary>The window has started its own tweens by then, which would end the shine.</summary>
    protected override void OnFirstFrame()
    {
        var own = LeagueManager.instance.CurrentLeagueType;
        foreach (var (league, rung) in Enum.GetValues<LeagueType>().Zip(Object.Children))
        {
            var badge = rung.Find("img-league")!;
            badge.Get<Image>()!.PictureName = league.Picture(isLocked: locksHigher && league > own);
            rung.Find("particle")!.Active = league == own;
            rung.Find("img-checkMark")!.Active = league < own;
            if (league == own)
                badge.RestartTween("own");
        }
    }
}
