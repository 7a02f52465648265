using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Engine;

/// <summary>Everything that ships with the game; read-only and shared by all worlds.</summary>
public sealed record GameContent
{
    public static GameContent Empty { get; } = new();

    /// <summary>Templates, levels, texts and data files by path.</summary>
    public ResourceLibrary Files { get; init; } = ResourceLibrary.Empty;

    public PictureIndex Pictures { get; init; } = PictureIndex.Empty;

    public SoundIndex Sounds { get; init; } = SoundIndex.Empty;
}
