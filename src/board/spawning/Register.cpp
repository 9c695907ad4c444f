#include "Register.h"

#include "MockedDynamicDifficultyAdjustment.h"
#include "PiecesReplacerSystem.h"
#include "SpawningSettings.h"
#include "TopSpawnerSystem.h"

void RegisterBoardSpawning() { Kinds<SettingsBlock>::Add<SpawningSettings>("Spawning"); }

IDynamicDifficultyAdjustmentFactory& GetDifficultyFactory(const BoardParts& parts) {
    static MockedDynamicDifficultyAdjustmentFactory unadjusted;
    auto* const session = parts.board.DDA();
    auto* const adjustment = session ? session->GetFactory() : nullptr;
    return adjustment ? *adjustment : unadjusted;
}

std::unique_ptr<ISystem> MakeTopSpawnerSystem(BoardParts& parts) {
    return std::make_unique<TopSpawnerSystem>(parts.board, GetDifficultyFactory(parts));
}

std::unique_ptr<ISystem> MakePiecesReplacerSystem(BoardParts& parts) {
    return std::make_unique<PiecesReplacerSystem>(parts.board);
}
