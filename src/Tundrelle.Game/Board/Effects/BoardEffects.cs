using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The board's fireworks. No rule waits for them, and while nobody looks there are none.</summary>
internal sealed class BoardEffects(GamePlay board)
{
    private const int ScreenLayer = 5;
    private const int FarthestWave = 7;
    private const float FlightSeconds = 1;
    private const float TrailGap = 0.03f;
    private const float LongestTrailGap = 0.45f;

    private readonly Spotlight _spotlight = new(board);
    private readonly Waves _waves = new(board);
    private readonly Beams _beams = new(board);

    private bool IsSeen => !board.World.IsHeadless;

    /// <summary>Darkens the board unless something else did so in this step of the cascade.</summary>
    public void DimOnce(float seconds)
    {
        if (!IsSeen || board.Pass.shownBlackBg)
            return;
        board.Pass.shownBlackBg = true;
        board.Start(_spotlight.Dim(0.7f, seconds, rest: 0.4f));
    }

    public void Dim(float seconds)
    {
        if (IsSeen)
            board.Start(_spotlight.Dim(0.85f, seconds, rest: 1.1f));
    }

    public void DimForStar()
    {
        if (board.Object.Find(Spotlight.Name) is null)
            Dim(1.5f);
    }

    /// <summary>Only the candies of these cells can be seen until <see cref="ShowAll"/>.</summary>
    public void HideAllBut(List<BlockManager> cells, List<BlockManager> others)
    {
        if (IsSeen)
            _spotlight.HideAllBut(cells, others);
    }

    /// <summary>All can be seen again, and the board gets light.</summary>
    public void ShowAll()
    {
        _spotlight.ShowAll();
        _spotlight.Lift();
    }

    public void Wave(BlockManager source, int distance, float delay, bool withSugar, bool alongRow)
    {
        if (IsSeen)
            board.Start(_waves.Run(source, distance, delay, withSugar, alongRow));
    }

    public void BlinkBonusAreas(bool together)
    {
        float delay = 0;
        foreach (var cell in board.Rules.positiveAreas.SelectMany(static area => area))
        {
            board.Later(delay, () => board.SpawnEffect("positive_glow", cell._Block.Position));
            delay += together ? 0 : 0.1f;
        }
    }

    /// <summary>The beam of a stripe.</summary>
    public void Ray(BlockManager source, bool isColumn, int color)
    {
        if (IsSeen)
            _beams.Show(source, isColumn, ColorOf(color, "glow").WithAlpha(0.7f));
    }

    /// <summary>A wrapped candy bursts, and the candies around it sway from the inside out.</summary>
    public void Blast(BlockManager centre, int size)
    {
        if (!IsSeen)
            return;
        if (centre._Candy is { } candy)
        {
            string blast = $"soda_blast_{candy.Color}";
            if (size > 3)
            {
                Burst("5x5ring", centre);
                Burst(blast, centre._RightUpperAdjacentBlock);
                Burst(blast, centre._LeftUpperAdjacentBlock);
                Burst(blast, centre._LeftDownAdjacentBlock);
                Burst(blast, centre._RightDownAdjacentBlock);
            }
            else
            {
                Burst(blast, centre);
            }
        }
        for (int distance = 1; distance <= FarthestWave; distance++)
        {
            float delay = 0.05f * (distance - 1);
            Wave(centre, distance, delay, withSugar: false, alongRow: false);
            Wave(centre, distance, delay, withSugar: false, alongRow: true);
        }
    }

    /// <summary>These candies are hit: they flash, and glow up again before they go.</summary>
    public void Heat(List<BlockManager> cells, float seconds)
    {
        if (!IsSeen)
            return;
        foreach (var cell in cells)
        {
            if (cell._Candy is { Sprite: var sprite } candy)
                board.World.Tweens.Value(candy.Object, 0, 1, seconds, part => sprite.Flash = Tint.White.WithAlpha(Glow(part))).Ease(Ease.Linear);
        }

        static float Glow(float part) => 0.8f * MathF.Pow(1 - part, 3) + 0.9f * MathF.Pow(part, 4);
    }

    public void FreezeBlast(BlockManager centre)
        => board.SpawnEffect("soda_blast_boost", centre._Block.Position - new Vector3(0, 0, 2.57f));

    /// <summary>What is left of a plain candy.</summary>
    public void Crumbs(Candy candy)
    {
        if (IsSeen)
            board.SpawnEffect($"CandyBasicParticle{candy.Color}", candy.Object.Position - Vector3.UnitZ);
    }

    /// <summary>A special comes into being.</summary>
    public void NewSpecial(BlockManager cell, Candy candy)
    {
        var place = candy.Object.Position - Vector3.UnitZ;
        if (BonusArea.Holds(board, cell))
            board.SpawnEffect("positive-power", place);
        else if (board.SpawnEffect("power change 1", place) is { } burst)
            burst.Children[2].Get<Visual>()!.Color = ColorOf(candy.Color, "glow");
    }

    public void BonusCandy(BlockManager cell)
    {
        if (cell._Candy is { } candy)
            board.SpawnEffect("Positive-candy", candy.Object.Position - Vector3.UnitZ);
    }

    /// <summary>A copy of a matched candy flies into the cell where the special comes to be; the candy itself is hidden.</summary>
    public void FlyTogether(Candy candy, BlockManager target)
    {
        if (board.SpawnEffect("Candy_1", candy.Object.Position - new Vector3(0, 0, 0.1f)) is not { } copy)
            return;
        copy.Get<Sprite>()!.Picture = candy.Sprite.Picture;
        copy.LocalScale = candy.Object.WorldScale;
        candy.Sprite.Enabled = false;
        copy.MoveTo(target._Block.Position, 0.5f).InRealTime().OnEnd(() => ParticleSpawner.ParticlePool.Despawn(copy));
    }

