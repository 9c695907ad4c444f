/*
 * Registers the spawning settings and the difficulty data, and builds the spawning systems of a
 * board. The spawner system gets its difficulty factory from GetDifficultyFactory, which always
 * has one to offer.
 */
#include "Register.h"

#include "DynamicDifficultyAdjustmentDatabase.h"
#include "MockedDynamicDifficultyAdjustment.h"
#include "PiecesReplacerSystem.h"
#include "SpawningSettings.h"
#include "TopSpawnerSystem.h"
#include "engine/node/content_check.h"

void RegisterBoardSpawning() {
    Kinds<SettingsBlock>::Add<SpawningSettings>("Spawning");
    using Database = DynamicDifficultyAdjustmentDatabase;
    RegisterData<Database>(Database::RESOURCES_PATH);
}

IDynamicDifficultyAdjustmentFactory& GetDifficultyFactory(const BoardParts& parts) {
    // Static, because the function returns a reference to it. All boards without an adjustment
    // share this one.
    static MockedDynamicDifficultyAdjustmentFactory unadjusted;
    auto* const session = parts.board.DDA();
    // Both a missing session and a session without a factory lead to the fallback.
    auto* const adjustment = session ? session->GetFactory() : nullptr;
    return adjustment ? *adjustment : unadjusted;
}

std::unique_ptr<ISystem> MakeTopSpawnerSystem(BoardParts& parts) {
    return std::make_unique<TopSpawnerSystem>(parts.board, GetDifficultyFactory(parts));
}

std::unique_ptr<ISystem> MakePiecesReplacerSystem(BoardParts& parts) {
    return std::make_unique<PiecesReplacerSystem>(parts.board);
}
