using Tundrelle.Engine.Animation;
using Tundrelle.Game.Board.Elements.SmallYeti;

namespace Tundrelle.Game.Board.Elements.Cage;

/// <summary>One cage. Its yeti laughs when it opens and is angry when it closes again.</summary>
public sealed class CagePiece : Piece
{
    private const int MatchScore = 750;
    private const int BlastScore = 1000;
    private const float FlightSeconds = 1.1f;

    private Status _status;

    private enum Status
    {
        Closed,

        /// <summary>Opened in this move.</summary>
        Opened,

        /// <summary>Closes at the end of this move.</summary>
        Closing,
    }

    public bool IsOpen => _status != Status.Closed;

    public override string Picture => "";

    public override long State => (long)_status;

    private StateMachine? Bars => View?.Find<StateMachine>("cage");

    private SmallYetiCageAnimation? Yeti => View?.Find<SmallYetiCageAnimation>("cage/Small_Yeti");

    public override bool IsHitBy(in Hit hit) => true;

    public override IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => TakeHit(cell, hit.FromMatch);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => TakeHit(cell, fromMatch: false);

    internal void TakeTurn()
    {
        if (_status == Status.Opened)
        {
            _status = Status.Closing;
        }
        else if (_status == Status.Closing)
        {
            _status = Status.Closed;
            Board.PlayClip("openCloseClose", limit: true);
            Bars?.SetTrigger("close");
            Yeti?.PlaySmallYetiAnimation("Angry");
        }
    }

    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/open_close_cage");

    private IEnumerator<Wait>? TakeHit(BlockManager b, bool fromMatch)
    {
        if (IsOpen)
            Break(b, fromMatch ? MatchScore : BlastScore);
        else
            Open();
        return null;
    }

    private void Open()
    {
        _status = Status.Opened;
        Board.PlayClip("openCloseOpen", limit: true);
        Board.SpawnEffect("open_close_cage_open", Front);
        Bars?.SetTrigger("open");
        Yeti?.PlaySmallYetiAnimation("Devil_Laugh");
        Flinch();
    }

    private void Break(BlockManager cell, int score)
    {
        Board.AddScore(score);
        Board.PlayClip("openCloseCollect", limit: true);
        Board.SpawnEffect("open_close_cage_blast", Front);
        if (Board.Goals.IsOpen(CageElement.Order))
        {
            Board.Counters.Count(CageElement.Order);
            Board.Flights.ToGoal(Board.Flights.CopyOf("Prefabs/GamePlay/yetiSmall", Front), CageElement.Order, FlightSeconds);
            Board.Motion.Leave(Candy);
        }
        Board.Remove(cell, Candy);
    }
}
