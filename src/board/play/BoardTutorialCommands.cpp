/*
 * Runs the swap tutorial on the loaded board and reports how far it has come. Work that needs
 * ticks goes through RunOnBoard, so the kind of game that is loaded decides how the board gets
 * them. The tutorial's steps come from the level data that the board's recorder holds.
 */
#include "BoardCommands.h"
#include "TutorialFollowing.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/level/TutorialDefinition.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
SwapTutorialSystem& TutorialOf(const PlayedGame& game) {
    return *game.Facade().GetSystem<SwapTutorialSystem>();
}

std::string CellsAsText(const std::vector<Coord>& cells) {
    // Two cells 3 4 and 3 5 give "cells 3 4 3 5", and an empty list gives "cells all".
    std::string text = "cells";
    for (const Coord at : cells) text += Format(" {0} {1}", at.x, at.y);
    return cells.empty() ? text + " all" : text;
}
}  // namespace

// ---------------------------------------------------------------- loaded boards
Routine BoardCommands::StartTutorial() {
    // The local copy keeps the routine on the same game if game_ changes while it is suspended.
    const auto game = game_;
    SwapTutorialSystem& tutorial = TutorialOf(*game);
    tutorial.SetTutorial(GetTutorial(game->Facade()), headlessTutorial_);
    co_yield game->RunOnBoard(TutorialFollowing::WaitUntilInputIsExpected(*game));
}

const TutorialDefinition* BoardCommands::GetTutorial(const GameboardFacade& board) {
    return board.Recorder().Recording().levelData->GetData<TutorialDefinition>();
}

// ---------------------------------------------------------------- all boards
Routine BoardCommands::Enable(bool areOn) {
    SwapTutorialSystem::globalEnabled = areOn;
    return {};
}

bool BoardCommands::IsRunning() const { return game_ && TutorialOf(*game_).HasActiveTutorial(); }

std::string BoardCommands::Report() const {
    // Without a game, default progress and an empty list go through the same formatting.
    const TutorialProgress progress = game_ ? TutorialOf(*game_).Progress() : TutorialProgress();
    return (progress.step ? Format("level {0} of {1}\n", progress.number, progress.count)
                          : std::string("level none\n")) +
           CellsAsText(game_ ? game_->Board().Input().InputWhiteList() : std::vector<Coord>());
}

Routine BoardCommands::PlayTutorial(EnumeratorResult<std::string> problem) {
    const auto game = game_;
    co_yield game->RunOnBoard(TutorialFollowing::DoAllSteps(*game, PrintLine, problem));
    CheckBoardStillRuns(game);
}
