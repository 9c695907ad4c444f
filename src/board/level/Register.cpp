#include "LevelBasicData.h"
#include "LevelGoals.h"
#include "LevelRegions.h"
#include "PhysicsLevelFeatureData.h"
#include "ScrollingLevelFeatureData.h"
#include "SpawningConfiguration.h"
#include "TimedLevelFeatureData.h"
#include "Traits.h"
#include "TutorialDefinition.h"
#include "UnboxingFeatureData.h"
#include "UnlockableAreasData.h"

void RegisterBoardLevel() {
    Kinds<LevelFeatureData>::Add<LevelBasicData>("b");
    Kinds<LevelFeatureData>::Add<LevelGoals>("Goals");
    Kinds<LevelFeatureData>::Add<SpawningConfiguration>("SpawnC");
    Kinds<LevelFeatureData>::Add<LevelRegions>("LevelRegions");
    Kinds<LevelFeatureData>::Add<UnlockableAreasData>("UnlockableAreas");
    Kinds<LevelFeatureData>::Add<TutorialDefinition>("TutorialDefinition");
    Kinds<LevelFeatureData>::Add<UnboxingFeatureData>("Unboxing");
    Kinds<LevelFeatureData>::Add<TimedLevelFeatureData>("TimedLevelFeatureData");
    Kinds<LevelFeatureData>::Add<ScrollingLevelFeatureData>("ScrollingLevelFeatureData");
    Kinds<LevelFeatureData>::Add<PhysicsLevelFeatureData>("PhysicsSetup");

    Kinds<TutorialStepData>::Add<TutorialStepBooster>("TutorialStepBooster");
    Kinds<TutorialStepData>::Add<TutorialStepDialog>("TutorialStepDialog");
    Kinds<TutorialStepData>::Add<TutorialStepGoals>("TutorialStepGoals");
    Kinds<TutorialStepData>::Add<TutorialStepSwap>("TutorialStepSwap");
    Kinds<TutorialStepData>::Add<TutorialStepTapPiece>("TutorialStepTapPiece");
    Kinds<TutorialStepData>::Add<TutorialStepCompleteRegion>("TutorialStepCompleteRegion");

    Kinds<CellTrait>::Add<CellTraitBlockSpawning>("CTBS");
    Kinds<CellTrait>::Add<CellTraitBlockDownwardsGravity>("CTBG");
    Kinds<CellTrait>::Add<CellTraitSpawningOverrides>("CTSO");
    Kinds<CellTrait>::Add<CellTraitPortal>("CTPTL");
    Kinds<CellTrait>::Add<CellTraitPhysicsCollider>("CTPC");
    Kinds<CellTrait>::Add<CellTraitPhysicsPusher>("CTPP");
}
