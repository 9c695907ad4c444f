// Adds the player's number of lives to every BasicEvent.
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
