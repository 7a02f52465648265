namespace Tundrelle.Game.Screens.Map.Frame;

/// <summary>The road through the levels of a map, on which the player's frame walks. Levels between two whole numbers lie on the way.</summary>
internal interface ILevelRoad
{
    /// <summary>How far the road shows as walked.</summary>
    float WalkedLevel { set; }

    Vector2 PlaceOf(float level);

    float PathLength(float fromLevel, float toLevel);
}
