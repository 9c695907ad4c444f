// Sells a box exactly as the screen has shown it, even if the row has changed in the meantime.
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
    int progress = 0;  // its position in the row, from 0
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
        : services_(services), endlessOffer_(endlessOffer) {}

    bool CanBeBought(const EndlessOfferBox& box);  // if not, logs the reason once
    // There is only one purchase at a time. It continues even if the view that started it closes.
    bool IsBuying() const { return !fiber_.IsTerminated(); }
    void Buy(EndlessOfferBox box, EnumeratorResult<EndlessOfferPurchaseState> result);

    int GetPrice(const EndlessOfferWidgetTierData& tier) const;  // in coins or cents

private:
    Routine Run(EndlessOfferBox box, EnumeratorResult<EndlessOfferPurchaseState> result);
    void LogRewardClaimed(const EndlessOfferBox& box, const std::string& packageId) const;

    const EndlessOfferSellingServices services_;
    EndlessOffer& endlessOffer_;
    std::set<std::string> loggedProblems_;
    Fiber fiber_;
};