    /// <summary>A wrapped candy is about to burst.</summary>
    /// <param name="swells">It grows over the board.</param>
    public void Charge(Candy candy, bool swells)
    {
        if (!IsSeen)
            return;
        var thing = candy.Object;
        if (swells)
        {
            thing.LocalPosition = thing.LocalPosition with { Z = -5 };
            thing.ScaleTo(2, 0.8f).Ease(Ease.OutCirc).Only(Axes.XY);
        }
        thing.ShakeAngle(8, 0.8f, vibrations: 14, fadesOut: false);
    }

    /// <summary>A second picture of a special, over the board; whoever asks for it removes it.</summary>
    public SceneObject? Copy(Candy candy)
    {
        if (!IsSeen)
            return null;
        var copy = new SceneObject(board.World, candy.Object.Name, board.Object) { Layer = ScreenLayer };
        copy.Position = candy.Object.Position - new Vector3(0, 0, 0.1f);
        copy.WorldScale = candy.Object.WorldScale;
        copy.Add<Sprite>().Picture = candy.Sprite.Picture;
        return copy;
    }

    public void Swell(SceneObject? copy)
    {
        copy?.ScaleTo(copy.LocalScale * 2, 0.2f).Ease(Ease.OutCirc).Only(Axes.XY);
        copy?.ShakePosition(new Vector3(0.15f, 0.15f, 0), 0.3f).After(0.1f);
    }

    /// <summary>A colour bomb spins and sends a comet to each candy; they set out one after another and arrive together.</summary>
    public void Trails(BlockManager bomb, List<BlockManager> targets)
    {
        if (!IsSeen)
            return;
        bomb._Candy?.Object.TurnTo(-720, FlightSeconds).Ease(Ease.InOutQuad);
        bomb._Candy?.Object.ScaleTo(1.35f, FlightSeconds).Ease(Ease.OutQuad).Only(Axes.XY);
        for (int i = 0; i < targets.Count; i++)
        {
            if (targets[i] == bomb || targets[i]._Candy is not { } candy)
                continue;
            float delay = MathF.Min(i * TrailGap, LongestTrailGap);
            board.Later(delay, () => Fly(bomb._Block.Position - new Vector3(0, 0, 5), candy, FlightSeconds - delay));
        }
    }

    /// <summary>Two colour bombs whirl into the middle of the board and become a ball of light, which bursts over everything.</summary>
    public void BombsMeet(BlockManager first, BlockManager second)
    {
        if (!IsSeen)
            return;
        const float seconds = 0.95f;
        var middle = (board._BlockList[0][0]._Block.Position + board._BlockList[^1][^1]._Block.Position) / 2;
        var whirl = new SceneObject(board.World, "whirl", board.Object) { Position = (first._Block.Position + second._Block.Position) / 2 - Vector3.UnitZ };
        foreach (var bomb in (Candy?[])[first._Candy, second._Candy])
        {
            if (bomb is null || Copy(bomb) is not { } copy)
                continue;
            bomb.Sprite.Enabled = false;
            copy.SetParent(whirl);
            copy.MoveLocalTo(Vector3.Zero, seconds).Ease(Ease.InBack, overshoot: 3);
            copy.ScaleTo(copy.LocalScale * 1.6f, seconds / 2).Ease(Ease.OutQuad);
        }
        whirl.MoveTo(middle - Vector3.UnitZ, 0.4f).Ease(Ease.OutSine);
        whirl.TurnTo(-1080, seconds).Ease(Ease.InQuad);
        whirl.Destroy(seconds);
        board.SpawnEffect("5-matchobject", middle - Vector3.UnitZ);
        board.Later(seconds, () => board.SpawnEffect("match 5 togather", middle - 2 * Vector3.UnitZ));
    }

    /// <summary>A move left over rises from its counter and falls on the candy that it changes.</summary>
    public void SpendMove(BlockManager target, float seconds)
    {
        var start = GamePlayUI.instance.Cart?.Position ?? new Vector3(0, board.World.View.HalfHeight, 0);
        if (board.SpawnEffect("remaining-moves-new", start with { Z = -9 }) is not { } light)
            return;
        var looks = board.World.Looks;
        var aside = new Vector3(looks.Range(-2.5f, 2.5f), looks.Range(-2.5f, 0.5f), 0);
        light.MoveAlong(seconds, start + aside, target._Block.Position with { Z = -9 }).Ease(Ease.InOutSine);
    }

    /// <summary>How many candies of a match counted, as a number that rises from the cell.</summary>
    public void Count(BlockManager cell, int count)
        => board.scoreAnim($"{count}", cell._Block.Position, cell._Candy?.Color ?? 0);

    /// <summary>In a bow, and with a burst at the end.</summary>
    private void Fly(Vector3 start, Candy target, float seconds)
    {
        int color = target.Color;
        if (board.SpawnEffect($"five match trail-{color}", start) is not { } trail)
            return;
        var end = target.Object.Position with { Z = start.Z };
        var looks = board.World.Looks;
        var bow = new Vector3(looks.Range(-1.6f, 1.6f), looks.Range(-1.6f, 1.6f), 0);
        trail.MoveAlong(seconds, (start + end) / 2 + bow, end).Ease(Ease.InOutSine)
            .OnEnd(() => board.SpawnEffect($"updated match 5-{color}", end - Vector3.UnitZ));
    }

    private void Burst(string name, BlockManager? cell)
    {
        if (cell is not null)
            board.SpawnEffect(name, cell._Block.Position with { Z = -7.55f })?.SetLayerBelow(ScreenLayer);
    }

    private Tint ColorOf(int candy, string tone) => board.World.Content.Templates.ColorOf($"candy{candy}.{tone}");
}
