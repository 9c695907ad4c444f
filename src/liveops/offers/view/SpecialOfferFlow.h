// Shows an offer, sells it, and shows the goods. Sells exactly what the screen has shown, even if
// the calendar changes in the meantime.
#pragma once
#include "ISpecialOfferView.h"
#include "economy/shop/IShop.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "liveops/offers/SpecialOfferActivation.h"

struct ICompletedDeferredPurchases;
struct IGameItemAmountGetter;
struct IRewardFlowFactory;
struct ISpendItemAnimationFlowFactory;
class SpecialOfferViewFactory;
struct IVisualRewardFactory;
struct Purchase;
struct VisualReward;

struct SpecialOfferDisplays {
    SpecialOfferViewFactory& views;
    IVisualRewardFactory& visualRewards;
    IRewardFlowFactory& rewardFlows;
    ISpendItemAnimationFlowFactory& spendAnimations;
    const IGameItemAmountGetter& held;
};

struct SpecialOfferRules {
    const OfferActivation& activation;
    SpecialOffersGlobalCoolDown& coolDown;
    const SpecialOfferAnalyticsReporter& reporter;
    ICompletedDeferredPurchases& deferredPurchases;
    const IProducts& products;
    IShop& shop;
};

// An offer as it's shown. The view and the purchase share it, because either may end first.
struct OfferOnSale {
    explicit OfferOnSale(const SpecialOffer& offer);

    const SpecialOffer offer;
    const PurchaseDescription description;
    const std::vector<GameItemAmount> rewards;
    const std::shared_ptr<const Purchase> purchase;
    const SpecialOfferTypeEnum type;
    Ref<ISpecialOfferView> view;
    bool isShown = false;
    bool closeView = false;
    std::shared_ptr<IFlow> deliveryFlow;  // shows the goods; null if there are none to show
};

class SpecialOfferPurchaseFlow {
public:
    SpecialOfferPurchaseFlow(const SpecialOfferDisplays& displays, const SpecialOfferRules& rules)
        : displays_(displays), rules_(rules) {}

    // Ignored during another purchase. If the view closes during the purchase, the next pop-up
    // shows the goods.
    void Buy(std::shared_ptr<OfferOnSale> sale);
    // Completes a purchase whose payment arrived late. Returns a flow that shows the goods.
    std::shared_ptr<IFlow> CompleteLatePurchase(const SpecialOffer& offer);

private:
    Routine DoPurchase(std::shared_ptr<OfferOnSale> sale);
    Routine PayWithCoins(std::shared_ptr<OfferOnSale> sale);
    void Complete(const SpecialOffer& offer, const PurchaseDescription& purchase, bool deferred);
    std::shared_ptr<VisualReward> CreateVisualReward(std::vector<GameItemAmount> rewards) const;
    std::shared_ptr<IFlow> CreateRewardFlow(std::shared_ptr<VisualReward> reward) const;
    std::vector<GameItemAmount> TakeLateRewards(const SpecialOffer& offer) const;

    const SpecialOfferDisplays displays_;
    const SpecialOfferRules rules_;
    Fiber fiber_;
};

class SpecialOfferFlow : public IFlow, public std::enable_shared_from_this<SpecialOfferFlow> {
public:
    SpecialOfferFlow(const SpecialOfferDisplays& displays, const SpecialOfferRules& rules,
                     SpecialOfferPurchaseFlow& purchases, SpecialOffer offer,
                     FlowStartedReason reason)
        : displays_(displays),
          rules_(rules),
          purchases_(purchases),
          offer_(std::move(offer)),
          reason_(reason) {}
    Routine Run() override;

private:
    Ref<ISpecialOfferView> CreateView() const;  // null if the offer names no picture
    Routine Sell(std::shared_ptr<OfferOnSale> sale);

    const SpecialOfferDisplays displays_;
    const SpecialOfferRules rules_;
    SpecialOfferPurchaseFlow& purchases_;
    const SpecialOffer offer_;
    const FlowStartedReason reason_;
    std::int64_t coolDownBefore_ = 0;
};
