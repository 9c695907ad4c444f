/*
 * Records in the user settings which items were used on which customizable, each item at most once
 * per customizable. The methods of AppliedItemsModel fetch the section anew in each call, and
 * those that change it save right away. AvailableCustomizationItemModel combines these records
 * with the amounts that the player has, to tell how many items are left.
 */
#include "AppliedItemsModel.h"

#include "ICustomizationItemsModel.h"
#include "foundation/collections/contains.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

using UsedItems = AppliedVariationsPersistableState;

bool AppliedVariationsState::Has(const std::string& itemId) const {
    return Contains(Variations, itemId);
}

bool AppliedVariationsState::Add(const std::string& itemId) {
    if (Has(itemId)) return false;
    Variations.push_back(itemId);
    return true;
}

void AppliedVariationsPersistableState::Members(MemberList& m) {
    m("appliedVariations", AppliedVariations);
    m("iw", IgnoreWarning);
}

// Keeps its own order and appends what is missing: [hat, scarf] merged with [scarf, bag] gives
// [hat, scarf, bag]. A union doesn't need the last common state, so that parameter is unused.
void AppliedVariationsPersistableState::MergeFromOther(const UsedItems& newest, const UsedItems*) {
    for (const auto& [customizable, used] : newest.AppliedVariations)
        for (AppliedVariationsState& own = AppliedVariations[customizable];
             const std::string& item : used.Variations)
            own.Add(item);
    IgnoreWarning |= newest.IgnoreWarning;
}

// Leaves IgnoreWarning as it is, and raises no event.
void AppliedItemsModel::Clear() {
    userSettings_.GetSettings<UsedItems>()->AppliedVariations.clear();
    userSettings_.SaveLocalSettings();
}

void AppliedItemsModel::ApplyItem(const std::string& customizableId, const std::string& itemId) {
    const auto section = userSettings_.GetSettings<UsedItems>();
    // Creates the entry if the customizable has none yet. A repeated use ends here, with nothing
    // saved and no event, which is why listeners can take ItemApplied as a first use.
    if (!section->AppliedVariations[customizableId].Add(itemId)) return;
    userSettings_.SaveLocalSettings();
    ItemApplied.Raise(customizableId, itemId);
}

bool AppliedItemsModel::IsItemApplied(const std::string& customizableId,
                                      const std::string& itemId) const {
    const auto section = userSettings_.GetSettings<UsedItems>();
    // Uses find, because operator[] would add an empty entry just for asking.
    const auto found = section->AppliedVariations.find(customizableId);
    return found != section->AppliedVariations.end() && found->second.Has(itemId);
}

// Counts customizables, not uses: a hat that was put on two people, on one of them twice, gives 2.
int AppliedItemsModel::NumCustomizablesHavingItemApplied(const std::string& itemId) const {
    const auto section = userSettings_.GetSettings<UsedItems>();
    return int(std::ranges::count_if(section->AppliedVariations,
                                     [&](const auto& entry) { return entry.second.Has(itemId); }));
}

bool AppliedItemsModel::IgnoreWarning() const {
    return userSettings_.GetSettings<UsedItems>()->IgnoreWarning;
}

void AppliedItemsModel::SetIgnoreWarning(bool ignore) {
    userSettings_.GetSettings<UsedItems>()->IgnoreWarning = ignore;
    userSettings_.SaveLocalSettings();
}

// Each customizable that has the item takes up one of it: with 3 hats, used on 2 people, 1 is
// available.
int AvailableCustomizationItemModel::GetNumAvailable(const std::string& id) const {
    return customizationItemsModel_.GetAmount(id) -
           appliedItemsModel_.NumCustomizablesHavingItemApplied(id);
}
