#include "PlacementViewMediator.h"

#include "PlacementViewCounters.h"
#include "ui/views/stack/IViewWithResult.h"

void PlacementViews::Count() { viewCounter_.IncrementViewShownCount(); }

SharedViewState PlacementViews::Remember(SharedViewState state) {
    Count();
    if (state && state->View()) shown_.emplace_back(*state->View());
    return state;
}

void PlacementViews::Show(IView& view) {
    Count();
    shown_.emplace_back(view);
    viewPresentation_.ShowView(view);
}

void PlacementViews::Close(IView& view, Animate animate) {
    std::erase_if(shown_, [&](const Ref<IView>& one) { return one.Get() == &view; });
    viewPresentation_.CloseAndDestroyView(view, animate);
}

void PlacementViews::CloseRemainingViews() {
    for (const Ref<IView>& view : std::exchange(shown_, {})) {
        if (!view) continue;
        if (dynamic_cast<IUIView*>(&*view))
            dynamic_cast<IViewWithResult&>(*view).Close(0);
        else
            viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
    }
}
