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

    /// <summary>The size of the candy in front, as a share of the other's.</summary>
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
        var couple = new Couple(large, small, centre);
        for (float time = 0; time < seconds; time += board.World.Delta)
        {
            float part = time / seconds;
            if (part < MeetsAt)
                couple.Turn(part / MeetsAt);
            else
                couple.Swell((part - MeetsAt) / (CrouchesAt - MeetsAt), (part - CrouchesAt) / (1 - CrouchesAt), time);
            yield return Wait.NextFrame;
        }
        large.Destroy();
        small.Destroy();
    }

    /// <summary>The copies of the two candies.</summary>
    private sealed class Couple
    {
        private readonly SceneObject _large;
        private readonly SceneObject _small;
        private readonly Vector3 _largeStart;
        private readonly Vector3 _smallStart;
        private readonly Vector3 _centre;
        private readonly Vector3 _size;

        public Couple(SceneObject large, SceneObject small, Vector3 centre)
        {
            (_large, _small) = (large, small);
            (_largeStart, _smallStart) = (large.Position, small.Position);
            (_centre, _size) = (centre with { Z = _largeStart.Z }, large.LocalScale);
            small.Get<Sprite>()!.SortingOrder++;
        }

        /// <param name="part">How much of their approach has passed.</param>
        public void Turn(float part)
        {
            // They lean out a little before they run together.
            float apart = 1 - Easing.At(Ease.InBack, part);
            float angle = -MathF.Tau * Easing.At(Ease.InQuad, part);
            var middle = (_largeStart + _smallStart) / 2;
            var around = Vector3.Lerp(middle, _centre, part) with { Z = _largeStart.Z };
            _large.Position = around + Turned(_largeStart - middle, angle) * apart;
            _small.Position = around + Turned(_smallStart - middle, angle) * apart;
            Resize(float.Lerp(1, FirstSize, part * part), float.Lerp(1, FirstSize * Inner, part * part));
            Light(part * part * part);
        }

        /// <param name="part">How much of the swelling has passed.</param>
        /// <param name="crouch">How much of the crouching has passed; below 0 before it.</param>
        public void Swell(float part, float crouch, float time)
        {
            var beats = SwellingBeats.At(part);
            float scale = crouch > 0
                ? float.Lerp(LastSize, CrouchedSize, Easing.At(Ease.OutQuad, Math.Min(1, crouch)))
                : float.Lerp(FirstSize, LastSize, beats.Grown);
            float tremble = Tremble * Math.Clamp(part, 0.15f, 1);
            var shake = new Vector3(MathF.Sin(time * TrembleRate * MathF.Tau), MathF.Cos(time * TrembleRate * 0.77f * MathF.Tau), 0) * tremble;
            _large.Position = _small.Position = _centre + shake;
            Resize(scale, scale * Inner);
            Light(crouch > 0 ? Math.Min(1, 0.3f + crouch) : Math.Max(0, 0.75f * (1 - beats.Within * 2.2f)));
        }

        private void Resize(float large, float small) => (_large.LocalScale, _small.LocalScale) = (_size * large, _size * small);

        private void Light(float strength) => _large.Get<Sprite>()!.Flash = _small.Get<Sprite>()!.Flash = Tint.White.WithAlpha(strength);

        private static Vector3 Turned(Vector3 way, float angle)
        {
            var (sin, cos) = MathF.SinCos(angle);
            return new Vector3(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos, 0);
        }
    }
}
