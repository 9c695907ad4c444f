#include "IconCollections.h"

#include "economy/items/IInventoryService.h"
#include "engine/draw/picture.h"
#include "foundation/records/members.h"

const Picture* InventoryIconCollection::FindIcon(std::string_view id) const {
    const InventoryItemMetaData* const item = inventory.GetItemMetaData(std::string(id));
    return item && !item->iconSpriteName.empty() ? &GetPicture(item->iconSpriteName) : nullptr;
}

void IconCollection::Members(MemberList& m) {
    m("inventoryIcons", inventoryIcons);
    m("stringIdIcons", stringIdIcons);
}

const Picture* IconCollection::FindIcon(std::string_view id) const {
    for (const auto* const icons : {&inventoryIcons, &stringIdIcons})
        if (const auto found = icons->find(id); found != icons->end()) return found->second;
    return nullptr;
}
