// Level-ups and the longer goals they lead to: the next skin and the next city.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Popups;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Checks how gained levels move a player towards the next skin, first in the bare calculation,
/// then through SkinLevelUpProgression with a loaded account. The skins in s_skins are reached at
/// levels 0, 5 and 12, and the expected numbers of both tests rest on these gaps.
/// </summary>
public sealed class LevelUpTests : IDisposable
{
    private static readonly SkinProgressionModel s_skins = new(true, [new(0, 0), new(1, 5), new(2, 12)]);

    private readonly Runtime _runtime = Runtime.Start();

    public void Dispose() => _runtime.Dispose();

    /// <summary>
    /// In the first row, 0.8 of the 5 levels to skin 1 is 4; 2 more make 6, which reaches skin 1
    /// with 1 of the next 7 done. The last skin gains no progress, and the unlisted skin 9 comes
    /// back unchanged.
    /// </summary>
    [Theory]
    [InlineData(0, 0.8f, 2, 1, 1 / 7f)]
    [InlineData(0, 0, 5, 1, 0)]
    [InlineData(1, 0, 7, 2, 0)]
    [InlineData(0, 0.2f, 0, 0, 0.2f)]
    [InlineData(2, 0, 3, 2, 0)]
    [InlineData(9, 0.4f, 3, 9, 0.4f)]
    public void LevelsAreStepsBetweenTwoSkins(int skin, float progress, int levels, int reached, float left)
    {
        (int activeSkinId, float now) = SkinProgressionCalculator.Calculate(s_skins, skin, progress, levels);
        Assert.Equal(reached, activeSkinId);
        Assert.Equal(left, now, 0.001f);
    }

    [Fact]
    public async Task AReachedSkinIsWornAndAVideoCountsTheLevelsAgain()
    {
        AccountViewModel account = GameManager.Instance.Account;
        Task loading = account.InitializeAccountAsync();
        while (!loading.IsCompleted)
        {
            _runtime.Step(0.02);
            _runtime.Loop.FinishWork();
        }
        await loading;
        var characters = new CharacterManager(new BaseCharacterData(0), new BaseCharacterData(1), new BaseCharacterData(2));
        var progression = new SkinLevelUpProgression(s_skins, account, characters);

        LevelUpProgressionData first = progression.Prepare(3)!;
        Assert.Equal((0, 0.6f, false), (first.From, first.To, first.IsCompleted));
        Assert.True(progression.CanApplyRewarded);
        // Counts the same 3 levels again: 0.6 + 0.6 is capped at 1, which completes the skin and
        // puts it on.
        LevelUpProgressionData second = progression.ApplyRewarded()!;
        Assert.Equal((0.6f, 1, true), (second.From, second.To, second.IsCompleted));
        Assert.Equal((1, 1), (account.SkinProgressionActiveSkinId, account.SelectedCharacterIndex));
    }
}
