using Tundrelle.Game.Rewards.Gifts;

namespace Tundrelle.Game.Rewards;

/// <summary>The map's buttons above which a box of the gift event stands, or will once it has fallen.</summary>
public static class GiftPlaces
{
    public static bool HasBox(int level) => LevelGiftEventController.instance.lstLevelGiftDetails.Exists(box => box.ShownLevel == level);
}
