#include "VisualUnlockableAreaSystem.h"

#include "board/game/GameBoard.h"
#include "board/regions/UnlockableAreasSystem.h"
#include "board/view/board/AddCopyOfTemplate.h"

#include <algorithm>

void VisualUnlockableAreaSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    for (UnlockableArea* const area : gameBoard.GetSystem<UnlockableAreasSystem>()->IterateAreas())
        CreateArea(*area, visualBoard);
}

void VisualUnlockableAreaSystem::CreateArea(UnlockableArea& area, VisualBoard& visualBoard) {
    auto* const goals = Owner().Find<VisualCollectGoalsSystem>();
    auto* const stage =
        goals ? AddCopyOfTemplate<VisualUnlockableArea>(areaTemplate_, Owner()) : nullptr;
    if (!stage) return;
    stage->Initialize(area, *goals, visualBoard);
    areas_.emplace_back(*stage);
}

bool VisualUnlockableAreaSystem::IsPlaying() const {
    return std::ranges::any_of(areas_, [](const auto& area) { return area && area->IsPlaying(); });
}
