#include "InventoryEventDecorator.h"

#include "IInventoryManager.h"
#include "InventoryItem.h"
#include "analytics/events/IAnalytics.h"

InventoryEventDecorator::InventoryEventDecorator(IAnalytics& analytics,
                                                 IInventoryManager& inventory)
    : inventory_(inventory), registered_(analytics.RegisterDecorator(*this)) {}

void InventoryEventDecorator::Decorate(BasicEvent& event) const {
    event.SetInventoryManagerParameters(inventory_.GetAmount(InventoryItem::Life));
}
