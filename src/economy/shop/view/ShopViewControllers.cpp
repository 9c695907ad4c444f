/*
 * Decides which packs can be sold, and shows and closes the shop and its smaller views.
 * ShopViewController::Run filters the configured packs, shows the first ones and waits until
 * dismissed_ is set, either by the view's Dismissed event or by Close. No purchase is made here: a
 * press is only passed on through BuyPressed. The spinner waits for a flag and the error view for
 * its own event, while the reward view is opened and closed by separate calls.
 */
#include "ShopViewControllers.h"

#include "ShopStyles.h"
#include "ShopViews.h"
#include "economy/grants/IGivableItems.h"
#include "economy/store/IProducts.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

static constexpr LogCategory shopLog{"Shop"};

// ---------------------------------------------------------------- packs for sale
static std::string FindSaleProblem(const std::shared_ptr<Purchase>& purchase,
                                   const ShopViewServices& services) {
    // Has to come first, as the checks below dereference the purchase. An empty return value means
    // that the pack can be sold.
    if (!purchase) return "its kind of purchase is unknown";
    const auto* const forMoney = dynamic_cast<const IAPPurchase*>(purchase.get());
    if (forMoney && !services.products.GetProductFromIdentifier(forMoney->FullIAPIdentifier()))
        return Format("the store has no \"{0}\"", forMoney->IAPIdentifier);
    return services.givable.FindProblem(purchase->Rewards.items);
}

template <class Pack>
std::vector<Pack> ShopViewController::FilterForSale(const std::vector<Pack>& packs,
                                                    const ViewItemCollection& styles) const {
    std::vector<Pack> sold;
    for (const Pack& pack : packs) {
        // The style is checked first, so a pack without a known style is reported for that alone,
        // whatever its purchase.
        const std::string why = styles.GetViewItemData(pack.StyleId)
                                    ? FindSaleProblem(pack.purchase, services_)
                                    : Format("there is no style \"{0}\"", pack.StyleId);
        if (why.empty())
            sold.push_back(pack);
        else
            Log::Warning(shopLog, "The pack \"{0}\" isn't for sale: {1}", pack.Id, why);
    }
    return sold;
}

template <class Pack> static std::vector<Pack> FindPacks(const std::vector<std::string>& ids,
                                                         const std::vector<Pack>& packs) {
    // Follows the order of ids, not of packs: ids {"b", "z", "a"} with packs a and b give b, then
    // a. An id without a pack for sale is skipped.
    std::vector<Pack> shown;
    for (const std::string& id : ids)
        if (const auto found = std::ranges::find(packs, id, &Pack::Id); found != packs.end())
            shown.push_back(*found);
    return shown;
}

// ---------------------------------------------------------------- the shop
std::vector<Connection> ShopViewController::ConnectEvents() {
    std::vector<Connection> connections;
    // exchange returns the old value, so only the first press shows all packs and later ones do
    // nothing. The flag is behind a pointer because a lambda that isn't mutable can't change its
    // own copy.
    connections.push_back(view_->Expand.Connect([this, isExpanded = std::make_shared<bool>(false)] {
        if (!std::exchange(*isExpanded, true)) view_->UpdateContentAnimated(packs_, false);
    }));
    connections.push_back(view_->BuyPressed.Connect(
        [this](const std::shared_ptr<const Purchase>& purchase) { BuyPressed.Raise(purchase); }));
    connections.push_back(view_->Dismissed.Connect([this] { dismissed_ = true; }));
    return connections;
}

Routine ShopViewController::Run() {
    const auto config = services_.config.Get();
    // Not read again, but kept in a local so that it is held until Run ends.
    const auto prices = services_.products.LockPrices();
    packs_ = {
        FilterForSale(config->SpecialPacks,
                      ViewItemCollection::Load(ViewItemCollection::specialPacks)),
        FilterForSale(config->GemPacks, ViewItemCollection::Load(ViewItemCollection::gemPacks))};
    view_ = CreateView<ShopView>("Shop/ShopView");
    // Shows only the packs named as first shown. The full lists wait in packs_ for the expand
    // button.
    view_->Initialize({FindPacks(config->FirstShownSpecialPacks, packs_.specialPacks),
                       FindPacks(config->FirstShownGemPacks, packs_.gemPacks)},
                      {services_.purchasePriceFormatter, player_}, true);
    // Kept in a local so that the connections last while the view is shown.
    const auto connections = ConnectEvents();
    co_yield ShowUntil(services_.viewPresentation, view_, [this] { return dismissed_; });
    // Keeps a later Close from closing the view a second time.
    view_ = {};
    co_yield services_.viewPresentation.WaitForAnimatingViews();
}

void ShopViewController::Close() {
    // Taking the view out of view_ first means that a second call has nothing to close. Setting
    // dismissed_ then lets a waiting Run finish.
    if (const Ref<ShopView> view = std::exchange(view_, {}))
        services_.viewPresentation.CloseAndDestroyView(*view, Animate::No);
    dismissed_ = true;
}

// ---------------------------------------------------------------- the smaller views
Routine ShopSpinnerViewController::Run() {
    const Ref<ShopSpinnerView> view = CreateView<ShopSpinnerView>(ShopSpinnerView::path);
    co_yield ShowUntil(viewPresentation_, view, [this] { return closing_; });
}

static Routine ShowStoreError(IViewPresentation* presentation) {
    const Ref<ShopErrorView> view = CreateView<ShopErrorView>(ShopErrorView::path);
    co_yield ShowUntil(*presentation, view, view->Dismissed);
}

Routine ShopErrorViewController::Run(IViewPresentation& viewPresentation) {
    return ShowStoreError(&viewPresentation);
}

void ShopRewardViewController::SetupView(const Purchase& purchase) {
    view_ = CreateView<ShopRewardView>(ShopRewardView::path);
    // Filled in before it is shown, so that it doesn't appear without its contents.
    view_->Initialize(purchase);
    viewPresentation_.ShowView(*view_);
}

Routine ShopRewardViewController::CloseView() {
    // The local keeps the view for RemoveIcon after view_ is cleared. A second call, or one
    // without SetupView, finds null and does nothing.
    const Ref<ShopRewardView> view = std::exchange(view_, {});
    if (!view) co_return;
    co_yield CloseAtExit(viewPresentation_, view);
    co_yield view->RemoveIcon();
}
