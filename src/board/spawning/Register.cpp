#include "Register.h"

#include "MockedDynamicDifficultyAdjustment.h"
#include "PiecesReplacerSystem.h"
#include "SpawningSettings.h"
#include "TopSpawnerSystem.h"

void RegisterBoardSpawning() { Kinds<SettingsBlock>::Add<SpawningSettings>("Spawning"); }

std::unique_ptr<ISystem> MakeTopSpawnerSystem(BoardParts& parts) {
    static MockedDynamicDifficultyAdjustmentFactory unadjusted;
    auto* const session = parts.board.DDA();
    auto* const adjustment = session ? session->GetFactory() : nullptr;
    return std::make_unique<TopSpawnerSystem>(parts.board, adjustment ? *adjustment : unadjusted);
}

std::unique_ptr<ISystem> MakePiecesReplacerSystem(BoardParts& parts) {
    return std::make_unique<PiecesReplacerSystem>(parts.board);
}
