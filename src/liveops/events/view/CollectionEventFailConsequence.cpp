#include "CollectionEventFailConsequence.h"

#include "economy/items/InventoryKey.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/events/ICollectionEventsListener.h"

void CollectionEventFailConsequence::Members(MemberList& m) {
    m("icon", icon_);
    m("amount", amount_);
}

void CollectionEventFailConsequence::Show(const std::string& item, int amount) const {
    icon_->SetItem(ItemOfKey(item));
    amount_->Set(std::to_string(amount));
}

// Returns 0 if nothing was collected, no event is running, or all its steps are filled.
int CollectionEventConsequence::CollectedAmount() const {
    const auto step = collectionEvents_.GetCurrentStepState();
    if (!step) return 0;
    const auto& collected = listener_.Collected().collected;
    const auto found = collected.find(step->collectItemType);
    return found == collected.end() ? 0 : found->second;
}

// Dreams don't count for the event.
bool CollectionEventConsequence::IsValid(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context) && CollectedAmount() > 0;
}

Routine CollectionEventConsequence::Show(IConsequenceView& view) {
    const int amount = CollectedAmount();
    if (amount < 1 || !assets_.AreAssetsAvailable()) return {};
    auto element = assets_.GetAssetModel().CreateCollectionEventConsequence();
    element->Find<CollectionEventFailConsequence>()->Show(
        collectionEvents_.GetCurrentCollectItemType(), amount);
    view.AddConsequence(std::move(element));
    return {};
}
