// Skins of the player's character, unlocked by levelling up.
namespace Orvel.App.Models;

/// <summary>
/// Lists skins, each pairing an id with the level stored as its unlock target, and finds an entry
/// by its id.
/// </summary>
public sealed class SkinProgressionModel(bool enabled, List<SkinProgressionItemModel> skins) : JsonModel
{
    public SkinProgressionModel() : this(false, []) { }

    public bool Enabled { get; set; } = enabled;
    public List<SkinProgressionItemModel> Skins { get; set; } = skins;

    /// <summary>
    /// Searches in list order, so the first of several equal ids wins; an unknown id gives null.
    /// </summary>
    public SkinProgressionItemModel? GetSkinById(int skinId) => Skins.Find(skin => skin.SkinId == skinId);
}

public sealed class SkinProgressionItemModel(int skinId, int targetUnlockLevel) : JsonModel
{
    public SkinProgressionItemModel() : this(0, 0) { }

    public int SkinId { get; set; } = skinId;
    public int TargetUnlockLevel { get; set; } = targetUnlockLevel;
}
