using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Fridge;

/// <summary>One fridge. While it is closed only a hammer does anything: it opens the door.</summary>
/// <param name="filling">The picture of the ice cream inside.</param>
public sealed class FridgePiece(bool isOpen, string filling) : Piece
{
    private const int MatchScore = 500;
    private const int BlastScore = 1200;
    private const float FlightSeconds = 1.1f;
    private const string Inner = "Fridge_inner_Part";

    public bool IsOpen { get; private set; } = isOpen;

    public override string Picture => "";

    public override long State => IsOpen ? 1 : 0;

    public override bool IsHitBy(in Hit hit) => hit.FromSwipe || hit.IsHammer;

    public override IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => TakeHit(cell, hit.FromMatch, hit.IsHammer);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit) => TakeHit(cell, fromMatch: false, hit.IsHammer);

    internal void Toggle()
    {
        IsOpen = !IsOpen;
        Board.PlayClip(IsOpen ? "RefrigeratorOpen" : "RefrigeratorClose", limit: true);
        View?.Find<StateMachine>(Inner)!.SetTrigger(IsOpen ? "openIt" : "closeIt");
        if (View?.Find(IsOpen ? "ice cold smoke_open" : "ice cold smoke_close") is not { } smoke)
            return;
        smoke.Active = true;
        smoke.Get<ParticleEmitter>()!.Play();
    }

    protected override SceneObject MakeView()
    {
        var view = Spawn("Prefabs/GamePlay/open_close_object");
        view.Find<Sprite>($"{Inner}/innerIceCream")!.PictureName = filling;
        if (!IsOpen)
            view.Find<StateMachine>(Inner)!.Play("idleClose");
        return view;
    }

    private IEnumerator<Wait>? TakeHit(BlockManager b, bool fromMatch, bool isFromHammer)
    {
        if (IsOpen)
            Break(b, fromMatch ? MatchScore : BlastScore);
        else if (isFromHammer)
            Toggle();
        return null;
    }

    private void Break(BlockManager cell, int score)
    {
        Board.AddScore(score);
        Board.SpawnEffect("fridge_break", Front);
        Board.PlayClip("RefrigeratorBreak", limit: true);
        Board.Flights.ToOpenGoal(filling, Front, FridgeElement.Order, FlightSeconds);
        Board.Counters.Count(FridgeElement.Order);
        Board.Remove(cell, Candy);
    }
}
