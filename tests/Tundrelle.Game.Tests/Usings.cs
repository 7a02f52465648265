global using Tundrelle.Engine;
global using Tundrelle.Game.Board;
global using Tundrelle.Game.Board.Cells;
global using Xunit;
