using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Elements.Flower;

/// <summary>A flower cookie, or the doll that it becomes. The candy's kind tells which.</summary>
public sealed class FlowerPiece : Piece, IMerges
{
    /// <summary>Paid for a match or a power that makes a doll.</summary>
    public const int DollScore = 750;

    private const int CookieRemovalScore = 100;
    private const int DollRemovalScore = 250;

    /// <summary>A match with this many other cookies in one list makes two dolls, as a cross does.</summary>
    private const int LongLine = 4;

    private bool _isIced;

    public bool IsDoll => Candy.Kind == CandyKind.OpenFlower;

    public override string Picture => "";

    public override long State => IsDoll ? 2 : 1;

    private string StagePicture => _isIced ? "flower/flower-3" : IsDoll ? "flower/flower-2" : "flower/flower-1";

    private FlowerElement Element => Board.Elements.Get<FlowerElement>();

    public bool Merge(BlockManager cell, List<List<BlockManager>> match, IEnumerable<BlockManager> witnesses)
    {
        if (IsDoll)
            return MergeDolls(cell, match, witnesses);
        var second = match.Count == 2 || match[0].Count >= LongLine ? match[0][0] : null;
        if (second is not null)
            match[0].RemoveAt(0);
        Gather(cell, match);
        Element.ConvertToCookieDoll(cell, second);
        Board.AddScore(DollScore);
        return true;
    }

    /// <summary>The hammer collects a doll.</summary>
    public override void Touch(BlockManager cell, in Hit hit)
    {
        if (!IsDoll || !hit.IsHammer || hit.IsBeside || !cell._BlockType.IsPlayable)
            return;
        Board.SpawnEffect("cream man blst", Front);
        Board.Start(Element.collectSPObj(Candy));
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.AddScore(IsDoll ? DollRemovalScore : CookieRemovalScore);
        Board.PlayClip("cookieBreak", limit: true);
        Board.SpawnEffect("cookie_crumbs", Front);
        Candy.Color = Board.Session.GetRandomCandyNo();
        Board.Remove(cell, Candy);
        return null;
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/flower");

    protected override void Show(SceneObject view) => view.Get<Sprite>()!.PictureName = StagePicture;

    private bool MergeDolls(BlockManager cell, List<List<BlockManager>> match, IEnumerable<BlockManager> witnesses)
    {
        bool isFree = witnesses.All(static other => other._Candy?.Kind != CandyKind.OpenFlower || other._BlockType.IsPlayable);
        if (isFree)
        {
            Gather(cell, match);
            _isIced = true;
            Show();
            Board.SpawnEffect("cream man blst", Front);
            Board.Start(Element.collectSPObj(Candy));
        }
        Board.DowngradeBlockEnergy(cell, checkForAdjacent: true);
        return isFree;
    }

    /// <summary>Copies of the matched flowers fly into the examined cell.</summary>
    private void Gather(BlockManager cell, List<List<BlockManager>> match)
    {
        foreach (var other in match.SelectMany(static list => list))
            Board.Flights.To(Board.Flights.Copy(StagePicture, other._Block.Position), cell._Block.Position, 0.2f);
    }
}
