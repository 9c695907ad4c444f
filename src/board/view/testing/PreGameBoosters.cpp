/*
 * Turns the configuration for test levels into a list of booster ids and places them one after
 * another at the start of a level. Initialize asks the configuration for its ids and hands them to
 * a routine, which waits until the board is ready, blocks the player's input and then starts the
 * boosters at short intervals. The routine works with the pointers that Initialize stores, so both
 * objects have to stay alive while it runs.
 */
#include "PreGameBoosters.h"

#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_helper.h"

#include <array>

// ---------------------------------------------------------------- choosing
void PreGameBoostersConfig::Members(MemberList& m) {
    m("isFeatureEnabled", isFeatureEnabled);
    m("winStreakLevel1", winStreakLevel1);
    m("winStreakLevel2", winStreakLevel2);
    m("winStreakLevel3", winStreakLevel3);
    m("winStrikeLevel", winStrikeLevel);
    m("unlimitedRocket", unlimitedRocket);
    m("unlimitedBomb", unlimitedBomb);
    m("unlimitedMagic", unlimitedMagic);
    m("isSuperMagicActive", isSuperMagicActive);
}

static const char* IdOf(PreGameBooster booster) {
    switch (booster) {
        case PreGameBooster::None: return "";
        case PreGameBooster::Rocket: return "BoosterRocket";
        case PreGameBooster::Bomb: return "BoosterBomb";
        case PreGameBooster::Magic: return "BoosterMagic";
        case PreGameBooster::Seeker: return "BoosterSeeker";
        case PreGameBooster::DoubleMagic: return "DoubleMagic";
    }
    return "";
}

std::vector<std::string> PreGameBoostersConfig::GetBoosters() const {
    std::vector<std::string> ids;
    if (!isFeatureEnabled) return ids;
    const std::array streaks{&winStreakLevel1, &winStreakLevel2, &winStreakLevel3};
    // The level counts from 1 and the array from 0: level 2 reads winStreakLevel2. Outside 1 to 3
    // no streak is added, but the boosters switched on below still are.
    if (winStrikeLevel >= 1 && winStrikeLevel <= 3)
        for (const PreGameBooster booster : *streaks[std::size_t(winStrikeLevel - 1)])
            ids.emplace_back(IdOf(booster));
    if (unlimitedRocket) ids.emplace_back(IdOf(PreGameBooster::Rocket));
    if (unlimitedBomb) ids.emplace_back(IdOf(PreGameBooster::Bomb));
    if (unlimitedMagic) ids.emplace_back(IdOf(PreGameBooster::Magic));
    if (isSuperMagicActive) ids.emplace_back(IdOf(PreGameBooster::DoubleMagic));
    return ids;
}

// ---------------------------------------------------------------- placing
namespace {
constexpr float FIRST_SPAWN_DELAY = 1, REGULAR_SPAWN_DELAY = 0.2f;  // seconds

struct PlacementInputBlocker final : IInputBlockingSystem {
    bool IsBlockingInput() const override { return true; }
};
}  // namespace

void PreGameBoosters::Initialize(IGameboardFacade& gameboardFacade, IBoosterUtility* boosterUtility,
                                 const PreGameBoostersConfig& config) {
    gameboardFacade_ = &gameboardFacade;
    boosterUtility_ = boosterUtility;
    // The ids are built here and moved into the routine, so the configuration isn't needed once
    // this method returns.
    std::vector<std::string> boosters = config.GetBoosters();
    if (boosterUtility && !boosters.empty())
        placementFiber_.Start(AddPreGameBoosters(std::move(boosters)));
}

// Each booster ends the one before it, if that is still running.
Routine PreGameBoosters::AddPreGameBoosters(std::vector<std::string> boosters) {
    co_yield FiberHelper::WaitForRealtime(FIRST_SPAWN_DELAY);
    while (IsBoardBusy()) co_yield NextStep;
    const PlacementInputBlocker blocking;
    // Registered only after the board has settled. Both locals live as long as the routine, and
    // the connection is destroyed before the blocker it refers to.
    const Connection blocked = gameboardFacade_->BoardInput().RegisterInputBlockingSystem(blocking);
    for (const std::string& booster : boosters) {
        boosterFiber_.Start(boosterUtility_->TryPlaceAndRunBooster(booster, *this));
        // The wait also follows the last booster, so with three of them, started at about 0, 0.2
        // and 0.4 seconds, input stays blocked until about 0.6.
        co_yield FiberHelper::WaitForRealtime(REGULAR_SPAWN_DELAY);
    }
}

bool PreGameBoosters::IsBoardBusy() const {
    IGameboardFacade& board = *gameboardFacade_;
    // This may be null: a board without a reveal system has no reveal to wait for.
    const auto* const reveal = board.Visuals()->VisualBoard()->Find<VisualBoardRevealSystem>();
    return board.IsPlayingTutorial() || !board.IsBoardUnboxed() || !board.IsBoardStable() ||
           !board.BoardInput().IsBoardInteractable() ||
           (reveal && !reveal->HasAlreadyRevealedBoardOnce());
}
