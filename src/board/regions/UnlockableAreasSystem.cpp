/*
 * Keeps the cells of closed areas disabled and out of gravity, and passes hit pieces on to the
 * areas' goals. LoadLevelData creates the areas, Start gives them their goals, and Tick opens
 * them. The list areas_ decides what is closed: once an area is erased from it, its cells count as
 * enabled, while the object itself lives on in all_.
 */
#include "UnlockableAreasSystem.h"

#include "board/level/LevelData.h"
#include "board/model/ColorableState.h"
#include "board/model/Piece.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

UnlockableAreasSystem::UnlockableAreasSystem(IGameBoard& gameBoard, IGravitySystem& gravitySystem,
                                             IGoalsTracker& goalsTracker)
    : gameBoard_(gameBoard), gravitySystem_(gravitySystem), goalsTracker_(goalsTracker) {
    goalsTracker.RegisterExternalGoalConsumer(*this);
}

void UnlockableAreasSystem::LoadLevelData(const LevelData& levelData) {
    SetAreas(levelData.GetData<UnlockableAreasData>());
}

void UnlockableAreasSystem::SetAreas(const UnlockableAreasData* unlockableAreasData) {
    if (!unlockableAreasData || unlockableAreasData->areas.empty()) return;
    // A deque doesn't move its elements when it grows at the end, so the pointers in areas_ stay
    // valid.
    for (const UnlockableAreaData& area : unlockableAreasData->areas)
        areas_.push_back(&all_.emplace_back(area));
    gravitySystem_.RegisterGravityCellsFilter(*this);
    gameBoard_.Cells().RegisterDisabledCellPredicate(*this);
}

void UnlockableAreasSystem::Start() {
    for (UnlockableArea* const area : areas_) area->Initialize(goalsTracker_);
}

// ---------------------------------------------------------------- opening
bool UnlockableAreasSystem::IsLocationDisabled(Coord at) const {
    return std::ranges::any_of(areas_, [at](const auto* area) { return area->Contains(at); });
}

bool UnlockableAreasSystem::IsBusy() const {
    // Open areas leave the list, so this turns false again when the last completed one has opened.
    return std::ranges::any_of(areas_, &UnlockableArea::GoalComplete);
}

// Areas open twice as fast while nothing is falling. Their cells are only enabled at such a moment.
void UnlockableAreasSystem::Tick() {
    if (areas_.empty()) return;
    for (UnlockableArea* const area : areas_) area->Tick();
    if (gravitySystem_.AnyFalling()) return;
    for (UnlockableArea* const area : areas_) area->Tick();
    // Erasing first matters, because IsLocationDisabled reads areas_ and has to give the new
    // answer when the cells announce the change.
    if (std::erase_if(areas_, [](const auto* area) { return area->IsUnlocked(); }) > 0)
        gameBoard_.Cells().InvokeEnabledCellsChanged();
}

void UnlockableAreasSystem::Members(MemberList& m) {
    for (UnlockableArea* const area : areas_) area->Members(m);
}

// ---------------------------------------------------------------- goals
bool UnlockableAreasSystem::IsGoalPiece(const Piece& piece) const {
    const MatchColors colours = ColorableState::TryGetColour(&piece);
    return std::ranges::any_of(areas_, [&](const auto* area) {
        // An area whose goal is complete needs no more pieces, even while it is still opening.
        return !area->GoalComplete() && area->Goal().IsMatch(piece.Definition().id, colours);
    });
}

// A piece only counts for the first area that needs it, but the level's own goals count it too.
void UnlockableAreasSystem::PieceHitForGoal(Piece& piece) {
    // Goals that don't consume pieces are passed over, and so are those that turn the piece down.
    for (UnlockableArea* const area : areas_)
        if (auto* const consumer = dynamic_cast<IGoalConsumer*>(&area->Goal());
            consumer && consumer->PieceHitForGoal(piece))
            return;
}
