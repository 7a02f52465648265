global using System.Numerics;
global using Tundrelle.Engine;
global using Tundrelle.Engine.Routines;
global using Tundrelle.Engine.Scenes;
global using Tundrelle.Engine.Tweens;
global using Tundrelle.Game.Board.Cells;
