namespace Tundrelle.Engine.Scenes;

/// <summary>For the few components that need a call in every step while they are enabled.</summary>
public interface IEveryTick
{
    void Tick();
}
