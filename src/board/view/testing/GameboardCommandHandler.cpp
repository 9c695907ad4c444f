/*
 * Adds console commands for the tick rate, the formation search and a panel of boosters. The panel
 * redraws itself from the current level's booster utility, and a press starts a fiber that places
 * and runs the booster. The formation switches are static flags, so they aren't tied to one board.
 */
#include "GameboardCommandHandler.h"

#include "board/matching/FormationChecking.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/time/clock.h"

void BoosterDebugMenu::SetEnabled(bool enabled) {
    constexpr auto name = "Boosters";
    // The callback captures this, so the menu must stay at its address while the panel exists.
    panel_ = enabled ? Panels::Add(name, [this] { Draw(); }) : nullptr;
    if (enabled) Panels::Open(name);
}

void BoosterDebugMenu::Draw() {
    const IBoosterUtility* const boosters = CurrentLevelBoosters::utility;
    if (!boosters) return Panels::Text("The board has no boosters");
    if (!pendingBooster_.empty()) return Panels::Text("Tap to a piece to use " + pendingBooster_);
    // With a booster pending or its fiber still running no buttons are drawn, so a second one
    // can't be started from here.
    if (!boosterFiber_.IsTerminated()) return;
    const auto& types = boosters->AllBoosterTypes();
    for (std::size_t i = 0; i < types.size(); ++i) {
        // Names and types are matched by index, so both lists need the same order.
        const std::string& name = boosters->AllBoosterNames()[i];
        if (!boosters->IsBoosterAllowed(types[i]))
            Panels::DisabledButton(name);
        else if (Panels::Button(name))
            return Use(types[i], name);
    }
}

void BoosterDebugMenu::Use(const std::string& type, const std::string& name) {
    // Set before the flow starts, so that the next Draw shows the prompt instead of the buttons.
    pendingBooster_ = name;
    CurrentLevelBoosters::utility->TriggerBoosterFlowStarted();
    boosterFiber_.Start(CurrentLevelBoosters::utility->TryPlaceAndRunBooster(type, *this));
}

namespace {
NAMED_ENUM(BoardSwitch, on, off)
}

GameboardCommandHandler::GameboardCommandHandler(Commands& commands) {
    commands.Add("GameBoard.TickFPS", "Sets how many times per second boards tick", {{"fps"}},
                 [&commands](float fps) {
                     // A value of 50 gives a step of 0.02 seconds. The limits rule out a division
                     // by zero, and NaN fails both comparisons and is reported as an error.
                     if (fps >= 1 && fps <= 1000) return void(frameClock.fixedStep = 1 / fps);
                     commands.Fail("The number of ticks per second must be from 1 to 1000");
                 });
    commands.Add("GameBoard.BoosterDebug",
                 "Shows or hides a panel with the boosters of the current board", {{"switch"}},
                 [this](BoardSwitch wanted) { menu_.SetEnabled(wanted == BoardSwitch::on); });
    commands.Add(
        "GameBoard.FormationJobs", "Turns the fast search for formations on or off", {{"switch"}},
        [](BoardSwitch wanted) { FormationChecking::useFastSearch = wanted == BoardSwitch::on; });
    commands.Add(
        "GameBoard.FormationDebugJobs",
        "Turns the comparison of the fast search with the plain one on or off", {{"switch"}},
        [](BoardSwitch wanted) { FormationChecking::runBothSearches = wanted == BoardSwitch::on; });
}
