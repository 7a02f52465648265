namespace Tundrelle.Engine.Scenes;

/// <summary>For the few components that must look at every step of the world while they are enabled.</summary>
public interface IEveryTick
{
    void Tick();
}
