/*
 * Adds the console command Levels.Visit, which plays levels from a list of outcomes and prints
 * what happens. Visit reads the list into steps_.script, starts the next level and waits until no
 * LevelFlow is left on the stack. Meanwhile, the scripted steps take their outcomes from that
 * script and note in endReason why it may end early. Outcomes that remain at the end make the
 * command fail.
 */
#include "LevelSimulator.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/flow/LevelFlow.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelFlowStarter.h"
#include "level/session/ILevelSessionEvents.h"
#include "story/tasks/view/ChooseTaskView.h"

namespace {
const char* DecisionToText(LevelFlowDecision decision) {
    switch (decision) {
        case LevelFlowDecision::BackToPreAttempt: return "left";
        case LevelFlowDecision::Home: return "home";
        case LevelFlowDecision::Tasks: return "tasks";
        case LevelFlowDecision::NextLevel: return "next";
        case LevelFlowDecision::PreGameView: return "pre-game";
    }
    // Only reached for a value without a case above; the printed line then has nothing after
    // "decision".
    return "";
}
}  // namespace

LevelSimulator::LevelSimulator(Commands& commands, IFlowStack& flowStack, IViewStack& viewStack,
                               ILevelFlowStarter& starter, ILevelSessionEvents& events,
                               IMainProgressionModel& progression, IInventoryService& inventory,
                               const ScriptedStepLists& lists,
                               const ScriptedAttemptServices& services)
    : commands_(commands),
      flowStack_(flowStack),
      viewStack_(viewStack),
      starter_(starter),
      events_(events),
      progression_(progression),
      inventory_(inventory),
      steps_(lists, services) {
    // The command keeps a pointer to this object, so the simulator must live as long as the
    // command can be called.
    commands.Add("Levels.Visit", "Plays levels without a screen, with these outcomes",
                 {{"outcomes", VisitScript::Names}},
                 [this](RestOfLine outcomes) { return Visit(std::move(outcomes.text)); });
}

Routine LevelSimulator::Visit(std::string outcomes) {
    // This check and the next come before any change, so a bad list or a level in progress leaves
    // the game as it was.
    auto script = VisitScript::Read(outcomes);
    if (!script) {
        commands_.Fail(script.error());
        co_return;
    }
    if (flowStack_.IsFlowInStack<LevelFlow>()) {
        commands_.Fail("The player is already in a level");
        co_return;
    }
    co_yield ChooseTaskView::CloseIfOnTop(viewStack_);
    steps_.script = std::move(*script);
    // Covers each way out from here on, including the early return below, so no script remains for
    // levels that the player starts later.
    co_yield OnExit([this] { steps_.script.reset(); });
    // Connected before the start, so that events raised during StartNextLevel are printed too.
    const auto told = LogSessionEvents();
    starter_.StartNextLevel();
    // Searched for without waiting, so the flow must be on the stack by the time StartNextLevel
    // returns.
    const auto flow = flowStack_.Find<LevelFlow>();
    if (!flow) {
        commands_.Fail("Something else was started instead of a level");
        co_return;
    }
    flow->showsFeatureOutcome = false;
    const Connection decided = flow->Decided.Connect([this](LevelFlowDecision decision) {
        PrintLine(Format("decision {0}", DecisionToText(decision)));
        if (decision == LevelFlowDecision::Home || decision == LevelFlowDecision::Tasks)
            steps_.script->endReason = "the player has returned to the main screen";
    });
    while (flowStack_.IsFlowInStack<LevelFlow>()) co_yield NextStep;
    // If the player goes home with two outcomes left, this reports "Unused outcomes: 2, because
    // the player has returned to the main screen".
    if (const int count = steps_.script->Left())
        commands_.Fail(
            Format("Unused outcomes: {0}, because {1}", count, steps_.script->endReason));
}

// The caller must hold on to the returned connections for as long as it wants the lines printed.
std::vector<Connection> LevelSimulator::LogSessionEvents() {
    std::vector<Connection> told;
    // Keeps only the pointer to the name, which works because the names passed below are string
    // literals.
    const auto tell = [&told](Event<const ILevelSessionData&>& event, const char* name) {
        told.push_back(event.Connect(
            [name](const ILevelSessionData&) { PrintLine(Format("event {0}", name)); }));
    };
    tell(events_.SessionStarted, "SessionStarted");
    tell(events_.AbandonedPreAttempt, "AbandonedPreAttempt");
    tell(events_.AttemptStarted, "AttemptStarted");
    tell(events_.Continue, "Continue");
    tell(events_.FinalResult, "FinalResult");
    tell(events_.SessionEnded, "SessionEnded");
    told.push_back(progression_.ProgressChanged.Connect(
        [this] { PrintLine(Format("progress {0}", progression_.GetProgress())); }));
    // Prints the total number of lives, not the change, and skips other items.
    told.push_back(inventory_.InventoryChanged.Connect([this](const ItemChangeInfo& change) {
        if (change.item == InventoryItem::Life)
            PrintLine(Format("lives {0}", inventory_.GetAmount(change.item)));
    }));
    return told;
}
