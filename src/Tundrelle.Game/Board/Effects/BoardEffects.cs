using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The board's visual effects. No rule waits for them, and a headless world has none.</summary>
internal sealed class BoardEffects(GamePlay board)
{
    private const int FarthestWave = 7;

    /// <summary>Canvas units in one unit of the board.</summary>
    private const float CanvasUnits = 100;

    /// <summary>Steps in which the picture stands still before a heavy blow.</summary>
    private const int HeldSteps = 2;

    /// <summary>Seconds after a darkening in which an earned star causes no other.</summary>
    private const float StarRest = 1;

    private const float RingSpeed = 11;

    /// <summary>Seconds in which the candies of a match run together; the special that they make is there at the end.</summary>
    public const float GatherSeconds = 0.2f;

    /// <summary>How far above its candies a count appears, in units of the board.</summary>
    private const float CountHeight = 0.86f;

    private readonly Spotlight _spotlight = new(board);
    private readonly Waves _waves = new(board);
    private readonly Beams _beams = new(board);
    private readonly BombEffects _bombs = new(board);
    private readonly Strikes _strikes = new(board);
    private readonly Fusion _fusion = new(board);

    private bool IsSeen => !board.World.IsHeadless;

    /// <summary>Darkens the board for a blast, or keeps it dark if it is already.</summary>
    /// <param name="seconds">Until the blast is over.</param>
    public void DimForBlast(float seconds = 0, float depth = 0)
    {
        if (IsSeen)
            _spotlight.DimForBlast(0.7f, seconds, depth);
    }

    /// <summary>The darkness that the next blast brings stays until this is called again with false.</summary>
    public void HoldDim(bool isHeld) => _spotlight.IsHeld = isHeld;

    public void Dim(float seconds)
    {
        if (IsSeen)
            _spotlight.Dim(0.85f, seconds, depth: -1);
    }

    /// <summary>A new star darkens the board, unless it is dark already or was a moment ago.</summary>
    public void DimForStar()
    {
        if (board.World.Time > _spotlight.LastSeen + StarRest)
            Dim(1.5f);
    }

    /// <summary>Dims all candies but those of these cells, and those with one of the traits, until <see cref="ShowAll"/>.</summary>
    public void DimAllBut(List<BlockManager> cells, List<BlockManager> others, Trait staying = Trait.StaysInView)
    {
        if (IsSeen)
            _spotlight.DimAllBut(cells, others, staying);
    }

    /// <summary>The dimmed candies are back by that time, so that the blasts happen on a full board.</summary>
    public void ShowAllIn(float seconds)
    {
        if (IsSeen)
            board.Later(Math.Max(0, seconds - Spotlight.ReturnSeconds), _spotlight.Return);
    }

    /// <summary>Shows all candies again and ends the darkening.</summary>
    public void ShowAll() => _spotlight.Release();

    public void Wave(BlockManager source, int distance, float delay, bool withSugar, bool alongRow)
    {
        if (IsSeen)
            board.Start(_waves.Run(source, distance, delay, withSugar, alongRow));
    }

    /// <summary>A band of light sweeps the cells from the upper left to the lower right, and each candy answers it.</summary>
    public void Gleam(float delay)
    {
        if (!IsSeen)
            return;
        const float seconds = 0.7f;
        board.Motion.Gleam(delay, seconds);
        float step = seconds / (board.TotalRowCount + board.TotalColumnCount);
        foreach (var cell in board.Cells.Where(static cell => cell._BlockType.HasGround))
            board.Later(delay + step * (cell._RowID + cell._ColumnID), () => board.SpawnEffect("board_gleam", cell._Block.Position with { Z = -7 }));
    }

    public float BlinkBonusAreas(bool together)
    {
        float delay = 0;
        foreach (var cell in board.Rules.positiveAreas.SelectMany(static area => area).Where(static cell => cell._BlockType.HasGround))
        {
            board.Later(delay, () => board.SpawnEffect("positive_glow", cell._Block.Position));
            delay += together ? 0 : 0.1f;
        }
        return delay;
    }

    /// <summary>Shows the beam of a stripe.</summary>
    public void Ray(BlockManager source, bool isColumn, int color)
    {
        if (IsSeen)
            _beams.Show(source, isColumn, SeasonalEffects.Ray(source._Candy, color, isColumn), ColorOf(color, "glow").WithAlpha(0.7f));
    }

