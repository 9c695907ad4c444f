#include "PreAttemptRunners.h"

#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/surfaces/VisualBoardSpawnMask.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/boosters/IAddBoosterFlows.h"
#include "level/next/ILevelInfo.h"
#include "level/streak/IWinStreakFlow.h"
#include "level/view/IGameViewController.h"
#include "ui/views/elements/ElementIds.h"

#include <algorithm>

std::unique_ptr<IPreAttemptRunner> PreAttemptRunnerFactory::Create(const ILevelInfo& playFlowInfo) {
    for (IPreAttemptRunnerFactory* const factory : factories_)
        if (factory->IsValid(playFlowInfo)) return factory->Create(playFlowInfo);
    return fallback_.Create(playFlowInfo);
}

// ---------------------------------------------------------------- what features add
void MainPreAttemptRunnerSubFlow::Register(IMainPreAttemptRunnerSubFlow& flow) {
    if (!Contains(registry_, &flow)) registry_.push_back(&flow);
}

Routine MainPreAttemptRunnerSubFlow::Run(IBoosterUtility& boosterUtility) {
    std::vector<Routine> flows;
    for (IMainPreAttemptRunnerSubFlow* const flow : registry_)
        flows.push_back(flow->Run(boosterUtility));
    return FiberHelper::RunSerial(std::move(flows));
}

// ---------------------------------------------------------------- main levels
namespace {
struct MainPreAttemptRunnerInputBlockingSystem : IInputBlockingSystem {
    bool IsBlockingInput() const override { return true; }
};

VisualBoardSpawnMask* SpawnMaskOf(IGameboardFacade& gameboard) {
    Node* const board = gameboard.Visuals()->VisualBoard();
    return board ? board->FindBelow<VisualBoardSpawnMask>(Search::All) : nullptr;
}
}  // namespace

Routine MainPreAttemptRunner::Run(ILevelInfo& flowInfo, const PreAttemptData& preAttemptData,
                                  IGameboardFacade& gameboard,
                                  IGameViewController& gameViewController,
                                  IGameboardViewController&, const LevelPlayConfig&) {
    return Prepare(services_, {flowInfo, preAttemptData, gameboard, gameViewController});
}

// Unless the level needs the spawn mask, switches it off until everything is prepared, so that
// pieces that fly in aren't cut off at the edge of the board.
Routine MainPreAttemptRunner::Prepare(MainPreAttemptRunnerServices s, Attempt attempt) {
    IGameboardFacade& gameboard = attempt.gameboard;
    gameboard.BoardInput().DisableInput();
    VisualBoardSpawnMask* const mask = SpawnMaskOf(gameboard);
    if (mask && !gameboard.LevelAttempt().RequiresPreGameSpawnMask()) mask->DisableSpawnMask();
    co_yield RunSupportFlows(s, attempt);
    if (VisualBoardSpawnMask* const maskAfter = SpawnMaskOf(gameboard))
        maskAfter->EnableSpawnMask();
}

// The player may leave during any of these flows.
Routine MainPreAttemptRunner::RunSupportFlows(MainPreAttemptRunnerServices s, Attempt attempt) {
    const MainPreAttemptRunnerInputBlockingSystem blocking;
    const Connection blocks = attempt.gameboard.BoardInput().RegisterInputBlockingSystem(blocking);
    const Ref<Node> view = attempt.gameViewController.ViewTransform();
    const ILumoraLevel& level = attempt.flowInfo.LumoraLevel();
    const bool comingFromTutorial = level.ShouldPlayTutorial() || level.HasUnboxing();

    co_yield s.subFlow.Run(*attempt.gameboard.BoosterUtility());
    const auto moves = s.addMovesFlowFactory.Create();
    co_yield moves->AddExtraMoves(attempt.data, attempt.gameboard, view);
    const auto boosters = s.addPreGameBoosterFlowFactory.Create();
    co_yield boosters->Run(attempt.data, attempt.gameboard, view, comingFromTutorial);
    if (!view) co_return;
    const auto streak = s.winStreakFlowFactory.CreateRewardFlow(
        attempt.flowInfo, attempt.gameViewController, attempt.gameboard);
    co_yield streak->RunFrom(std::string(WinStreakElementIds::WinStreak));
}
