#include "Register.h"

#include "Collectors.h"
#include "DropCollectorSystem.h"
#include "DropperContainer.h"
#include "Launcher.h"
#include "board/spawning/IPiecesReplacer.h"
#include "board/spawning/ISpawnerSystem.h"

void RegisterBoardSources() {
    PieceComponentRegistry::Add<DropperContainer>("DropperContainer");
    PieceComponentRegistry::Add<EndlessCollector>("EndlessCollector");
    PieceComponentRegistry::Add<HardLimitedCollector>("HardLimitedCollector");
    PieceComponentRegistry::Add<Launcher>("Launcher");
    PieceComponentRegistry::Add<LimitedCollector>("LimitedCollector");

    Kinds<RuntimeState>::Add<LauncherState>("LauncherState");
    Kinds<TargetEvaluator>::Add<TargetEvaluatorLauncher>("Launcher");
}

std::unique_ptr<ISystem> MakeDropCollectorSystem(BoardParts& parts) {
    return std::make_unique<DropCollectorSystem>(parts.board.Cells(), parts.board.Pieces(),
                                                 parts.board.Input());
}

std::unique_ptr<ISystem> MakeDropperContainerSystem(BoardParts& parts) {
    return std::make_unique<DropperContainerSystem>(parts.board, parts.Get<IGoalsTracker>(),
                                                    parts.Get<ISpawnerSystem>(),
                                                    parts.Get<IPiecesReplacer>());
}

std::unique_ptr<ISystem> MakeLimitedCollectorSystem(BoardParts& parts) {
    return std::make_unique<LimitedCollectorSystem>(
        parts.board.Pieces(), parts.Get<IGoalsTracker>(), parts.Get<IAttackSystem>());
}

std::unique_ptr<ISystem> MakeHardLimitedCollectorSystem(BoardParts& parts) {
    return std::make_unique<HardLimitedCollectorSystem>(
        parts.board.Pieces(), parts.Get<IGoalsTracker>(), parts.Get<IAttackSystem>());
}

std::unique_ptr<ISystem> MakeLauncherSystem(BoardParts& parts) {
    return std::make_unique<LauncherSystem>(parts.board, parts.Get<IGoalsTracker>());
}
