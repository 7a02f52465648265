using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>A ladder of the five leagues, Bronze first. The player's league shines, and those below it have a check mark.</summary>
public sealed class League_Conainer : Component
{
    /// <summary>Draws the leagues above the player's locked.</summary>
    public bool locksHigher { get; set; }

    protected override void OnEnable()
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
