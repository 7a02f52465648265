using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board.LevelEnd;

/// <summary>A win that is being recorded.</summary>
/// <param name="Record">The player's record of the level.</param>
/// <param name="Score">The score of this play.</param>
/// <param name="Stars">The stars of this play, at least 1.</param>
/// <param name="StarsBefore">The stars that were stored before this play.</param>
/// <param name="MovesLeft">The moves that the closing sequence has paid for; 0 before that.</param>
public sealed record LevelWin(LevelData Record, int Score, int Stars, int StarsBefore, int MovesLeft);
