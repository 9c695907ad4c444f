// Creates and shows the screens of offers: the game's own, or those of the older toolkit.
#pragma once
#include "ISpecialOfferView.h"
#include "foundation/fibers/routine.h"

struct IUIViewManager;
struct IViewPresentation;

NAMED_ENUM(SpecialOfferViews, own, toolkit)

class SpecialOfferViewFactory {
public:
    SpecialOfferViewFactory(IViewPresentation& viewPresentation, IUIViewManager& toolkitViews)
        : viewPresentation_(viewPresentation), toolkitViews_(toolkitViews) {}

    ISpecialOfferView& CreateView(const SpecialOfferOverview& overview) const;
    // Shows the view while the routine runs, see ShowUntil.h.
    Routine ShowDuring(Ref<ISpecialOfferView> view, Routine stay) const;
    // Shows a view with the rewards until the player closes it.
    void ShowRewards(const std::vector<GameItemAmount>& rewards) const;

    SpecialOfferViews views = SpecialOfferViews::own;

private:
    IViewPresentation& viewPresentation_;
    IUIViewManager& toolkitViews_;
};
