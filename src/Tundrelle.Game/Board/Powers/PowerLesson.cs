namespace Tundrelle.Game.Board.Powers;

public enum PowerLessonStage
{
    AwaitsPress = 1,
    AwaitsTap,
    Used,
}

/// <summary>A lesson's loan of a power: until it is used, its button arms it without touching the stock.</summary>
public sealed class PowerLesson(int powerId)
{
    public int PowerId => powerId;

    public PowerLessonStage Stage { get; internal set; } = PowerLessonStage.AwaitsPress;
}
