// The popup of a win covers the cabinet, so it shows the best hand once more and names all that were paid.
using Orvel.Games.Common.Cards;
using Orvel.Play.Popups;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Build lays out five card backs and an empty label; the nested BestHand component fills them in
/// when the popup is activated, since the final hands are read from the machine in the scene at
/// that moment.
/// </summary>
internal static class VideoPokerResultMenu
{
    public static SceneObject Build()
    {
        SceneObject[] cards = [.. Enumerable.Range(0, ComboGeneratorBase.HandSize).Select(static i => Make.Drawing(CardArt.Back, name: "Card").At(130 * (i - 2), 34))];
        SceneObject details = new SceneObject("BestHand") { Size = new Vector2(660, 250) }.With(cards).With(Make.Text("", 52, Look.Bright, 800).Named("Combo").At(0, -96).Out(out Label name));
        (name.AutoShrink, name.Object.Size) = (true, new Vector2(details.Size.X, 84));
        return new ResultMenu(details.With(new BestHand(cards, name))).BuildFrame();
    }

    private sealed class BestHand(SceneObject[] cards, Label name) : Component
    {
        protected override void OnActivated()
        {
            // Without a machine, or with null or empty final hands, the cards and the label stay
            // as they are. The first hand in the list is the one shown.
            if (Scene.Find<VideoPokerMachine>()?.FinalHands is not [var ids, ..] hands)
                return;
            // Losing hands are left out, but equal combinations are not merged: two hands with the
            // same one name it twice.
            name.Text = string.Join(" + ", hands.Select(VideoPokerHandEvaluator.GetCombo).Where(static combo => combo != VideoPokerCombo.None).Select(VideoPokerComboLocalizationKeys.GetLocalizedString));
            foreach ((SceneObject card, int id) in cards.Zip(ids))
            {
                // Cards outside the combination are tinted darker, so the ones that earned the win
                // stand out.
                Image face = card.Require<Image>();
                (face.Picture, face.Color) = (CardArt.Faces[id], VideoPokerHandEvaluator.IsPartOfCombo(ids, id) ? SKColors.White : new Color(0xFF9084C4));
            }
        }
    }
}
