/*
 * Adds console commands that switch tutorials on or off, print their state and play the running
 * one to its end. Each command serves two drivers, one for levels and one for views. Waiting is
 * done in routines, and problems are reported through Commands::Fail.
 */
#include "TutorialCommands.h"

#include "foundation/console/commands.h"

namespace {
NAMED_ENUM(TutorialSwitch, on, off)
}

TutorialCommands::TutorialCommands(Commands& commands, IViewTutorialDriver& views,
                                   ILevelTutorialDriver& levels)
    : commands_(commands), views_(views), levels_(levels) {
    commands.Add("Tutorials.Enable", "Lets tutorials start, or prevents it", {{"switch"}},
                 [this](TutorialSwitch wanted) { return Enable(wanted == TutorialSwitch::on); });
    commands.Add("Tutorials.Print", "Prints the running tutorials and those that have been seen",
                 [this] {
                     PrintLine(views_.Report());
                     PrintLine(levels_.Report());
                 });
    commands.Add("Tutorials.Follow", "Does what the running tutorial asks for, until it has ended",
                 [this] { return Follow(); });
}

Routine TutorialCommands::Enable(bool areOn) {
    // An empty Routine means there is nothing to wait for, as when tutorials on views are switched
    // off.
    if (Routine levels = levels_.Enable(areOn)) co_yield std::move(levels);
    if (Routine views = views_.Enable(areOn)) co_yield std::move(views);
}

// Levels come first: a tutorial of the main screen may be waiting below the level.
Routine TutorialCommands::Follow() {
    // Without the cast, the branches would be pointers to two different driver types, which the
    // conditional can't combine.
    ITutorialDriver* const running = levels_.IsRunning()  ? static_cast<ITutorialDriver*>(&levels_)
                                     : views_.IsRunning() ? &views_
                                                          : nullptr;
    if (!running) {
        commands_.Fail("No tutorial is running");
        co_return;
    }
    // Copies share the value, so the driver's routine can write its complaint here. Empty means
    // there was none.
    EnumeratorResult<std::string> problem;
    co_yield running->PlayTutorial(problem);
    if (!problem.value.empty()) commands_.Fail(problem.value);
}
