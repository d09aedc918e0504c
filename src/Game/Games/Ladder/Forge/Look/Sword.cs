// The sword, which each strike improves or breaks.
using static Orvel.Games.Ladder.Forge.ForgeArt;

namespace Orvel.Games.Ladder.Forge;

/// <summary>The object's origin is at the grip, and the blade points left.</summary>
public sealed class Sword : Component
{
    public const int Stages = 6;

    public static readonly IReadOnlyList<string> Metals = ["steel", "gold", "night"];

    /// <summary>Size of every sword picture, and where on it the hand holds the sword.</summary>
    public static readonly Vector2 Size = new(840, 240), Grip = new(714, 120);

    // Horizontal positions in the sword's picture at which it breaks into pieces.
    private static readonly float[] s_cracks = [0, 250, 370, 490, 600, 840];

    // Landing place of each piece of a broken sword, and the degrees that it turns in the air.
    private static readonly (Vector2 Place, float Turn)[] s_landings =
        [(new(130, 900), 380), (new(270, 962), 530), (new(450, 706), 368), (new(800, 966), -372), (new(912, 896), -342)];

    private SceneObject _blade = null!, _shards = null!, _gleam = null!;
    private Image _image = null!;

    public bool IsBroken => !_blade.Active;
    public Picture? Picture => _image.Picture;

    /// <summary>Picture of the sword after the given number of strikes.</summary>
    public static Picture PictureOf(int riskIndex, int step)
    {
        string metal = Metals[Math.Min(riskIndex, Metals.Count - 1)];
        return Drawing($"sword-{metal}-{Math.Min(step, Stages - 1)}");
    }

    /// <param name="shards">Parent of the pieces into which the sword breaks. Its origin is the board's top left corner.</param>
    public static SceneObject Build(out SceneObject shards)
    {
        shards = new SceneObject("Shards");
        var sword = new Sword { _shards = shards, _gleam = Make.Sparkles(600, 170, 7).At(-330, 0) };
        sword._blade = Make.Drawing(PictureOf(0, 0), name: "Blade").Hinged(Grip).Out(out sword._image);
        return new SceneObject("Sword").With(sword._blade, sword._gleam).With(sword);
    }

    /// <summary>The sword on a warm glow, for the result popup.</summary>
    public static Func<SceneObject> BuildForResult(Picture sword) => () =>
    {
        SceneObject blade = Make.Drawing(sword, 0.85f, name: "Sword").At(0, 0);
        blade.Rotation = -45;
        return new SceneObject("Prize").At(0, -30).With(Make.Drawing(Firelight, 7).At(0, 0), blade, Make.Sparkles(480, 480, 9).At(0, 0));
    };

    public void Show(int riskIndex, int step)
    {
        Picture picture = PictureOf(riskIndex, step);
        bool isNew = IsBroken || picture != Picture;
        while (_shards.Children.Count > 0)
            _shards.Children[0].Destroy();
        Tween.Kill(_blade);
        _blade.Active = true;
        _blade.Alpha = 1;
        _blade.Position = Vector2.Zero;
        _image.Picture = picture;
        _gleam.Active = step >= 3;
        if (step > 0 || !isNew || !IsActive)
            return;
        // Slide a raw metal bar, the next sword, onto the anvil.
        _blade.Alpha = 0;
        _blade.Position = new Vector2(70, 0);
        _blade.FadeTo(1, 0.15f);
        _blade.MoveXTo(0, 0.25f).Ease(Ease.OutBack);
    }

    public void Gleam() => _gleam.Active = true;

    public void Break()
    {
        _blade.Active = _gleam.Active = false;
        foreach ((int index, (Vector2 landing, float turn)) in s_landings.Index())
        {
            float left = s_cracks[index];
            float right = s_cracks[index + 1];
            SceneObject shard = _shards.Add(Make.Drawing(Piece(Picture!, left, right), name: "Shard"));
            Vector2 from = shard.Position = Object.Position + new Vector2((left + right) / 2 - Grip.X, 0);
            float rise = 240 + 110 * (index * 2 % 3);
            Tween.Value(0f, 1f, 0.62f + 0.05f * (index * 3 % 5), progress =>
            {
                // Each piece flies in a high arc and hops once after landing.
                float flight = Math.Min(1, progress / 0.8f);
                float hop = Math.Max(0, (progress - 0.8f) / 0.2f);
                float height = 4 * rise * flight * (1 - flight) + 90 * hop * (1 - hop);
                shard.Position = Vector2.Lerp(from, landing.ToScene(), flight) + new Vector2(0, height);
                shard.Rotation = turn * Ease.OutSine.At(progress);
            }).Ease(Ease.Linear).For(shard);
        }
    }

    // Cuts one piece of the broken sword out of the sword's picture, with jagged edges.
    private static Picture Piece(Picture whole, float left, float right)
    {
        const float Jag = 20;
        float wide = right - left + 2 * Jag;
        return Engine.Drawing.Picture.From(wide, Size.Y, (canvas, width, height) =>
        {
            canvas.Scale(width / wide, height / Size.Y);
            canvas.Translate(Jag - left, 0);
            using SKPath cut = Art.Polygon(
                (left, 0), (left - Jag, 84), (left + Jag, 112), (left - Jag, 132), (left + Jag, 166), (left, Size.Y),
                (right, Size.Y), (right + Jag, 166), (right - Jag, 132), (right + Jag, 112), (right - Jag, 84), (right, 0));
            canvas.ClipPath(cut, antialias: true);
            whole.Paint(canvas, Size.X, Size.Y);
        }, "forge-shard");
    }
}
