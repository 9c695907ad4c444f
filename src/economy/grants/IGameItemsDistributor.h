// Grants items to the player, whichever modules own them.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct GameItemAmount;
struct GameItemsDistributionPackage;
struct IAnalytics;

struct IGameItemsDistributor {
    virtual ~IGameItemsDistributor() = default;
    // Raised for each item that no consumer takes, with the reason. Analytics is also notified.
    Event<const GameItemAmount&, const std::string&> ItemNotConsumed;
    // Raised before and after each grant that has a common name. The second one passes the name.
    Event<> CommonPresentBegins;
    Event<const std::string&> CommonPresentGiven;

    // The player has the items when this returns. Items that no consumer takes are reported, and
    // the rest still arrives. To show the grant, create its display first: see
    // IVisualRewardFactory.
    virtual void Distribute(const GameItemsDistributionPackage& distributionPackage) = 0;
};

// For consumers that grant the contents of an item: reports a part of them that can't be taken.
void ReportItemNotConsumed(IGameItemsDistributor& distributor, IAnalytics& analytics,
                           const GameItemAmount& item, const std::string& reason);
