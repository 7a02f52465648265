using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Cells;

/// <summary>The "+n" on a candy that has gathered others, or the "n" on a piece that counts for that many.</summary>
internal static class CountBadge
{
    private const string Name = "candyCount";
    private const float LetterSize = 22;

    /// <summary>A new number begins larger and shrinks to its size. A match gives a "+1" to many candies at once, so only higher numbers swell much.</summary>
    private const float Swelling = 0.25f;
    private const int FullySwollen = 4;
    private const float SettleSeconds = 0.3f;

    /// <summary>What a candy has gathered is lost after the next move: until then its number beats, and then it shrinks away.</summary>
    private const float Beat = 1.15f;
    private const float BeatSeconds = 0.4f;
    private const float LeaveSeconds = 0.25f;

    /// <summary>Within the cell, so that a lesson's light shows it whole.</summary>
    private static readonly Vector3 s_place = new(0.175f, 0.185f, -0.02f);

    public static void Show(Candy candy)
    {
        var label = candy.Object.Find<Label>(Name);
        if (label is null && candy.Count == 0)
            return;
        label ??= Make(candy);
        var badge = label.Object;
        badge.StopTweens();
        if (candy.Count == 0)
        {
            badge.ScaleTo(0, LeaveSeconds).Ease(Ease.InBack).OnEnd(() => badge.Active = false);
            return;
        }
        bool isBrief = candy.Kind.Has(Trait.Gathers);
        label.Text = isBrief ? $"+{candy.Count}" : $"{candy.Count}";
        badge.Active = true;
        badge.LocalScale = new Vector3(1 + Swelling * Math.Min(candy.Count, FullySwollen));
        badge.ScaleTo(1, SettleSeconds).Ease(Ease.OutBack, overshoot: 3).OnEnd(() =>
        {
            if (isBrief)
                badge.ScaleTo(Beat, BeatSeconds).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth);
        });
    }

    /// <summary>Moves and hides the number with the candy's picture.</summary>
    public static void Follow(Candy candy, Vector2 offset, bool isGone)
    {
        if (candy.Object.Find(Name) is not { } badge)
            return;
        badge.LocalPosition = s_place + new Vector3(offset, 0);
        badge.Active = !isGone && candy.Sprite.Enabled;
    }

    /// <summary>Hides and shows the number with the candy's picture.</summary>
    public static void ShowWithPicture(Candy candy) => candy.Object.Find(Name)?.Active = candy.Count > 0 && candy.Sprite.Enabled;

    private static Label Make(Candy candy)
    {
        var badge = new SceneObject(candy.World, Name, candy.Object) { LocalPosition = s_place, Layer = candy.Object.Layer };
        var plate = badge.Add<Sprite>();
        (plate.PictureName, plate.SortingOrder) = ("candies/count", Candy.SortingOrder + 2);
        var label = badge.Add<Label>();
        label.LetterSize = LetterSize;
        label.IsNumber = true;
        label.SortingOrder = Candy.SortingOrder + 3;
        return label;
    }
}
