#include "GiveStoryCurrencyAction.h"

#include "IInventoryService.h"
#include "InventoryItem.h"
#include "foundation/log/log.h"

void GiveStoryCurrencyActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("c", NumCoins, "How many stars");
}

Routine GiveStoryCurrencyActionLogic::Run(const GiveStoryCurrencyActionData& data, ActionRun&) {
    constexpr LogCategory stars{"cutscenes"};
    if (data.NumCoins < 0)
        Log::Warning(stars, "A scene can't give {0} stars: the number must be at least 0",
                     data.NumCoins);
    else
        inventoryService_.Add(InventoryItem::StoryCurrency, data.NumCoins, "Cutscene");
    co_return;
}
