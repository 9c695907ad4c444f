#include "Makers.h"

#include "LevelBasicData.h"
#include "LevelGoals.h"
#include "SpawningConfiguration.h"
#include "Traits.h"

void RegisterBoardLevel() {
    Kinds<LevelFeatureData>::Add<LevelBasicData>("b");
    Kinds<LevelFeatureData>::Add<LevelGoals>("Goals");
    Kinds<LevelFeatureData>::Add<SpawningConfiguration>("SpawnC");

    Kinds<CellTrait>::Add<CellTraitBlockSpawning>("CTBS");
    Kinds<CellTrait>::Add<CellTraitBlockDownwardsGravity>("CTBG");
    Kinds<CellTrait>::Add<CellTraitSpawningOverrides>("CTSO");
    Kinds<CellTrait>::Add<CellTraitPortal>("CTPTL");
    Kinds<CellTrait>::Add<CellTraitPhysicsCollider>("CTPC");
    Kinds<CellTrait>::Add<CellTraitPhysicsPusher>("CTPP");
}
