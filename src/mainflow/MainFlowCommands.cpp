#include "MainFlowCommands.h"

#include "IMainFlowPlacementsInvoker.h"
#include "MainFlow.h"
#include "MainView.h"
#include "foundation/console/commands.h"
#include "liveops/placements/Placements.h"

static std::string DuePlacements(const IMainFlowPlacementsInvoker& invoker) {
    std::string ids;
    if (invoker.ShouldRunFull()) ids += " " + Placements::MainFlow.ID;
    if (invoker.ShouldRunRefocus()) ids += " " + Placements::MainFlowAppFocus.ID;
    return ids;
}

MainFlowCommands::MainFlowCommands(Commands& commands, IFullScreenManager& fullScreenManager,
                                   IMainFlowEvents& events,
                                   IMainFlowPlacementsInvoker& placementsInvoker,
                                   IMainViewController& mainViewController)
    : resumed_(events.MainFlowResumed.Connect([this] { ++timesResumed_; })),
      placementRan_(placementsInvoker.PlacementRan.Connect(
          [this](const std::string& id) { placementsRun_ += " " + id; })) {
    commands.Add("MainFlow.Print", "Who has the screen, and which placements are due or have run",
                 [this, &fullScreenManager, &placementsInvoker, &mainViewController] {
                     const bool isMine =
                         std::dynamic_pointer_cast<MainFlow>(fullScreenManager.Top()) != nullptr;
                     const MainView* const view = mainViewController.GetMainView();
                     PrintLine(isMine ? "screen mine" : "screen lost");
                     PrintLine(view && view->InputEnabled() ? "input on" : "input off");
                     PrintLine("resumed " + std::to_string(timesResumed_));
                     PrintLine("pending" + DuePlacements(placementsInvoker));
                     PrintLine("ran" + placementsRun_);
                 });
}
