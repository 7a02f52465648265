using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>The place where the landmark of a land is seen best. Every two levels its preferred side changes.</summary>
internal sealed class LandmarkPlace
{
    /// <summary>Its height in the last level of an episode, and the share of that in the first.</summary>
    private const float NearHeight = 230, FarShare = 0.57f;

    /// <summary>The least share of its height that must show, and of its width.</summary>
    private const float LeastHeight = 0.85f, LeastWidth = 0.85f;

    /// <summary>Between the landmark and what is above or beside it.</summary>
    private const float Margin = 8;

    /// <summary>What a place on the other side is worth, and one at the very edge or in the middle.</summary>
    private const float OtherSide = 0.8f, Extreme = 0.91f;

    /// <summary>Beside the board it stands at this height, and only if it is at least this wide.</summary>
    private const float BesideBoard = -200, LeastBeside = 110;

    /// <summary>Half the width of the cake that carries it.</summary>
    private const float CakeReach = 235;

    /// <summary>From here to its end the cake's front has to show.</summary>
    private const float CakeFront = 0.45f;

    /// <summary>From the landmark's foot down to the edge of the cake's upper side, at its ends.</summary>
    private const float CakeTop = 110;

    private const float Stride = 15;

    /// <summary>A smaller one finds room in more places.</summary>
    private static readonly float[] s_sizes = [1, 0.8f, 0.65f, 0.5f];

    private readonly Land _land;
    private readonly Skyline _skyline;

    /// <summary>Half the width of the landmark and its height, without the shadow on its right.</summary>
    private readonly Vector2 _size;
    private readonly float _nearness;
    private readonly int _side;
    private Vector2 _foot;
    private float _scale;
    private float _worth;
    private bool _isOnCake;

    public LandmarkPlace(Land land, int step, Outlook outlook, Skyline skyline, PictureIndex pictures)
    {
        (_land, _skyline) = (land, skyline);
        var picture = Collage.Find(pictures, land.Landmark);
        _size = picture.Size * new Vector2(picture.Pivot.X, 1 - picture.Pivot.Y) - picture.Offset;
        _nearness = float.Lerp(FarShare, 1, step / (UserProfile.EpisodeTotalLevels - 1f));
        _side = step / 2 % 2 == 0 ? 1 : -1;
        if (outlook.BesideGirl is { } room)
            TryBesideGirl(room.Corner, room.Ceiling);
        foreach (float size in s_sizes)
        {
            for (float x = outlook.Left; x < outlook.Most.X; x += Stride)
                TryBehindBoard(x, size * _nearness * NearHeight / _size.Y, outlook);
        }
    }

    /// <summary>The corners of its room, with the cake that carries it; null if there is no room for it.</summary>
    public (Vector2 Least, Vector2 Most)? Room
    {
        get
        {
            var half = new Vector2(_isOnCake ? CakeReach : _size.X, 0) * _scale;
            return _scale > 0 ? (_foot - half, _foot + half + new Vector2(0, _size.Y * _scale)) : null;
        }
    }

    public void Paint(Collage collage, Collage lights)
    {
        if (_scale <= 0)
            return;
        bool hasCake = _isOnCake && !_skyline.HasNotchBefore(_foot.X, CakeReach * _scale) && (ShowsCake(-1) || ShowsCake(1));
        if (hasCake)
        {
            var cake = new Vector2(0, -90);
            AddCloud(cake + new Vector2(-150, -60));
            AddCloud(cake + new Vector2(160, -70));
            collage.AddCake(_land.CliffOf(0), _land.PastelOf(0), _foot + cake * _scale, _scale);
            AddCloud(cake + new Vector2(-110, -140));
            AddCloud(cake + new Vector2(130, -150));
        }
        collage.Add(_land.Landmark, _foot, _scale);
        lights.AddLamp(_land.Landmark, _foot, _scale);
        if (_isOnCake && !hasCake && (Hangs(-1) || Hangs(1)))
        {
            AddCloud(new Vector2(-80, -26));
            AddCloud(new Vector2(95, -34));
        }

        void AddCloud(Vector2 place) => collage.Add("cloud", _foot + place * _scale, 0.9f * _scale);
    }

    /// <summary>The board does not hide this end of its foot.</summary>
    private bool Hangs(int side) => !(_skyline.TopBefore(_foot.X + side * _size.X * LeastWidth * _scale, 0) > _foot.Y - 2 * Margin);

    /// <summary>Enough of the cake's front shows on this side. Otherwise its top would look like a plate behind the landmark.</summary>
    private bool ShowsCake(int side)
    {
        float end = CakeReach * _scale, half = end * (1 - CakeFront) / 2;
        return !(_skyline.TopBefore(_foot.X + side * (end - half), half) > _foot.Y - CakeTop * _scale);
    }

    private void TryBesideGirl(Vector2 corner, float ceiling)
    {
        float room = (_skyline.Left - corner.X) / 2;
        float scale = MathF.Min(_nearness * (ceiling - corner.Y) / _size.Y, room / _size.X);
        Try(corner + new Vector2(room, 0), scale, scale, isOnCake: false);
    }

    private void TryBehindBoard(float x, float wanted, Outlook outlook)
    {
        float body = _size.X * wanted * LeastWidth;
        if (_skyline.HasNotchBefore(x, body) || _skyline.TopBefore(x, body) is null && 2 * _size.X * wanted < LeastBeside)
            return;
        float front = _skyline.TopBefore(x, body) ?? BesideBoard, top = outlook.Ceiling - Margin;
        // In wide windows props stand there.
        if (outlook.IsWide && front < outlook.Shore)
            return;
        float scale = MathF.Min(wanted, (top - front) / LeastHeight / _size.Y);
        float middle = (outlook.Left + outlook.Most.X) / 2, half = outlook.Most.X - middle;
        if (MathF.Abs(x - middle) + scale * CakeReach + Margin > half)
            return;
        float aside = (x - middle) / half;
        float worth = scale * (aside * _side > 0 ? 1 : OtherSide) * float.Lerp(1, Extreme, MathF.Abs(MathF.Abs(aside) - 0.6f) / 0.6f);
        Try(new Vector2(x, MathF.Min(front + Margin, top - _size.Y * scale)), scale, worth, isOnCake: true);
    }

    private void Try(Vector2 foot, float scale, float worth, bool isOnCake)
    {
        if (worth > _worth)
            (_foot, _scale, _worth, _isOnCake) = (foot, scale, worth, isOnCake);
    }
}
