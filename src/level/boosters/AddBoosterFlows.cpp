/*
 * Puts the extra moves and boosters that a player brings into a level, or into a continued one, on
 * the board. The public methods are plain functions: they read their arguments at once and pass
 * their own lists or numbers to the coroutines above, which do the work and the waiting. The
 * gameboard travels on as a pointer, so it has to outlive the returned Routine.
 */
#include "AddBoosterFlows.h"

#include "board/play/IGameboardFacade.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/session/PreAttemptData.h"
#include "level/start/AddBoostersData.h"
#include "level/start/BoosterMapping.h"
#include "level/start/PieceToBoardAnimation.h"
#include "level/widgets/IMovesWidgetComponent.h"

namespace {
constexpr float secondsBeforeBoosters = 0.3f;  // the board is still appearing

Routine AddMoves(int added, IGameboardFacade* gameboard, Ref<Node> root) {
    if (added < 1) co_return;
    // Read before the moves are added, because the widget needs the old count: with 20 left and 5
    // added, it gets (5, 20).
    const int before = gameboard->GetMovesLeft();
    gameboard->AddMoves(added);
    // The moves already count by now, so a missing root or widget only costs the animation.
    auto* const widget = root ? root->FindBelow<IMovesWidgetComponent>() : nullptr;
    if (widget) co_yield widget->AnimateAddedMoves(added, before);
}

// Skips boosters that have no piece, and those that find no piece on the board to replace.
Routine PlaceBooster(std::string booster, IGameboardFacade* gameboard, Ref<Node> root) {
    const std::string piece(BoosterMapping::GetPieceIdFromItem(booster));
    IPowerPieceUtility* const pieces = gameboard->PowerPieceUtility();
    if (piece.empty() || !pieces || !root) co_return;
    Cell* const cell = pieces->GetCellWithReplaceablePiece();
    if (!cell) co_return;
    // Lives in this coroutine's frame, and so stays valid while the placement below is using it.
    PreGameBoosterPlacementAnimation animation(*gameboard->Visuals(), *root, piece);
    co_yield pieces->PlacePowerPieceOfType(piece, animation, cell);
}

// Places all boosters in the same frame, so that their order decides which cell each one gets.
Routine PlaceBoosters(std::vector<std::string> boosters, IGameboardFacade* gameboard,
                      Ref<Node> root, float delay) {
    // Ends before the delay, so that a level without boosters doesn't wait.
    if (boosters.empty()) co_return;
    if (delay > 0) co_yield FiberHelper::Wait(delay);
    std::vector<Routine> placements;
    for (const std::string& booster : boosters)
        placements.push_back(PlaceBooster(booster, gameboard, root));
    co_yield FiberHelper::RunParallel(std::move(placements));
}
}  // namespace

Routine MainAddMovesFlow::AddExtraMoves(const PreAttemptData& preAttemptData,
                                        IGameboardFacade& gameboard, Ref<Node> animationRoot) {
    const auto* const moves = preAttemptData.TryGetData<AddMovesData>();
    return AddMoves(moves ? moves->movesToAdd : 0, &gameboard, animationRoot);
}

Routine MainAddPreGameBoosterFlow::Run(const PreAttemptData& preAttemptData,
                                       IGameboardFacade& gameboard, Ref<Node> animationRoot,
                                       bool comingFromTutorial) {
    std::vector<std::string> boosters;
    if (const auto* const chosen = preAttemptData.TryGetData<AddBoostersData>()) {
        boosters = chosen->preGameBoosters;
        // Appended last, so the boosters from ads come after the chosen ones in the placement
        // order.
        boosters.insert(boosters.end(), chosen->adBoosters.begin(), chosen->adBoosters.end());
    }
    return PlaceBoosters(std::move(boosters), &gameboard, animationRoot,
                         comingFromTutorial ? 0 : secondsBeforeBoosters);
}

Routine AddContinueBoostersFlow::Run(std::map<std::string, int> boosters,
                                     IGameboardFacade& gameboard, Ref<Node> animationRoot) {
    std::vector<std::string> all;
    // The map is sorted by id, so {b: 1, a: 2} becomes a, a, b. A negative count is raised to 0,
    // because insert takes an unsigned count and would read -1 as a huge number.
    for (const auto& [booster, count] : boosters)
        all.insert(all.end(), std::max(count, 0), booster);
    return PlaceBoosters(std::move(all), &gameboard, animationRoot, 0);
}
