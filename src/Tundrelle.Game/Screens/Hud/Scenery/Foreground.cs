using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>The terrace on which the map shows a level, with props at its ends, and the terrace below.</summary>
internal sealed class Foreground(Land land, int step, Outlook outlook, Skyline skyline)
{
    /// <summary>The width of a picture that is repeated along a terrace.</summary>
    private const float TileWidth = 640;

    private const float TileHeight = 320;

    /// <summary>Cliffs and ridges are lower and calmer than on the map.</summary>
    private const float CliffScale = 0.5f, RidgeScale = 0.8f;

    /// <summary>From the mean height of a cliff's edge to the top of its picture.</summary>
    private const float CliffHead = 30;

    /// <summary>Props this high stand behind the cliff's edge, if the board leaves them that much room, and in front of it otherwise.</summary>
    private const float PropRoom = 150;
    private const float InFront = -78;

    private const float WideScale = 1.08f;

    /// <param name="field">The upper side of the terrace. The ridge of the shore hides its far edge, which is straight.</param>
    public void Paint(Collage field, Collage shore, Collage ground, Collage lights, PictureIndex pictures)
    {
        int terrace = TerraceOf(step);
        string upper = land.PastelOf(terrace), lower = land.PastelOf(terrace > 0 ? terrace - 1 : 1);
        PaintBand(field, upper, outlook.Cliff - CliffHead, outlook.Shore + 2);
        PaintRow(shore, "horizon", outlook.Shore, RidgeScale);
        PaintBand(ground, lower, outlook.Least.Y, outlook.Cliff);
        PaintRow(ground, $"cliff_{land.CliffOf(terrace)}", outlook.Cliff + CliffHead, CliffScale);
        if (land.IsOfCake)
            PaintRow(ground, $"icing_{upper}", outlook.Cliff + CliffHead, CliffScale);
        if (land.Look.Garland.Length > 0)
            PaintRow(ground, land.Look.Garland, outlook.Cliff, CliffScale);

        var kit = new PropKit(land, pictures, new Chance((ulong)(land.Episode * 100 + step)));
        if (!outlook.HasBossLeft)
            PaintClump(ground, lights, kit, upper, lower, outlook.Least.X, 1);
        PaintClump(ground, lights, kit, upper, lower, outlook.Most.X, -1);
    }

    private int TerraceOf(int level)
    {
        int terrace = 0;
        for (int first = land.Terraces[0].Levels.Length; first <= level; first += land.Terraces[terrace].Levels.Length)
            terrace++;
        return terrace;
    }

    /// <param name="inwards">1 at the left edge of the window, -1 at the right one.</param>
    private void PaintClump(Collage ground, Collage lights, PropKit kit, string upper, string lower, float edge, int inwards)
    {
        bool hasRoom = outlook.IsWide || skyline.BottomOver(edge + inwards * 70, 50) > outlook.Cliff + PropRoom;
        float up = hasRoom ? 0 : InFront;
        Put(kit.Tall(upper), 112, 62 + up, 0.62f);
        Put(kit.Round(upper), 42, 45 + up, 0.7f);
        Put(kit.Small(upper), 98, 32 + up, 0.62f);
        if (hasRoom)
            Put(kit.Small(lower), 60, -42, 0.7f);

        void Put(Prop prop, float x, float y, float size)
        {
            var foot = new Vector2(edge + inwards * x, outlook.Cliff + y);
            float scale = prop.Scale * size * (outlook.IsWide ? WideScale : 1);
            // Under a tall board it keeps its top in view.
            if (!outlook.IsWide)
                scale = MathF.Min(scale, (skyline.BottomOver(foot.X, 0) - foot.Y) * prop.Scale / prop.Body.Y);
            if (scale <= 0 || IsHidden(foot, prop.Body * scale / prop.Scale))
                return;
            ground.Add(prop.Picture.Id, foot, scale);
            lights.AddLamp(prop.Name, foot, scale);
        }
    }

    /// <summary>Only a sliver of the thing would show between the board and the edge of the window, or it would lack its upper part.</summary>
    private bool IsHidden(Vector2 foot, Vector2 body)
    {
        var (least, most) = (foot - new Vector2(body.X, 0), foot + body);
        (least, most) = (Vector2.Max(least, outlook.Least), Vector2.Min(most, outlook.Most));
        return skyline.Hides(least, most) || skyline.Hides(least with { Y = float.Lerp(least.Y, most.Y, 0.6f) }, most);
    }

    private void PaintRow(Collage collage, string name, float height, float scale)
    {
        for (float x = outlook.Least.X; x < outlook.Most.X; x += TileWidth * scale)
            collage.Add(name, new Vector2(x, height), scale);
    }

    private void PaintBand(Collage collage, string pastel, float bottom, float top)
    {
        for (float x = outlook.Least.X; x < outlook.Most.X; x += TileWidth)
            collage.Add($"ground_{pastel}", new Vector2(x, bottom), new Vector2(1, (top - bottom) / TileHeight));
    }
}
