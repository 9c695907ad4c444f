/*
 * Fills the button columns of open views and rebuilds them when features change. A view that's
 * about to show gets one entry for each container below its root, and that entry records the
 * buttons added there. Each feature event refreshes all entries: the priority list picks the
 * factories, buttons that still fit are reused, and the rest are destroyed by the factory that
 * made them. When the view has hidden, its entries and their remaining buttons go.
 */
#include "FeatureSideButtons.h"

#include "boot/configuration/IConfigGetter.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "liveops/features/IFeatureEvents.h"
#include "ui/views/stack/IViewStackEvents.h"

#include <algorithm>

void FeatureSideButtonContainer::Members(MemberList& m) {
    m("category", CategoryId, "The id of the column in the configuration");
}

FeatureSideButtonController::FeatureSideButtonController(const FeatureSideButtonPriority& priority,
                                                         IFeatureEvents& features,
                                                         IViewPresentationEvents& views)
    : priority_(priority),
      connections_{
          views.ViewWillShow.Connect([this](IView& view) { AddContainers(view); }),
          views.ViewDidHide.Connect([this](const IView& view) { RemoveContainers(view); }),
          features.OnFeatureActivated.Connect([this](const auto&) { RefreshActiveContainers(); }),
          features.OnFeatureDeactivated.Connect([this](const auto&) { RefreshActiveContainers(); }),
          features.OnFeatureListUpdated.Connect([this] { RefreshActiveContainers(); }),
          features.OnFeaturesSynced.Connect([this] { RefreshActiveContainers(); })} {}

void FeatureSideButtonController::AddContainers(IView& view) {
    for (auto* const container : view.Root().FindAllBelow<FeatureSideButtonContainer>())
        Refresh(activeContainers_.emplace_back(view, *container));
}

void FeatureSideButtonController::RemoveContainers(const IView& view) {
    std::erase_if(activeContainers_, [&](const ActiveContainer& place) {
        // The address is compared even if the view has been destroyed, so its entries are still
        // found and removed.
        if (place.view.GetEvenIfDestroyed() != &view) return false;
        for (const Button& button : place.buttons)
            if (button.instance) button.factory->DestroyInstance(*button.instance);
        return true;
    });
}

void FeatureSideButtonController::RefreshActiveContainers() {
    // Entries whose container is gone must be dropped first, because Refresh reads the container's
    // category and node.
    std::erase_if(activeContainers_, [](const ActiveContainer& place) { return !place.container; });
    for (ActiveContainer& place : activeContainers_) Refresh(place);
}

// Reuses buttons that are already there, unless they're outdated.
void FeatureSideButtonController::Refresh(ActiveContainer& place) {
    const auto chosen = priority_.GetFactoriesForContainer(place.container->CategoryId);
    std::vector<Button> kept;
    // Takes the old list out and leaves an empty one, which the second loop fills again in the new
    // order.
    for (const Button& button : std::exchange(place.buttons, {})) {
        if (!button.instance) continue;
        // An outdated button is destroyed even if its factory is still chosen. The loop below then
        // finds none to reuse and creates a new one.
        if (Contains(chosen, button.factory) && !button.factory->IsOutdated(*button.instance))
            kept.push_back(button);
        else
            button.factory->DestroyInstance(*button.instance);
    }
    for (IFeatureSideButtonFactory* const factory : chosen) {
        const Button button = ReuseOrCreate(*factory, kept, place.container->Owner());
        // A factory may come back without a button, and then it takes no place in the column.
        if (!button.instance) continue;
        Node& node = button.instance->Owner();
        node.position = {};
        node.scale = {1, 1, 1};
        // Moves the node behind all its siblings. Since this is done for each button in turn, the
        // column ends up in priority order: with A and C reused and B new, moving A, B and C to
        // the end one after another gives A, B, C.
        node.SetIndex(-1);
        place.buttons.push_back(button);
    }
}

FeatureSideButtonController::Button FeatureSideButtonController::ReuseOrCreate(
    IFeatureSideButtonFactory& factory, std::vector<Button>& kept, Node& container) {
    const auto before = std::ranges::find(kept, &factory, &Button::factory);
    if (before == kept.end()) return {&factory, factory.CreateInstance(container), ++created_};
    const Button button = *before;
    // Taken out so that one button can't be used twice. If a factory is chosen a second time, it
    // creates another button.
    kept.erase(before);
    return button;
}

FeatureSideButtonsSystem::FeatureSideButtonsSystem(
    IFeatureEvents& features, IViewPresentationEvents& views,
    IConfigGetter<FeatureSideButtonsPriorityConfig>& config)
    : priority_(config.Get(), registry), refresher(priority_, features, views) {}
