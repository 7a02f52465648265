using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Hud;

/// <summary>Somebody who presses everything at any time, turns the window, leaves and comes back, and sometimes plays.</summary>
public class RestlessPlayerTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_a_player_presses_the_game_goes_on(int seed)
    {
        var screen = new LevelScreen(level: 1 + seed);
        var chance = new Random(seed);
        for (int round = 0; round < 60; round++)
        {
            var done = new List<string>();
            for (int action = 0; action < 10; action++)
            {
                done.Add(DoSomething(screen, chance));
                screen.World.Run(chance.NextDouble() * (chance.Next(3) == 0 ? 5 : 0.7));
            }
            Assert.True(screen.World.RunUntil(IsFree, 150), $"nothing goes on over {LevelScreen.Top} after {string.Join(", ", done)}");
        }
        Assert.Equal(0, screen.World.Log.ErrorCount);
    }

    /// <summary>The gate is open, and a level waits only for its drawer or for a window over it.</summary>
    private static bool IsFree() => InputController.canInput
        && (LevelScreen.Top != "GamePlay" || LevelScreen.Hud.isGamePaused == LevelScreen.Hud.SettingsPanel!.isPanelOpen);

    private static string DoSomething(LevelScreen screen, Random chance)
    {
        var world = screen.World;
        switch (chance.Next(10))
        {
            case < 4 when world.Root.GetAllBelow<Button>().ToList() is { Count: > 0 } buttons:
                var button = buttons[chance.Next(buttons.Count)].Object;
                screen.Drag(button.Position, button.Position);
                return button.Name;
            case 4:
                world.Input.Report(Key.Escape);
                return "back";
            case 5:
                world.SetFocus(false);
                world.Run(chance.NextDouble());
                world.SetFocus(true);
                return "away";
            case 6:
                world.View.WindowSize = chance.Next(2) == 0 ? new Vector2(720, 1280) : new Vector2(1280, 720);
                return "turn";
            case 7:
                LevelScreen.Hud.moveCount = Math.Min(2, LevelScreen.Hud.moveCount);
                return "last moves";
            default:
                return Play(screen, chance);
        }
    }

    private static string Play(LevelScreen screen, Random chance)
    {
        if (GamePlay.instance is not { } board || !InputController.canInput || LevelScreen.Hud.isGamePaused)
            return "wait";
        if (chance.Next(8) == 0)
        {
            LevelScreen.Win();
            return "win";
        }
        var moves = new MoveFinder(board);
        moves.Search(oneSpecialIsEnough: false);
        if (moves.NormalMatchProbability.Count == 0)
            return "wait";
        var move = moves.NormalMatchProbability[chance.Next(moves.NormalMatchProbability.Count)];
        screen.Drag(move.CurrentBlock._Block.Position, move.SwapingBlock!._Block.Position);
        return "move";
    }
}
