/*
 * Starts boosters on a board and counts the ones whose routines are still running. A trigger looks
 * up the booster, hands its routine to the board, announces the start and then uses up a free use,
 * if there was one.
 */
#include "BoosterSystem.h"

#include "BoosterRegistry.h"
#include "board/systems/IGameBoard.h"

const IBoardBooster* BoosterSystem::TryGetBooster(std::string_view boosterId) const {
    return BoosterRegistry::TryGetBooster(boosterId);
}

static Routine CountWhileRunning(Routine logic, int* running) {
    ++*running;
    // Registered before the logic starts, so the count also drops if the routine is stopped
    // halfway.
    co_yield OnExit([running] { --*running; });
    co_yield std::move(logic);
}

void BoosterSystem::TriggerBooster(std::string_view boosterId, Coord target) {
    const IBoardBooster* const booster = TryGetBooster(boosterId);
    if (!booster) return;
    BoosterRun run = booster->RunAt(gameBoard_, target);
    // Boosters that finish within RunAt, such as BoosterDoubleMagic, return no routine and are
    // never counted.
    if (run.logic)
        gameBoard_.RunLogic(CountWhileRunning(std::move(run.logic), &boosterLogicsRunning_));
    OnBoosterStarted.Raise(*booster, target, run.state);
    if (IsBoosterFree(boosterId)) MakeBoosterFree(std::string(boosterId), false);
}

void BoosterSystem::SetExclusiveBooster(std::string boosterId) {
    exclusiveBooster_ = std::move(boosterId);
    BoosterAvailabilityChanged.Raise();
}

void BoosterSystem::MakeBoosterFree(const std::string& boosterId, bool isFree) {
    if (isFree)
        freeBoosters_.insert(boosterId);
    else
        freeBoosters_.erase(boosterId);
    BoosterAvailabilityChanged.Raise();
}
