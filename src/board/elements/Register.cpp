#include "CarpetSpawner.h"
#include "CarpetState.h"
#include "CollectItem.h"
#include "ColoredItemsState.h"
#include "ConsecutiveBlockerState.h"
#include "DropCollectible.h"
#include "FirstHitNotMultipleState.h"
#include "IncreaseOtherPieceGoalCounter.h"
#include "LauncherState.h"
#include "MirrorState.h"
#include "RetractableBlockerState.h"

void RegisterBoardElements() {
    PieceComponentRegistry::Add<CarpetSpawner>("CarpetSpawner");
    PieceComponentRegistry::Add<CollectItem>("CollectItem");
    PieceComponentRegistry::Add<DropCollectible>("DropCollectible");
    PieceComponentRegistry::Add<IncreaseOtherPieceGoalCounter>("IncreaseOtherPieceGoalCounter");

    Kinds<RuntimeState>::Add<ColoredItemsState>("ColoredItemsState");
    Kinds<RuntimeState>::Add<LauncherState>("LauncherState");
    Kinds<RuntimeState>::Add<RetractableBlockerState>("RbState");
    Kinds<RuntimeState>::Add<CarpetState>("CarpetState");
    Kinds<RuntimeState>::Add<MirrorState>("MirrorState");
    Kinds<RuntimeState>::Add<FirstHitNotMultipleState>("FirstHitNotMultipleState");
    Kinds<RuntimeState>::Add<ConsecutiveBlockerState>("ConsecutiveBlockerState");
}
