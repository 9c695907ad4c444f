// Sells a box: the one that the screen has shown, whatever the row has become meanwhile.
#pragma once
#include "EndlessOfferRecords.h"
#include "analytics/events/AnalyticsEvent.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

#include <set>

class EndlessOffer;
class EventClasses;
struct IAnalytics;
struct IGivableItems;
struct IProducts;
struct IShop;
struct Purchase;

enum class EndlessOfferPurchaseState { NotInitiated, SuccessfulPurchase, FailedPurchase };

struct EndlessOfferBox {
    std::string featureId;
    int progress = 0;  // its place in the row, from 0 on
    EndlessOfferWidgetTierData tier;
};

struct EndlessOfferRewardClaimedEvent : BasicEvent {
    RequiredParam<std::string> FeatureInstanceId, Rewards;
    RequiredParam<int> RewardNumber;
    RequiredParam<bool> Paid, PaidWithCoins;
    RequiredParam<int> Cost;
    RequiredParam<std::string> ProductId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddEndlessOfferEvents(EventClasses& classes);

struct EndlessOfferSellingServices {
    IShop& shop;
    const IProducts& products;
    const IGivableItems& givable;
    IAnalytics& analytics;
};

class EndlessOfferPurchaser {
public:
    EndlessOfferPurchaser(const EndlessOfferSellingServices& services, EndlessOffer& endlessOffer)
        : s_(services), endlessOffer_(endlessOffer) {}

    bool CanBeBought(const EndlessOfferBox& box);  // the log says why not, once
    // One at a time. It goes on when the view that began it has closed.
    bool IsBuying() const { return !fiber_.IsTerminated(); }
    void Buy(EndlessOfferBox box, EnumeratorResult<EndlessOfferPurchaseState> result);

    int GetPrice(const EndlessOfferWidgetTierData& tier) const;  // in coins or cents

private:
    Routine Run(EndlessOfferBox box, EnumeratorResult<EndlessOfferPurchaseState> result);
    void Tell(const EndlessOfferBox& box, const std::string& packageId) const;

    const EndlessOfferSellingServices s_;
    EndlessOffer& endlessOffer_;
    std::set<std::string> told_;
    Fiber fiber_;
};
