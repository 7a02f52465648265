global using Tundrelle.Engine.Routines;
global using Tundrelle.Engine.Scenes;
global using Xunit;
