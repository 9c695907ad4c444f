#include "InventoryItemsDefinitions.h"

#include "engine/node/templates.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"

#include <algorithm>

void InventoryItemMetaData::Members(MemberList& m) {
    m("id", id);
    m("title", title, Mark::SourceText);
    m("description", description, Mark::SourceText);
    m("iconSpriteName", iconSpriteName);
}

std::string InventoryItemMetaData::GetFormattedString(int value) const {
    return Format(L::Get("x{0}"), value);
}

void UnlimitedItemMetaData::Members(MemberList& m) {
    InventoryItemMetaData::Members(m);
    m("correspondingItem", correspondingItem);
}

std::string UnlimitedItemMetaData::GetFormattedString(int seconds) const {
    return L::FormatSecondsAsColumnSeparated(seconds, "",
                                             TimeFormatOptions::DetailedHoursFormatting);
}

const InventoryItemsDefinitions& InventoryItemsDefinitions::Shipped() {
    return Templates::Current().GetData<InventoryItemsDefinitions>(path);
}

void InventoryItemsDefinitions::Members(MemberList& m) {
    m("items", items);
    m("unlimitedItems", unlimitedItems);
}

const InventoryItemMetaData* InventoryItemsDefinitions::GetItemMetaData(
    std::string_view item) const {
    const auto find = [&](const auto& described) -> const InventoryItemMetaData* {
        const auto found = std::ranges::find(described, item, &InventoryItemMetaData::id);
        return found == described.end() ? nullptr : &*found;
    };
    const InventoryItemMetaData* const plain = find(items);
    return plain ? plain : find(unlimitedItems);
}

std::vector<const InventoryItemMetaData*> InventoryItemsDefinitions::GetAllItemsMetaData() const {
    std::vector<const InventoryItemMetaData*> all;
    for (const InventoryItemMetaData& one : items) all.push_back(&one);
    for (const UnlimitedItemMetaData& one : unlimitedItems) all.push_back(&one);
    return all;
}