    /// <summary>Shows the blast of a wrapped candy; the candies around it sway, the nearest first.</summary>
    public void Blast(BlockManager centre, int size)
    {
        if (!IsSeen)
            return;
        Shake(5, 0.2f);
        if (centre._Candy is { } candy)
        {
            string blast = SeasonalEffects.Blast(candy);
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

    /// <summary>The blow of two specials together: the picture stands still for a blink, then the whole board shakes.</summary>
    public void Blow()
    {
        if (!IsSeen)
            return;
        board.World.View.Hold(HeldSteps);
        Shake(12, 0.35f, (HeldSteps - 1) * World.StepSeconds);
    }

    private void Shake(float units, float seconds, float delay = 0)
        => board.Object.GetOrAdd<BoardShake>().Strike(units / CanvasUnits, seconds, delay);

    /// <summary>The candies that a line takes burst as its comets pass, even if the destruction pass comes for them later.</summary>
    public void StrikeLines(BlockManager source, List<BlockManager> area)
    {
        if (IsSeen)
            _strikes.Run(source._Block.Position, area, Beams.CometSpeed, alongLines: true);
    }

    /// <summary>The candies that a blast takes burst as its ring passes.</summary>
    public void StrikeAround(Vector3 centre, List<BlockManager> area)
    {
        if (IsSeen)
            _strikes.Run(centre, area, RingSpeed, alongLines: false);
    }

    public void FreezeBlast(BlockManager centre)
        => board.SpawnEffect("soda_blast_boost", centre._Block.Position - new Vector3(0, 0, 2.57f));

    /// <summary>Shows the burst of a removed plain candy.</summary>
    public void Crumbs(Candy candy)
    {
        if (IsSeen && !board.Motion.IsStruck(candy))
            board.SpawnEffect(SeasonalEffects.Crumbs(candy.Color), candy.Front);
    }

    /// <summary>Shows the effect of a newly made special.</summary>
    public void NewSpecial(BlockManager cell, Candy candy)
    {
        var place = candy.Front;
        if (BonusArea.Holds(board, cell))
            board.SpawnEffect("positive-power", place);
        else if (board.SpawnEffect("power change 1", place) is { } burst)
            burst.Children[2].Get<Visual>()!.Color = ColorOf(candy.Color, "glow");
    }

    public void BonusCandy(BlockManager cell)
    {
        if (cell._Candy is { } candy)
            board.SpawnEffect("Positive-candy", candy.Front);
    }

    /// <summary>Hides a matched candy and flies a copy of it to the cell of the new special.</summary>
    public void FlyTogether(Candy candy, BlockManager target)
    {
        if (board.SpawnEffect("Candy_1", candy.Object.Position - new Vector3(0, 0, 0.1f)) is not { } copy)
            return;
        copy.Get<Sprite>()!.Picture = candy.Sprite.Picture;
        copy.LocalScale = candy.Object.WorldScale;
        candy.Sprite.Enabled = false;
        CountBadge.ShowWithPicture(candy);
        board.Pass.Gathered[candy] = target;
        copy.MoveTo(target._Block.Position, GatherSeconds).Ease(Ease.InQuad).InRealTime().OnEnd(() => ParticleSpawner.ParticlePool.Despawn(copy));
        copy.ScaleTo(copy.LocalScale * 0.7f, GatherSeconds).Ease(Ease.InQuad).Only(Axes.XY).InRealTime();
    }

    /// <summary>Two swapped specials become one large candy, which is ready to blast when the time is up.</summary>
    public void Fuse(Candy first, Candy second, BlockManager centre, float seconds)
    {
        if (IsSeen)
            _fusion.Show(first, second, centre, seconds);
    }

    /// <summary>Makes a copy of a special's picture above the board. The caller destroys it.</summary>
    public SceneObject? Copy(Candy candy)
    {
        if (!IsSeen)
            return null;
        var copy = new SceneObject(board.World, candy.Object.Name, board.Object) { Layer = Layers.Screens };
        copy.Position = candy.Object.Position - new Vector3(0, 0, 0.1f);
        copy.WorldScale = candy.Object.WorldScale;
        copy.Add<Sprite>().Picture = candy.Sprite.Picture;
        return copy;
    }

    /// <summary>A colour bomb sends a comet to each candy.</summary>
    public void Trails(BlockManager bomb, List<BlockManager> targets)
    {
        if (IsSeen)
            _bombs.Reach(bomb, targets);
    }

    /// <summary>A colour bomb that a blast has set off bursts when its comets have left; its cell is cleared later.</summary>
    public void Spend(BlockManager cell, Candy bomb)
    {
        if (IsSeen)
            _bombs.Spend(cell, bomb);
    }

    /// <summary>Two colour bombs burst over the whole board.</summary>
    public void BombsMeet(BlockManager first, BlockManager second)
    {
        if (IsSeen)
            _bombs.Meet(first, second);
    }

    /// <summary>Flies a remaining move to the candy that it turns into a special.</summary>
    public void SpendMove(BlockManager target, float seconds)
    {
        var start = board.Hud.PlaceOfMoves;
        if (board.SpawnEffect("remaining-moves-new", start with { Z = -9 }) is not { } light)
            return;
        var looks = board.World.Looks;
        int color = target._Candy?.Color ?? looks.Range(1, Candy.Colors + 1);
        light.Get<Trail>()!.Color = ColorOf(color, "glow").WithAlpha(0.85f);
        light.Get<ParticleEmitter>()!.Color = ColorOf(color, "light");
        light.Find<Sprite>("treat/picture")!.PictureName = Treats.Any(looks);
        // The counter stands near the window's edge, so the ice cream swings out towards the middle.
        var aside = new Vector3(MathF.CopySign(looks.Range(0, 2.5f), -start.X), looks.Range(-2.5f, 0.5f), 0);
        light.MoveAlong(seconds, start + aside, target._Block.Position with { Z = -9 }).Ease(Ease.InOutSine);
    }

    /// <summary>Shows how many candies of a match counted, as a number that rises over the cell.</summary>
    public void Count(BlockManager cell, int count)
        => board.scoreAnim($"{count}", cell._Block.Position + CountHeight * board.Object.WorldScale.X * Vector3.UnitY, cell._Candy?.Color ?? 0);

    private void Burst(string name, BlockManager? cell)
    {
        if (cell is not null)
            board.SpawnEffect(name, cell._Block.Position with { Z = -7.55f })?.SetLayerBelow(Layers.Screens);
    }

    private Tint ColorOf(int candy, string tone) => board.World.Content.Templates.ColorOf($"candy{candy}.{tone}");
}
