/*
 * Creates the views of offers and shows them in whichever of two systems they belong to. The
 * setting and the offer's template choose the view in CreateView, and ShowDuring later goes by the
 * view's actual type.
 */
#include "SpecialOfferViewFactory.h"

#include "SpecialOfferView.h"
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/ShowUntil.h"

ISpecialOfferView& SpecialOfferViewFactory::CreateView(const SpecialOfferOverview& overview) const {
    using enum SpecialOfferTemplate;
    // The toolkit setting comes first. The template named by the offer counts only without it.
    auto& view = ::CreateView<ISpecialOfferView>(
        views == SpecialOfferViews::toolkit ? SpecialOfferView::path
        : overview.SpecialOfferTemplate == PricePositionOnBuyButton
            ? "SpecialOffers/SpecialOfferPricePositionOnBuyButtonView"
            : "SpecialOffers/SpecialOfferPricePositionToTheRightView");
    view.AsView().Root().name = "SpecialOfferView_" + overview.AnalyticsId;
    return view;
}

static Routine ShowInToolkit(IUIViewManager* views, Ref<SpecialOfferView> view, Routine stay) {
    // Registered before the view is shown, so the view closes whether the routine finishes or is
    // terminated. It may be gone by then.
    co_yield OnExit([view] {
        if (view) view->Close(0);
    });
    views->ShowViewInstance(*view);
    co_yield std::move(stay);
}

Routine SpecialOfferViewFactory::ShowDuring(Ref<ISpecialOfferView> view, Routine stay) const {
    if (auto* const older = dynamic_cast<SpecialOfferView*>(view.Get()))
        return ShowInToolkit(&toolkitViews_, older, std::move(stay));
    return ::ShowDuring(viewPresentation_, view->AsView(), std::move(stay));
}

// Doesn't wait for the player: it returns as soon as the view is up.
void SpecialOfferViewFactory::ShowRewards(const std::vector<GameItemAmount>& rewards) const {
    auto& view = ::CreateView<SpecialOfferRewardView>(SpecialOfferRewardView::path);
    view.Initialize(rewards);
    toolkitViews_.ShowViewInstance(view);
}
