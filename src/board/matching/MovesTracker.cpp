#include "MovesTracker.h"

#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"

void MovesTracker::LoadLevelData(const LevelData& levelData) {
    const auto* const basic = levelData.GetData<LevelBasicData>();
    if (!basic) return;
    currentMoves_ = maxMoves_ = basic->moves;
    MovesAmountChanged.Raise(currentMoves_);
}
