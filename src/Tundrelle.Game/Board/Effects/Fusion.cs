using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// Two specials that were swapped circle each other and become one large candy that shows both. It swells in beats,
/// trembling more and more, until it blasts.
/// </summary>
internal sealed class Fusion(GamePlay board)
{
    /// <summary>Parts of the whole time: the two turn until they meet, and at the end the candy crouches for the blast.</summary>
    private const float MeetsAt = 0.42f;
    private const float CrouchesAt = 0.92f;

    private const float FirstSize = 1.5f;
    private const float LastSize = 2.15f;
    private const float CrouchedSize = 1.4f;

    /// <summary>The candy that lies in front on the other, as a share of its size.</summary>
    private const float Inner = 0.66f;

    private const float Tremble = 0.07f;
    private const float TrembleRate = 23;

    /// <summary>How far the candies around lean away, and from how far.</summary>
    private const float Lean = 0.055f;
    private const float LeanReach = 3.6f * GamePlay.ObjectBaseScale;

    /// <param name="centre">The cell of the blast.</param>
    public void Show(Candy first, Candy second, BlockManager centre, float seconds)
    {
        var (back, front) = Rank(second) > Rank(first) ? (second, first) : (first, second);
        if (board.Effects.Copy(back) is not { } large || board.Effects.Copy(front) is not { } small)
            return;
        back.Sprite.Enabled = front.Sprite.Enabled = false;
        board.PlayClip(GamePlaySounds.pairCharge);
        board.SpawnEffect("pair charge", centre._Block.Position - Vector3.UnitZ);
        foreach (var cell in board.Cells)
        {
            var way = (cell._Block.LocalPosition - centre._Block.LocalPosition).AsVector2();
            float distance = way.Length();
            if (cell._Candy is { } candy && candy != first && candy != second && distance is > 0 and < LeanReach)
                board.Motion.Play(candy, new Brace(way / distance * Lean * (1.2f - distance / LeanReach), seconds * MeetsAt, seconds));
        }
        board.Start(Run(large, small, centre._Block.Position, seconds));
    }

    /// <summary>The higher one lies behind: a wrapper frames the other candy, and stripes show around it.</summary>
    private static int Rank(Candy candy) => candy.Sprite.PictureName switch
    {
        var name when name.EndsWith("_Wrapper", StringComparison.Ordinal) => 2,
        var name when name.Contains("_Stripe", StringComparison.Ordinal) => 1,
        _ => 0,
    };

    private IEnumerator<Wait> Run(SceneObject large, SceneObject small, Vector3 centre, float seconds)
    {
        var (largeStart, smallStart) = (large.Position, small.Position);
        var middle = (largeStart + smallStart) / 2;
        var size = large.LocalScale;
        var pictures = (Large: large.Get<Sprite>()!, Small: small.Get<Sprite>()!);
        pictures.Small.SortingOrder++;
        for (float time = 0; time < seconds; time += board.World.Delta)
        {
            float part = time / seconds;
            if (part < MeetsAt)
                Turn(part / MeetsAt);
            else
                Swell((part - MeetsAt) / (CrouchesAt - MeetsAt), (part - CrouchesAt) / (1 - CrouchesAt), time);
            yield return Wait.NextFrame;
        }
        large.Destroy();
        small.Destroy();

        void Turn(float part)
        {
            // They lean out a little before they run together.
            float apart = 1 - Easing.At(Ease.InBack, part);
            float angle = -MathF.Tau * Easing.At(Ease.InQuad, part);
            var around = Vector3.Lerp(middle, centre, part) with { Z = largeStart.Z };
            large.Position = around + Turned(largeStart - middle, angle) * apart;
            small.Position = around + Turned(smallStart - middle, angle) * apart;
            large.LocalScale = size * float.Lerp(1, FirstSize, part * part);
            small.LocalScale = size * float.Lerp(1, FirstSize * Inner, part * part);
            pictures.Large.Flash = pictures.Small.Flash = Tint.White.WithAlpha(part * part * part);
        }

        void Swell(float part, float crouch, float time)
        {
            var beats = SwellingBeats.At(part);
            float scale = float.Lerp(FirstSize, LastSize, beats.Grown);
            if (crouch > 0)
                scale = float.Lerp(LastSize, CrouchedSize, Easing.At(Ease.OutQuad, Math.Min(1, crouch)));
            float tremble = Tremble * Math.Clamp(part, 0.15f, 1);
            var shake = new Vector3(MathF.Sin(time * TrembleRate * MathF.Tau), MathF.Cos(time * TrembleRate * 0.77f * MathF.Tau), 0) * tremble;
            large.Position = small.Position = centre with { Z = largeStart.Z } + shake;
            large.LocalScale = size * scale;
            small.LocalScale = size * (scale * Inner);
            float light = crouch > 0 ? Math.Min(1, 0.3f + crouch) : Math.Max(0, 0.75f * (1 - beats.Within * 2.2f));
            pictures.Large.Flash = pictures.Small.Flash = Tint.White.WithAlpha(light);
        }
    }

    private static Vector3 Turned(Vector3 way, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos, 0);
    }
}
