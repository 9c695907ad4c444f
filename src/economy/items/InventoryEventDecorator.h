// Tells with every event of the game how many lives the player has.
#pragma once
#include "analytics/events/EventDecorators.h"

struct IAnalytics;
struct IInventoryManager;

class InventoryEventDecorator : public EventDecorator<BasicEvent> {
public:
    InventoryEventDecorator(IAnalytics& analytics, IInventoryManager& inventory);
    void Decorate(BasicEvent& event) const override;

private:
    IInventoryManager& inventory_;
    Connection registered_;
};
