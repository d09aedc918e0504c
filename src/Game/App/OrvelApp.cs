// The apps that can be started, one for each game, with separate gems and progress.
namespace Orvel.App;

public enum OrvelApp
{
    Plinko = 0,
    PenaltyShoot = 1,
    Zuzur = 2,
    ClassicTower = 3,
    ZiridurUzov = 4,
    Forge = 5,
    Zanthel = 6,
    TowerBlock = 7,
    Crash = 8,
    BalloonCrash = 9,
    IceFishing = 10,
    Vezuz = 11,
    DuridEzoroz = 12,
    ArrowRush = 13,
    Blackjack = 14,
    VideoPoker = 15,
    HiLo = 16,
    AndarBahar = 17,
    Roulette = 18,
    SicBo = 19,
    Dice = 20,
    Keno = 21,
    ZezoveRevoved = 22,
    Rivar = 23,
    HorseRace = 24,
    ReziZu = 25,
    Radivavi = 26,
    Scratch = 27,
}
