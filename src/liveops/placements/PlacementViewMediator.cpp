#include "PlacementViewMediator.h"

#include "PlacementViewCounters.h"

void PlacementViews::Count() { viewCounter_.IncrementViewShownCount(); }

void PlacementViews::Show(IView& view) {
    Count();
    shown_.emplace_back(view);
    viewPresentation_.ShowView(view);
}

void PlacementViews::Close(IView& view, Animate animate) {
    std::erase_if(shown_, [&](const Ref<IView>& one) { return one.Get() == &view; });
    viewPresentation_.CloseAndDestroyView(view, animate);
}

void PlacementViews::CloseWhatIsLeft() {
    for (const Ref<IView>& view : std::exchange(shown_, {}))
        if (view) viewPresentation_.CloseAndDestroyView(*view, Animate::Yes);
}
