namespace Tundrelle.Game.Board.Elements.Butterfly;

/// <summary>Makes a butterfly's glass gleam now and then.</summary>
public sealed class highLightCollectible : Decoration
{
    private const float ShineSeconds = 1.2f;

    protected override void OnEnable() => Start(Shine());

    private IEnumerator<Wait> Shine()
    {
        while (true)
        {
            yield return Wait.Seconds(World.Looks.Range(6f, 10f));
            var shine = Object.Find("matal_glass_shine")!;
            shine.Active = true;
            yield return Wait.Seconds(ShineSeconds);
            shine.Active = false;
        }
    }
}
