/*
 * Adds a console command that reports the state of the main screen, and registers a check that
 * reports work while a flow above the main flow has no view. Two event callbacks gather a count
 * and a list of ids from construction on, so earlier events are missing. The command prints these
 * along with what it asks the services for at that moment.
 */
#include "MainFlowCommands.h"

#include "IMainFlowPlacementsInvoker.h"
#include "MainFlow.h"
#include "MainView.h"
#include "foundation/console/commands.h"
#include "liveops/placements/Placements.h"
#include "ui/views/stack/IViewStack.h"

// Each id brings its own leading space, so the output is just "pending" when nothing is due. Both
// can be listed, although the next run takes the full one and then clears both.
static std::string DuePlacements(const IMainFlowPlacementsInvoker& invoker) {
    std::string ids;
    if (invoker.ShouldRunFull()) ids += " " + Placements::MainFlow.ID;
    if (invoker.ShouldRunRefocus()) ids += " " + Placements::MainFlowAppFocus.ID;
    return ids;
}

// True if a flow above the main flow has no view. It's then about to open one or has just closed
// it, so the screen will change soon.
static bool HasFlowWithoutView(const IFlowStack& flowStack, const IViewStack& viewStack,
                               const IMainViewController& mainViewController) {
    const IView* const view = viewStack.ForemostView();
    // One flow means the main flow alone. With two, a foremost main view counts as work, but
    // another view doesn't.
    return flowStack.TraverseStack().size() > 1 && (!view || mainViewController.IsMainView(*view));
}

MainFlowCommands::MainFlowCommands(Commands& commands, IFullScreenManager& fullScreenManager,
                                   IMainFlowEvents& events,
                                   IMainFlowPlacementsInvoker& placementsInvoker,
                                   IMainViewController& mainViewController,
                                   const IFlowStack& flowStack, const IViewStack& viewStack)
    : resumed_(events.MainFlowResumed.Connect([this] { ++timesResumed_; })),
      placementRan_(placementsInvoker.PlacementRan.Connect(
          [this](const std::string& id) { placementsRun_ += " " + id; })),
      work_(RunningWork::Add("a flow without a view", [&] {
          // The captured parameters are references, so this refers to the objects behind them and
          // stays valid after the constructor, as long as they live.
          return HasFlowWithoutView(flowStack, viewStack, mainViewController);
      })) {
    commands.Add("MainFlow.Print",
                 "Prints who has the screen, and which placements are due or have run",
                 [this, &fullScreenManager, &placementsInvoker, &mainViewController] {
                     const bool isMine =
                         std::dynamic_pointer_cast<MainFlow>(fullScreenManager.Top()) != nullptr;
                     // A null view, as before the main view is created, prints as "input off".
                     const MainView* const view = mainViewController.GetMainView();
                     PrintLine(isMine ? "screen mine" : "screen lost");
                     PrintLine(view && view->InputEnabled() ? "input on" : "input off");
                     PrintLine("resumed " + std::to_string(timesResumed_));
                     PrintLine("pending" + DuePlacements(placementsInvoker));
                     PrintLine("ran" + placementsRun_);
                 });
}
