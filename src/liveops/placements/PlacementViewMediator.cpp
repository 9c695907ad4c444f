#include "PlacementViewMediator.h"

#include "PlacementViewCounters.h"
#include "ui/views/stack/IViewWithResult.h"

void PlacementViews::Count() { viewCounter_.IncrementViewShownCount(); }

SharedViewState PlacementViews::Track(SharedViewState state) {
    Count();
    if (state && state->View()) shownViews_.emplace_back(*state->View());
    return state;
}

void PlacementViews::Show(IView& view) {
    Count();
    shownViews_.emplace_back(view);
    viewPresentation_.ShowView(view);
}

void PlacementViews::Close(IView& view, Animate animate) {
    std::erase_if(shownViews_, [&](const Ref<IView>& one) { return one.Get() == &view; });
    viewPresentation_.CloseAndDestroyView(view, animate);
}

void PlacementViews::CloseRemainingViews() {
    for (const Ref<IView>& view : std::exchange(shownViews_, {})) {
        if (!view) continue;
        if (dynamic_cast<IUIView*>(&*view))
            dynamic_cast<IViewWithResult&>(*view).Close(0);
        else
            viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
    }
}
