#include "PlacementRunnableRegistry.h"

#include "PlacementViewMediator.h"
#include "foundation/console/commands.h"

#include <algorithm>
#include <stdexcept>

namespace {
Routine RunAlone(IPlacementRunnableNoBreak* runnable, IViewPresentation* viewPresentation) {
    PlacementViewCounter viewCounter;
    PlacementViewMediator mediator(*viewPresentation, viewCounter);
    co_yield runnable->Run(mediator);
}
}  // namespace

PlacementRunnableRegistry::PlacementRunnableRegistry(Commands& commands,
                                                     IViewPresentation& viewPresentation) {
    const auto ids = [this] {
        std::vector<std::string> all;
        for (const IPlacementRunnable* const one : all_) all.push_back(one->ID());
        return all;
    };
    commands.Add("Placement.Run", "Runs a pop-up as if its placement were reached", {{"id", ids}},
                 [this, &commands, &viewPresentation](std::string id) -> Routine {
                     if (auto* const found = dynamic_cast<IPlacementRunnableNoBreak*>(Find(id)))
                         return RunAlone(found, &viewPresentation);
                     commands.Fail("There is no pop-up \"" + id + "\"");
                     return {};
                 });
}

void PlacementRunnableRegistry::Register(IPlacementRunnable& runnable) {
    if (Find(runnable.ID()))
        throw std::logic_error("There are two pop-ups with the id " + runnable.ID());
    all_.push_back(&runnable);
}

IPlacementRunnable* PlacementRunnableRegistry::Find(std::string_view id) const {
    const auto found = std::ranges::find(all_, id, &IPlacementRunnable::ID);
    return found == all_.end() ? nullptr : *found;
}
