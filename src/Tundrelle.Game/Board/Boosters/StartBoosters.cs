using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Board.Boosters;

/// <summary>Puts the boosters of a level on its board. Each entry gives at most one from the stock and one free one in a level.</summary>
internal sealed class StartBoosters(GamePlay board)
{
    /// <summary>With fewer plain candies the boosters wait for a later move.</summary>
    public const int FewestCandies = 5;

    private const float PopupSeconds = 2;
    private const float DropSeconds = 1;
    private const float PairSeconds = 0.2f;

    private readonly record struct Order(PowerDetails Entry, bool IsFree)
    {
        public GameRewardType Kind => Entry.power_id;
    }

    private readonly HashSet<Order> _placed = [];
    private readonly GiftEffects _effects = new(board);

    public bool IsOwed => Owed.Any();

    private IEnumerable<Order> Owed => board.Session.powerDetails
        .SelectMany(static entry => (Order[])[new(entry, IsFree: false), new(entry, IsFree: true)])
        .Where(IsDue);

    private IRocketTarget? Boss => board.Elements.Boss is { HasHealth: true, IsFighting: true } boss ? boss : null;

    public IEnumerator<Wait> PlaceSelectedBoostPowers()
    {
        yield return Wait.Seconds(1);
        int placedBefore = _placed.Count;
        bool hasPlain = board.GetNoramalBlockCounts() > 0;
        var candidates = board.Cells.Where(Fits).ToList();
        board.World.Rules.Shuffle(candidates);
        foreach (var order in Owed)
        {
            candidates.RemoveAll(cell => !Fits(cell));
            if (board.Outcome.IsDecided || candidates is not [var cell, ..])
                break;
            candidates.RemoveAt(0);
            yield return board.Start(order.Kind switch
            {
                GameRewardType.Rainbow => PlaceOne(order, cell, SpecialType.ColorBomb),
                GameRewardType.BombPlus => PlaceOne(order, cell, SpecialType.FreezeBlast),
                GameRewardType.BombStripe => PlacePair(order, cell._Candy!.Color),
                _ => FireRocket(order),
            });
        }
        if (_placed.Count > placedBefore)
        {
            UserProfile.ReportShare(UserProperty.ACC_BoostPowerP, StoredKeys.BoostPowersUsed, StoredKeys.BoostOpenPlayedCount);
            UserProfile.CallTestToast(StoredKeys.BoostPowersUsed, ("BoostPowerPercent", StoredKeys.BoostPowersUsed, StoredKeys.BoostOpenPlayedCount));
        }
        yield return Wait.Seconds(0.1f);

        // A board without plain candies gives up its specials, but never a board object.
        bool Fits(BlockManager cell) => cell is { _BlockType.IsPlayable: true, _Candy: { Piece: null } candy }
            && (candy.IsPlain || !hasPlain && !candy.Kind.Has(Trait.StaysPlain));
    }

    private bool IsDue(Order order)
    {
        if (_placed.Contains(order) || !PowerId.IsBooster((int)order.Kind) || order.Kind == GameRewardType.Rocket && Boss is null)
            return false;
        return order.IsFree
            ? order.Entry is { isGetFreePower: true, GetFreePowerCount: > 0 }
            : order.Entry.isUsed && UserProfile.instance?.GetPowerCount((int)order.Kind) is not <= 0;
    }

    private IEnumerator<Wait> PlaceOne(Order order, BlockManager cell, SpecialType type)
    {
        bool isRainbow = type == SpecialType.ColorBomb;
        yield return board.Start(Take(order, isRainbow ? UpdatedLevelDataField.RainbowPower : UpdatedLevelDataField.FreezeBlast, cell));
        _effects.Drop(isRainbow ? "boost_rainbow" : "boost_bombPlus", cell);
        board.PlayClip(isRainbow ? GamePlaySounds.RainbowPowerPlacedSound : GamePlaySounds.BombPlusPowerPlacedSound);
        yield return Wait.Seconds(DropSeconds);
        Land(cell, type, color: 0);
        yield return Wait.Seconds(1);
    }

    /// <param name="color">The colour of the wrapped candy.</param>
    private IEnumerator<Wait> PlacePair(Order order, int color)
    {
        if (FindPair() is not var (first, second))
        {
            board.shouldCallBoostPowers = true;
            yield break;
        }
        yield return board.Start(Take(order, UpdatedLevelDataField.StripedSlushy, first, second));
        yield return board.Start(PlaceHalf(first, SpecialType.Wrapped, color));
        yield return Wait.Seconds(PairSeconds);
        yield return board.Start(PlaceHalf(second, SpecialType.StripeUp, second._Candy!.Color));
        yield return board.Start(board.CheckAllAffectedColumns(finishMove: false));
    }

    private IEnumerator<Wait> PlaceHalf(BlockManager cell, SpecialType type, int color)
    {
        _effects.Drop("boost_bomb_stripe", cell, CandyPictures.Of(type, color));
        board.PlayClip(GamePlaySounds.BombStripePowerPlacedSound);
        yield return Wait.Seconds(PairSeconds);
        Land(cell, type, color);
        board.Work.MarkCell(cell);
    }

    private IEnumerator<Wait> FireRocket(Order order)
    {
        var boss = Boss!;
        yield return board.Start(Take(order, UpdatedLevelDataField.RocketPop));
        yield return board.Start(boss.OnRocketPopPower());
    }

    private (BlockManager, BlockManager)? FindPair()
    {
        var plain = board.GetNormalBlocks();
        foreach (var cell in plain)
        {
            BlockManager?[] neighbours = [cell._RightAdjacentBlock, cell._LeftAdjacentBlock, cell._UpAdjacentBlock, cell._DownAdjacentBlock];
            if (Array.Find(neighbours, other => other is not null && plain.Contains(other)) is { } neighbour)
                return (cell, neighbour);
        }
        return null;
    }

    /// <summary>Pays for a booster or uses up the free one, and counts it. Waits for the popup of a free one.</summary>
    private IEnumerator<Wait> Take(Order order, UpdatedLevelDataField record, params BlockManager[] cells)
    {
        var (entry, profile, id) = (order.Entry, UserProfile.instance, (int)order.Kind);
        _placed.Add(order);
        if (order.IsFree)
            (entry.isGetFreePower, entry.GetFreePowerCount) = (false, entry.GetFreePowerCount - 1);
        else
            profile?.SetPowerCount(id, profile.GetPowerCount(id) - 1, PowerSetOperation.PowerUsed, isPowerUsed: true);
        entry.isUsed &= FirebaseController.remoteConfig.boostscreen_powers_carryforward;
        profile?.UpdateLevelField(record, 1);
        board.World.Preferences.AddInt(StoredKeys.BoostPowersUsed);
        if (order.IsFree && cells.Length > 0 && LevelEvents.Current.ShowFreeBooster?.Invoke(order.Kind, cells) == true)
            yield return Wait.Seconds(PopupSeconds);
    }

    private void Land(BlockManager cell, SpecialType type, int color)
    {
        board.Start(board.AddPowerEffectToCandy(cell, type, candyNo: color, isFromLevelStart: true));
        _effects.Land(cell);
    }
}
