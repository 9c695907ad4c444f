#include "BoardCommands.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/level/TutorialDefinition.h"
#include "board/tutorials/AllowedMoves.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <expected>

namespace {
SwapTutorialSystem& TutorialOf(const PlayedGame& game) {
    return *game.Facade().GetSystem<SwapTutorialSystem>();
}

std::string CellsAsText(const std::vector<Coord>& cells) {
    std::string text = "cells";
    for (const Coord at : cells) text += Format(" {0} {1}", at.x, at.y);
    return cells.empty() ? text + " all" : text;
}

// ---------------------------------------------------------------- doing what it asks for
using Done = std::expected<std::string, std::string>;  // what was done, or why it can't be

Done MakeMove(PlayedGame& game) {
    GameBoard& board = game.Board();
    const auto move = FindAllowedMove(board, board.Input().InputWhiteList());
    if (!move) return std::unexpected("there is no move that it lets the player make");
    if (auto played = game.Play(*move); !played) return std::unexpected(played.error());
    return " " + ToText(*move);
}

IBoosterSystem& Boosters(const PlayedGame& game) {
    return *game.Facade().GetSystem<IBoosterSystem>();
}

Done ChooseBooster(const PlayedGame& game, const std::string& id) {
    IBoosterSystem& boosters = Boosters(game);
    const IBoosterDefinition* const booster = boosters.TryGetBooster(id);
    boosters.BoosterFlowStarted.Raise();
    boosters.OnBoosterPlacementFlowStarted.Raise(booster);
    if (!booster->RequiresPosition()) boosters.TriggerBooster(id, Coord::Zero);
    return " " + id;
}

Done PlaceBooster(const PlayedGame& game, const TutorialStepBooster& step) {
    const Coord at = !step.inputMask.empty()      ? step.inputMask.front()
                     : !step.focusedCells.empty() ? step.focusedCells.front()
                                                  : Coord::Zero;
    Boosters(game).TriggerBooster(step.boosterId, at);
    return Format(" {0} {1} {2}", step.boosterId, at.x, at.y);
}

Done DoAwaitedDeed(PlayedGame& game, const TutorialProgress& progress) {
    switch (progress.awaited) {
        case TutorialDeed::Touch: ++frameClock.pointerPresses; return "";
        case TutorialDeed::Move: return MakeMove(game);
        case TutorialDeed::ChooseBooster:
            return ChooseBooster(
                game, dynamic_cast<const TutorialStepBooster&>(*progress.step).boosterId);
        case TutorialDeed::PlaceBooster:
            return PlaceBooster(game, dynamic_cast<const TutorialStepBooster&>(*progress.step));
        case TutorialDeed::None: break;
    }
    return "";
}

Routine UntilPlayerIsAwaited(SwapTutorialSystem* tutorial) {
    while (tutorial->HasActiveTutorial() && tutorial->Progress().awaited == TutorialDeed::None)
        co_yield NextStep;
}

// Whoever waits on has something above him that takes touches, or a board that never rests.
Routine UntilDeedIsSeen(SwapTutorialSystem* tutorial, EnumeratorResult<bool> isSeen) {
    constexpr int mostTicks = 500;
    const int number = tutorial->Progress().number;
    const TutorialDeed deed = tutorial->Progress().awaited;
    for (int ticks = 0; ticks < mostTicks && !isSeen; ++ticks) {
        co_yield NextStep;
        isSeen.value =
            tutorial->Progress().number != number || tutorial->Progress().awaited != deed;
    }
}

Routine DoAllSteps(PlayedGame* game, EnumeratorResult<std::string> problem) {
    SwapTutorialSystem* const tutorial = &TutorialOf(*game);
    for (co_yield UntilPlayerIsAwaited(tutorial); tutorial->HasActiveTutorial();
         co_yield UntilPlayerIsAwaited(tutorial)) {
        const TutorialProgress progress = tutorial->Progress();
        const std::string step(Kinds<TutorialStepData>::IdOf(*progress.step));
        const Done done = DoAwaitedDeed(*game, progress);
        if (done) PrintLine(step + *done);
        EnumeratorResult<bool> isSeen;
        if (done) co_yield UntilDeedIsSeen(tutorial, isSeen);
        if (isSeen) continue;
        problem.value = step + ": " + (done ? "something keeps the player from it" : done.error());
        co_return;
    }
}
}  // namespace

// ---------------------------------------------------------------- of a loaded board
Routine BoardCommands::Teach() {
    const auto game = game_;
    SwapTutorialSystem& tutorial = TutorialOf(*game);
    tutorial.SetTutorial(TaughtBy(game->Facade()), unseenTutorial_);
    co_yield game->Lead(UntilPlayerIsAwaited(&tutorial));
}

const TutorialDefinition* BoardCommands::TaughtBy(const GameboardFacade& board) {
    return board.Recorder().Recording().levelData->GetData<TutorialDefinition>();
}

// ---------------------------------------------------------------- of any board
Routine BoardCommands::Enable(bool areOn) {
    SwapTutorialSystem::globalEnabled = areOn;
    return {};
}

bool BoardCommands::IsRunning() const { return game_ && TutorialOf(*game_).HasActiveTutorial(); }

std::string BoardCommands::Report() const {
    const TutorialProgress progress = game_ ? TutorialOf(*game_).Progress() : TutorialProgress();
    return (progress.step ? Format("level {0} of {1}\n", progress.number, progress.count)
                          : std::string("level none\n")) +
           CellsAsText(game_ ? game_->Board().Input().InputWhiteList() : std::vector<Coord>());
}

Routine BoardCommands::Follow(EnumeratorResult<std::string> problem) {
    const auto game = game_;
    co_yield game->Lead(DoAllSteps(game.get(), problem));
}
