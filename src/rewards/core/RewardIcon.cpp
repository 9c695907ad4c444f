#include "RewardIcon.h"

#include "economy/items/UnlimitedItemsProvider.h"

void RewardIcon::Members(MemberList& m) {
    m("item", itemWidget);
    m("amount", amountLabel);
    m("unlimited", unlimitedBadge);
    m("hidesTime", hidesTime);
}

void RewardIcon::Show(const GameItemId& item, std::string text) const {
    const bool isFreeBooster =
        UnlimitedItemsProvider::IsUnlimitedType(item) && item.domain != "LivesManager";
    amountLabel->Set(std::move(text));
    amountLabel->Owner().SetActive(!hidesTime || !isFreeBooster);
    if (unlimitedBadge) unlimitedBadge->SetActive(isFreeBooster);
    itemWidget->SetItem(item);
}
