#include "ProfileInboxState.h"

#include "foundation/collections/contains.h"

namespace ProfileInbox {
void PersistableStateHandler::SaveIfChanged(bool hasChanged) {
    if (hasChanged) storage_.Save(state_);
}

bool PersistableStateHandler::MarkItemForRemoval(const std::string& itemId) {
    usedInThisRun_.insert(itemId);
    auto& items = state_.InboxItemDatas;
    const auto item = std::ranges::find(items, itemId, &InboxItemData::ItemId);
    const bool isNew = item != items.end() && !std::exchange(item->IsConsumedLocally, true);
    SaveIfChanged(isNew);
    return isNew;
}

void PersistableStateHandler::RemoveItem(const std::string& itemId) {
    SaveIfChanged(std::erase_if(state_.InboxItemDatas,
                                [&](const InboxItemData& one) { return one.ItemId == itemId; }));
}

void PersistableStateHandler::UpdateFromService(const InboxItemDatas& items,
                                                const std::string& profileId) {
    auto& stored = state_.InboxItemDatas;
    bool hasChanged = std::erase_if(stored, [&](const InboxItemData& one) {
        return one.IsFor(profileId) && !Contains(items, one.ItemId, &InboxItemData::ItemId);
    });
    for (const InboxItemData& item : items) {
        if (usedInThisRun_.contains(item.ItemId) ||
            Contains(stored, item.ItemId, &InboxItemData::ItemId))
            continue;
        stored.push_back(item);
        hasChanged = true;
    }
    SaveIfChanged(hasChanged);
}
}  // namespace ProfileInbox
