#include "PlacementCommands.h"

#include "PlacementTrial.h"
#include "Placements.h"
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "ui/views/stack/IViewStack.h"

namespace {
NAMED_ENUM(TrialPlacementId, Main, MainFlowAppFocus)
}

// Each pop-up decides by itself whether it has anything to show, so this reports if nothing was
// shown.
static Routine ReportIfNothingShown(const IViewStack* viewStack, unsigned changesBefore) {
    co_yield RunningWork::WaitUntilIdle();
    if (viewStack->ChangeCount() == changesBefore) PrintLine("It has nothing to show now");
}

PlacementCommands::PlacementCommands(Commands& commands, PlacementRunnableRegistry& registry,
                                     PlacementRunner& runner, IViewPresentation& viewPresentation,
                                     const IViewStack& viewStack, IAnalytics& analytics) {
    commands.Add("Placement.Run", "Runs a pop-up as if its placement were reached",
                 {{"id", [&registry] { return registry.Ids(); }}},
                 [this, &commands, &registry, &runner, &viewStack](const std::string& id) {
                     const auto fail = [&](const std::string& why) {
                         return commands.Fail(why), Routine();
                     };
                     IPlacementRunnable* const found = registry.Find(id);
                     if (!found) return fail("There is no pop-up \"" + id + "\"");
                     const std::string& running = runner.RunningPlacementId();
                     if (running == id) return Routine();  // it has opened by itself
                     if (!running.empty())
                         return fail("The pop-up \"" + running + "\" is already open");
                     const unsigned before = viewStack.ChangeCount();
                     // Doesn't wait, so that the next command can press the pop-up's buttons.
                     popUp_.Start(runner.RunAlone(*found));
                     return ReportIfNothingShown(&viewStack, before);
                 });
    commands.Add(
        "Placement.Try", "Runs a placement that a file describes, with samples as pop-ups",
        {{"file"}, {"placement"}},
        [&commands, &viewPresentation, &analytics](
            std::string file, std::optional<TrialPlacementId> tried) -> Routine {
            const auto& placement = tried == TrialPlacementId::MainFlowAppFocus
                                        ? Placements::MainFlowAppFocus
                                        : Placements::MainFlow;
            auto document = PlacementTrial::Read(file, placement.ID);
            if (!document) return commands.Fail(document.error()), Routine();
            return PlacementTrial::Run(
                std::make_shared<PlacementTrial>(std::move(*document), viewPresentation, analytics),
                placement);
        });
}
