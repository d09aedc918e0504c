// The result of a spin, beside the number that came. After a moment a tap anywhere closes it.
using System.Diagnostics.CodeAnalysis;
using Orvel.Play.Popups;
using Orvel.Ui.Screens;

namespace Orvel.Games.Table.Roulette;

public sealed class RouletteResultMenu : ResultMenu
{
    private readonly SceneObject _tapToContinue;
    private readonly NumberMedal _number;
    private Tween? _tapToContinueTween;

    [SetsRequiredMembers]
    private RouletteResultMenu(SceneObject medal) : base(figure: medal)
    {
        _number = medal.Require<NumberMedal>();
        _tapToContinue = new SceneObject("TapToContinue") { Components = { new Button { Clicked = () => OnCollectButtonClick(false) } } }.Stretch()
            .With(Make.Box(Look.Toast, 620, 84, "Prompt").Top(Header.Height + 20).With(Make.Text(Text("TAP_ANYWHERE_TO_CONTINUE"), 40, SKColors.White, 700)));
    }

    // The stake has a minus already.
    protected override string LostKey => "ROULETTE.LOST";

    public static new SceneObject Build()
    {
        var menu = new RouletteResultMenu(NumberMedal.Build(150).At(0, 0));
        SceneObject frame = menu.BuildFrame();
        // Under the panel.
        frame.Add(menu._tapToContinue).SiblingIndex = 1;
        return frame;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        var args = (Args)CurrentArgs;
        _number.Show(args.Pocket);
        _tapToContinue.Active = false;
        _tapToContinueTween = new Sequence().Interval(Math.Max(0, args.TapToContinueDelay)).Real().For(this).Done(() => _tapToContinue.Active = true);
    }

    protected override void OnBeforeHide()
    {
        _tapToContinueTween?.Kill();
        _tapToContinue.Active = false;
        base.OnBeforeHide();
    }

    // A loss opens it in the frame of the table's own sound.
    protected override void PlayJingle()
    {
        if (CurrentArgs.IsWin)
            base.PlayJingle();
    }

    public new sealed class Args(ResultMenuArgs plain, RewardArgs shown, float tapToContinueDelay, int pocket)
        : ResultMenuArgs(shown, plain.Multiplier, plain.OnRejected, plain.IsWin, plain.OnMenuShowCompleted, null)
    {
        public float TapToContinueDelay => tapToContinueDelay;
        public int Pocket => pocket;
    }
}
