using Tundrelle.Game.Accounts.Legal;
using Tundrelle.Game.Accounts.Records;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Accounts;

/// <summary>Adds the erasure of the player's data and, with a mail service or in the demo, e-mail accounts.</summary>
internal static class AccountsFeature
{
    public static void AddTo(World world)
    {
        if (GameMode.IsDemo || WebServer.HasHost)
            AccountManager.instance.Service ??= new TableAccounts(world, usesOutbox: GameMode.IsDemo);
        if (GameMode.withCreator)
            return;

        var (menu, merge) = (world.Shared<MenuEvents>(), new ConsentMerge());
        DataBaseManager.instance.ProfileMerged += merge.CheckForServerData;
        DataBaseManager.instance.OnUserChanged += static _ => ErasureRequest.OnUserChanged();
        menu.PopupSources.Insert(0, merge.onGDPRDeleteFlowEvent);
        MapEvents.Current.PopupSources.Add(merge.QueueNotice);
        menu.Shown += ErasureNotice.checkForErasureData;
        if (ErasureRequest.Deadline is null)
            return;
        menu.StartHolds.Add(static () => DataErasure.instance.IsErasing);
        DataErasure.instance.CheckErasureData(isStartUp: true);
    }
}
