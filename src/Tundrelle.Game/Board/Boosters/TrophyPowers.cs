using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Boosters;

/// <summary>The rewards of the player's trophy, once in a level: specials that fly out of its emblem, and extra moves.</summary>
internal sealed class TrophyPowers(GamePlay board)
{
    private const float EmblemSeconds = 1.1f;

    /// <summary>Seconds between two badges of extra moves, which would otherwise cover each other.</summary>
    private const float BadgeInterval = 0.6f;

    private readonly GiftEffects _effects = new(board);
    private bool _isPlaced;

    public bool IsOwed => !_isPlaced && Rewards.Any();

    private IEnumerable<GameRewardType> Rewards => board.Session.TrophyPowerDetails
        .Where(static entry => entry.isGetFreePower)
        .SelectMany(static entry => Enumerable.Repeat(entry.power_id, Math.Max(0, entry.GetFreePowerCount)));

    /// <summary>How many plain candies the board must have. Rewards of moves count too, although they take none.</summary>
    public int TotalTrophyPowers() => Rewards.Count();

    public IEnumerator<Wait> PlaceTrophyPowers()
    {
        _isPlaced = true;
        yield return Wait.Seconds(1);
        var candidates = board.ShuffledNormalBlocks();
        _effects.Emblem(board.Session.TrophyNumber);
        board.PlayClip(GamePlaySounds.Trophy_appear_1);
        yield return Wait.Seconds(EmblemSeconds);

        board.PlayClip(GamePlaySounds.Power_Display_Sound_2);
        var badges = new List<Routine>();
        int next = 0;
        foreach (var kind in Rewards.TakeWhile(_ => next < candidates.Count))
        {
            if (MovesOf(kind) is > 0 and int moves)
                badges.Add(board.Start(AddMoves(moves, badges.Count * BadgeInterval)));
            else if (SpecialOf(kind) is not SpecialType.None and var type)
                board.Start(Send(candidates[next++], type));
        }
        yield return Wait.Seconds(1.5f);
        foreach (var badge in badges)
            yield return badge;
    }

    private static int MovesOf(GameRewardType kind) => kind switch
    {
        GameRewardType.OneMove => 1,
        GameRewardType.ThreeMove => 3,
        GameRewardType.FiveMove => 5,
        _ => 0,
    };

    private SpecialType SpecialOf(GameRewardType kind) => kind switch
    {
        GameRewardType.PlusPower => SpecialType.Plus,
        GameRewardType.Rainbow => SpecialType.ColorBomb,
        GameRewardType.Stripe => board.AnyStripe(),
        GameRewardType.Bomb => SpecialType.Wrapped,
        _ => SpecialType.None,
    };

    private IEnumerator<Wait> AddMoves(int moves, float delay)
    {
        yield return Wait.Seconds(delay);
        yield return board.Start(board.AddMoves(moves));
    }

    private IEnumerator<Wait> Send(BlockManager cell, SpecialType type)
    {
        _effects.Fly(CandyPictures.Of(type, cell._Candy!.Color), cell);
        yield return Wait.Seconds(SlerpTestPinkWormTrail.timeToTravel);
        board.Pass.powerGenerated = false;
        board.Start(board.AddPowerEffectToCandy(cell, type));
        _effects.Land(cell);
    }
}
