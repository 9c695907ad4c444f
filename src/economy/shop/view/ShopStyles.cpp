/*
 * Loads the tables of pack templates and searches them by style, both for the shop and for the
 * lists of styles offered in the schema.
 */
#include "ShopStyles.h"

#include "engine/node/templates.h"

#include <algorithm>

void ViewItemData::Members(MemberList& m) {
    m("id", Id);
    m("item", item);
}

// The pointer leads into viewItems, so it is valid only while the collection stays unchanged.
const ViewItemData* ViewItemCollection::GetViewItemData(std::string_view id) const {
    const auto found = std::ranges::find(viewItems, id, &ViewItemData::Id);
    return found == viewItems.end() ? nullptr : &*found;
}

std::vector<std::string> ViewItemCollection::GetViewItemIds() const {
    std::vector<std::string> ids;
    for (const ViewItemData& style : viewItems) ids.push_back(style.Id);
    return ids;
}

const ViewItemCollection& ViewItemCollection::Load(const char* path) {
    // Returned for a missing table, so callers needn't check: every style is then unknown and the
    // list of ids is empty.
    static const ViewItemCollection none;
    const auto* const found = Templates::Current().FindData<ViewItemCollection>(path);
    return found ? *found : none;
}

std::vector<std::string> GemPackStyles::GetValues() const {
    return ViewItemCollection::Load(ViewItemCollection::gemPacks).GetViewItemIds();
}
std::vector<std::string> SpecialPackStyles::GetValues() const {
    return ViewItemCollection::Load(ViewItemCollection::specialPacks).GetViewItemIds();
}
