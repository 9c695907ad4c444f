// The one door through which the player gets anything.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct GameItemAmount;
struct GameItemsDistributionPackage;
struct IAnalytics;

struct IGameItemsDistributor {
    virtual ~IGameItemsDistributor() = default;
    // What nobody takes, and why. Analytics hears of it too.
    Event<const GameItemAmount&, const std::string&> ItemNotConsumed;
    // Around each grant that has a common name, which the second one tells.
    Event<> CommonPresentBegins;
    Event<const std::string&> CommonPresentGiven;

    // All is there when this returns. What nobody takes is reported, and the rest arrives. Whoever
    // shows the grant makes its display before: see IVisualRewardFactory.
    virtual void Distribute(const GameItemsDistributionPackage& distributionPackage) = 0;
};

// For consumers that hand on what came out of an item: nobody takes this part of it.
void ReportItemNotConsumed(IGameItemsDistributor& distributor, IAnalytics& analytics,
                           const GameItemAmount& item, const std::string& reason);
