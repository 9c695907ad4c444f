// Analytics event for a grant, sent for each of its items except those that ISupportedGameItems
// take.
#pragma once
#include "GameItemId.h"
#include "analytics/events/AnalyticsEvent.h"

struct GameItemsReceivedEvent : AnalyticsEvent {
    GameItemsReceivedEvent() = default;
    GameItemsReceivedEvent(std::string packageId, const GameItemAmount& item)
        : PackageId(std::move(packageId)),
          Domain(item.id.domain),
          Item(item.id.item),
          Amount(item.amount) {}
    RequiredParam<std::string> PackageId, Domain, Item;
    RequiredParam<int> Amount;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};
