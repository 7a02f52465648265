using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Sources;

/// <summary>A level and the file it came from.</summary>
/// <param name="LevelType">The variant and its source, as in Server_Special; stored in the player's record.</param>
/// <param name="LevelName">The name under which the level is reported, as in Level-12_SPL.</param>
/// <param name="IsLoadedFromServer">The file is a copy that the server sent in place of the one that shipped.</param>
public sealed record LoadedLevel(LevelDocument Document, string LevelType, string LevelName, bool IsLoadedFromServer = false);
