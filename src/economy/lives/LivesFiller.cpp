#include "LivesFiller.h"

#include "MaxLives.h"
#include "economy/items/InventoryItem.h"

void LivesFiller::FillAllLives(AnalyticsTag analyticsTag) {
    const int most = maxLives_.MaxLivesCount();
    if (inventory_.GetAmount(InventoryItem::Life) < most)
        inventory_.Set(InventoryItem::Life, most, analyticsTag);
}
