using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board;

/// <summary>A HUD that keeps what the board has told it.</summary>
internal sealed class RecordingHud : NoHud
{
    public List<(int Kind, int Left)> Counted { get; } = [];

    public List<LevelGoal> Ticked { get; } = [];

    public List<string> GirlClips { get; } = [];

    public int ShownMoves { get; private set; }

    public override void ShowGoal(LevelGoal goal, int left) => Counted.Add((goal.OrderKind, left));

    public override void TickGoal(LevelGoal goal) => Ticked.Add(goal);

    public override void PlayGirl(string clip) => GirlClips.Add(clip);

    public override void ShowMoves(int moves) => ShownMoves = moves;
}
