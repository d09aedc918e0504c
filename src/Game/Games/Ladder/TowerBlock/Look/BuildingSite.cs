// Builds the board of Tower Block: the tower, the crane, the foreman and the multiplier sign.
using Orvel.Ui;
using Orvel.Ui.Widgets;
using static Orvel.Games.Ladder.TowerBlock.TowerArt;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Assembles the board's scene tree and wires up the components that run it. Build first creates
/// the moving parts and passes them to BlockManager, CraneController and TowerCameraManager, so
/// these act on the same objects that the tree shows. It then places everything under the site, and
/// hands the managers and the widgets collected by Out to TowerBlockMachine.
/// ClippedWhileHighlighted sits on the site and swaps the pier's picture when the site is lifted.
/// </summary>
internal static class BuildingSite
{
    public const float PierTop = -440, JibY = 452, MastX = -458;

    private const float FoundationHeight = 126, SignX = 384, SignY = -170;

    /// <summary>Distance that the board moves down when a round starts, as if the camera tilted up.</summary>
    private const float Tilt = 24;

    public static SceneObject Build(Harbour harbour)
    {
        // The centre is at -440 + 63 = -377, which puts the lower edge of a 126 high foundation on
        // PierTop.
        SceneObject foundation = Part("foundation").At(0, PierTop + FoundationHeight / 2);
        // Blocks has to share the tower's origin, because BlockManager derives landing positions
        // from the foundation's position and uses them for the blocks.
        SceneObject blocks = new("Blocks");
        SceneObject tower = new SceneObject("Tower").With(foundation, blocks);
        SceneObject ground = new SceneObject("Ground").With(
            Part("pier").At(0, PierTop - 117).Out(out Image pier),
            Part("cargo").At(400, PierTop + 42));
        SceneObject load = new("Load");
        SceneObject slings = Part("slings");
        // The crane rotates Hook, so the slings, the load and the hook's picture are its children
        // and swing together. In the middle of the arc, the load point is at a height of 466 - 200
        // - 116 = 150.
        SceneObject hook = new SceneObject("Hook").With(slings.At(0, -92), load.At(0, -116), Part("hook").At(0, -26));
        SceneObject arm = new SceneObject("Arm").With(hook);
        SceneObject trolley = Part("trolley").At(0, JibY - 26);
        var blockManager = new BlockManager(blocks, foundation);
        var crane = new CraneController(arm, hook, load);
        var camera = new TowerCameraManager([.. harbour.Layers, new(ground), new(tower)], yOffset: TowerBlock.Height);

        SurfaceLook counter = Look.Pill with { Top = new(0xFF1C4C8C), Bottom = Navy, Rim = new(0xFFFFC42E), RimWidth = 5, Radius = 24 };
        SceneObject site = new SceneObject("Site").Stretch().With(
            ground,
            new SceneObject("Rigging").With(new Rigging(ground, arm, trolley, slings, crane, new Vector2(SignX, SignY + 156))),
            Part("platform").At(MastX + 66, -262),
            Foreman.Build().At(MastX + 76, -258).Out(out Foreman foreman),
            Make.Box(counter, 190, 76, "Counter").At(MastX + 70, -316)
                .With(Make.Text("", 52, weight: 800).Named("Progress").Out(out Label progress)),
            Part("jib").At(MastX + 395, JibY + 57),
            MultiplierScroll.Build().At(SignX, SignY).Out(out MultiplierScroll scroll),
            tower,
            trolley,
            new SceneObject("Crane").At(0, JibY + 14).With(crane).With(arm),
            Exclamation(Look.Bright).Out(out PerfectTextAnim praise),
            new SceneObject("Camera").With(camera));
        // Comes after the tree, whose Out calls assign the scroll, label and praise, and before
        // SiteEffects, which takes the machine.
        var machine = new TowerBlockMachine
        {
            CraneController = crane,
            BlockManager = blockManager,
            CameraManager = camera,
            MultiplierScroll = scroll,
            ProgressText = progress,
            PerfectTextAnim = praise,
        };
        site.With(new ClippedWhileHighlighted(pier))
            .With(blockManager)
            .With(machine)
            .With(new CloudSpawner(blockManager, harbour.Clouds))
            .With(SiteEffects.Build(machine, foreman, tower, load, slings));

        // These two objects show nothing; they are the rectangles that RectStater gets as the
        // site's states. The opposite offsets in the second shift it without changing its size.
        SceneObject before = new SceneObject("BeforeRound").Stretch();
        SceneObject playing = new SceneObject("WhilePlaying").Stretch(0, Tilt, 0, -Tilt);
        return new SceneObject("Board")
        {
            Size = new Vector2(1060, 1040),
            Components = { new FreeCorners { Size = new Vector2(480, 820) }, new RectStater { TargetRect = site, States = [before, playing] } },
            Children = { before, playing, site },
        };
    }

    /// <summary>Text that pops up under the jib, where it doesn't cover the tower.</summary>
    public static SceneObject Exclamation(Color color)
    {
        SceneObject word = PerfectTextAnim.Build().At(0, 380).Out(out Label label);
        label.Size = 136;
        label.Color = color;
        label.Outline = 13;
        label.OutlineColor = Navy;
        return word;
    }

    /// <summary>While a tutorial draws the board on top, clips the harbour pier, which would hide buttons.</summary>
    private sealed class ClippedWhileHighlighted(Image pier) : Component
    {
        private static readonly Picture s_fading = Picture.From(1200, 250, PaintFading, "tower-pier-fading");

        protected override void OnLateUpdate()
        {
            // Lift is non-null while the board is highlighted. If Clip already agrees there is
            // nothing to do, so the picture is replaced just when the state changes.
            if (Object.Clip == (Object.Lift != null))
                return;
            Object.Clip = !Object.Clip;
            pier.Picture = Object.Clip ? s_fading : Named("pier");
        }

        // Paints the pier with faded edges, so it doesn't look cut off.
        private static void PaintFading(SKCanvas canvas, float width, float height)
        {
            // DstIn multiplies what is already painted by the gradient's alpha. The separate layer
            // limits that to the pier and spares the rest of the canvas.
            canvas.SaveLayer();
            Named("pier").Paint(canvas, width, height);
            // At a width of 1200 the gradient runs from 72 to 1128: the pier is opaque from about
            // 241 to 959 and transparent beyond the ends.
            Fade(new(0.06f * width, 0), new(0.94f * width, 0), [0, 0.16f, 0.84f, 1]);
            // At a height of 250 the pier is opaque down to 35, then fades out until 87.5; Clamp
            // keeps everything below transparent.
            Fade(new(0, 0), new(0, 0.35f * height), [0, 0, 0.4f, 1]);
            canvas.Restore();

            void Fade(SKPoint from, SKPoint to, float[] stops)
            {
                // A horizontal fade starts transparent, but the vertical one starts opaque, so the
                // pier's top edge stays solid.
                SKColor first = from.Y == to.Y ? SKColors.Transparent : SKColors.Black;
                using SKShader shader = SKShader.CreateLinearGradient(
                    from, to, [first, SKColors.Black, SKColors.Black, SKColors.Transparent], stops, SKShaderTileMode.Clamp);
                using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
                canvas.DrawRect(0, 0, width, height, paint);
            }
        }
    }
}
