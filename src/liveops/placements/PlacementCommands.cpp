#include "PlacementCommands.h"

#include "PlacementTrial.h"
#include "Placements.h"
#include "foundation/console/commands.h"

namespace {
NAMED_ENUM(TriedPlacementId, Main, MainFlowAppFocus)
}

PlacementCommands::PlacementCommands(Commands& commands, PlacementRunnableRegistry& registry,
                                     PlacementRunner& runner, IViewPresentation& viewPresentation,
                                     IAnalytics& analytics) {
    commands.Add("Placement.Run", "Runs a pop-up as if its placement were reached",
                 {{"id", [&registry] { return registry.Ids(); }}},
                 [this, &commands, &registry, &runner](const std::string& id) {
                     IPlacementRunnable* const found = registry.Find(id);
                     if (!found) return commands.Fail("There is no pop-up \"" + id + "\"");
                     const std::string& running = runner.RunningPlacementId();
                     if (running == id) return;  // it has come by itself
                     if (!running.empty())
                         return commands.Fail("The pop-up \"" + running + "\" stands already");
                     popUp_.Start(runner.RunAlone(*found));  // the next command may answer it
                 });
    commands.Add(
        "Placement.Try", "Plays a placement of a document, with samples as pop-ups",
        {{"file"}, {"placement"}},
        [&commands, &viewPresentation, &analytics](
            std::string file, std::optional<TriedPlacementId> tried) -> Routine {
            const auto& placement = tried == TriedPlacementId::MainFlowAppFocus
                                        ? Placements::MainFlowAppFocus
                                        : Placements::MainFlow;
            auto document = PlacementTrial::Read(file, placement.ID);
            if (!document) return commands.Fail(document.error()), Routine();
            return PlacementTrial::Run(
                std::make_shared<PlacementTrial>(std::move(*document), viewPresentation, analytics),
                placement);
        });
}
