// Text in place of the play button, with instructions and the result of each tap.
namespace Orvel.Games.Quick.ZezoveRevoved;

public sealed class TapHint(Label text) : Component
{
    private const float ResultSeconds = 2.2f;

    private string _advice = "ZEZOVE_REVOVED.HINT.TAP";
    /// <summary>
    /// Seconds left to show a tap's result. At zero or below, the advice is showing.
    /// </summary>
    private float _resultLeft;

    public string Text => text.Text;

    public static SceneObject Build(float width)
    {
        SurfaceLook water = Look.Well with { Top = new(0xFF0E1F66), Bottom = new(0xFF0F5CA8), Rim = new(0x557FE8FF), RimWidth = 3, Radius = 46 };
        return Make.Box(water, width, 92, "Hint").With(
            Make.Drawing(ReefArt.Glass(ReefArt.Mint), 0.34f).Left(16),
            Make.Drawing(ReefArt.Glass(ReefArt.Pink), 0.34f).Right(16),
            Make.Text("", 44, weight: 800, outline: 4, outlineColor: ReefArt.Navy).Named("Words").Out(out Label words)).With(new TapHint(words));
    }

    /// <summary>
    /// Remembers the advice for the active boosters, where the pin goes before the growing bubble.
    /// While a tap's result is showing, the text stays, and OnUpdate brings in the new advice
    /// afterwards.
    /// </summary>
    public void Advise(bool hasPin, bool hasGrowingBubble)
    {
        if (hasPin)
            _advice = "ZEZOVE_REVOVED.HINT.PIN";
        else
            _advice = hasGrowingBubble ? "ZEZOVE_REVOVED.HINT.GROWING" : "ZEZOVE_REVOVED.HINT.TAP";
        if (_resultLeft <= 0)
            Say(_advice);
    }

    /// <summary>
    /// Replaces the text at once and restarts the countdown, even if an earlier result is still
    /// showing. hasGrown matters only for a bubble that didn't pop.
    /// </summary>
    public void Tell(BubbleKind kind, bool isPopped, long reward, bool hasGrown)
    {
        _resultLeft = ResultSeconds;
        string unpopped = hasGrown ? "ZEZOVE_REVOVED.HINT.GROWN" : "ZEZOVE_REVOVED.HINT.HELD";
        string key = isPopped ? "ZEZOVE_REVOVED.HINT.POPPED" : unpopped;
        Say(key, kind.Name, LocalizationUtils.Gem + StringUtils.ToDotNumber(reward));
    }

    protected override void OnCreated() => text.Text = Text(_advice);

    protected override void OnUpdate()
    {
        // Counts down only while above zero, so the advice returns once per result. With 0.01 left
        // and a frame of 0.016, the rest is -0.006: the advice is shown, and the next frame skips
        // this.
        if (_resultLeft > 0 && (_resultLeft -= Time.Delta) <= 0)
            Say(_advice);
    }

    private void Say(string key, params object[] arguments)
    {
        text.Text = Text(key, arguments);
        text.Object.PopFrom(0.86f, 0.2f);
    }
}
