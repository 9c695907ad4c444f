#include "NightmaresPregameView.h"

#include "economy/items/InventoryItem.h"
#include "level/end/ILevelCompletedRewards.h"

void NightmaresPregameView::Members(MemberList& m) {
    m("storyCurrencyRewardText", storyCurrencyRewardText_);
    m("gemsRewardText", gemsRewardText_);
}

// Only shows stars and coins; other rewards aren't mentioned.
void NightmaresPregameView::Initialize(const std::string&,
                                       const ILevelCompletedRewards& levelRewards) {
    const LevelPlayingContext dreams(PlayFlowIdentifiers::VideoMatchLevel);
    for (const auto& [item, amount] : levelRewards.FindRewards(dreams, true)) {
        if (item == InventoryItem::StoryCurrency)
            storyCurrencyRewardText_->Set(std::to_string(amount));
        if (item == InventoryItem::Coin) gemsRewardText_->Set(std::to_string(amount));
    }
    for (const Ref<Text>& amount : {storyCurrencyRewardText_, gemsRewardText_})
        amount->Owner().Parent()->SetActive(!amount->Get().empty());  // also hides the icon
}
