#include "CustomizationItemsModel.h"

#include "boot/configuration/IConfigGetter.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

using OwnedItems = CustomizationItemsPersistableState;

void CustomizationItemState::Members(MemberList& m) {
    m("v", Visible);
    m("a", Amount);
    m("s", Seen);
}

void CustomizationItemsPersistableState::MergeFromOther(const OwnedItems& newest,
                                                        const OwnedItems*) {
    for (const auto& [id, other] : newest.Items) {
        const auto [entry, isNew] = Items.try_emplace(id, other);
        CustomizationItemState& own = entry->second;
        if (isNew) continue;
        own.Amount = std::max(own.Amount, other.Amount);
        own.Visible |= other.Visible;
        own.Seen |= other.Seen;
    }
}

// ---------------------------------------------------------------- what all players begin with
void CustomizationItemDefaults::Members(MemberList& m) {
    m("id", Id);
    m("startAmount", StartingAmount);
}

void CustomizationItemsConfig::Members(MemberList& m) {
    m("Defaults", Defaults, "Default Amounts for each customization item");
}

int CustomizationItemDefaultsProvider::GetStartingAmount(const std::string& id) {
    if (!startingAmounts_) {
        startingAmounts_.emplace();
        const auto config = config_.Get();
        for (const CustomizationItemDefaults& one : config->Defaults)
            (*startingAmounts_)[one.Id] = one.StartingAmount;
    }
    const auto found = startingAmounts_->find(id);
    return found == startingAmounts_->end() ? 0 : found->second;
}

// ---------------------------------------------------------------- what the player owns
std::optional<CustomizationItemState> CustomizationItemsModel::Find(const OptionalId& id) const {
    if (!id) return std::nullopt;
    const auto section = userSettings_.GetSettings<OwnedItems>();
    const auto found = section->Items.find(*id);
    return found == section->Items.end() ? std::nullopt : std::optional(found->second);
}

template <class T> T CustomizationItemsModel::Exchange(const std::string& id,
                                                       T CustomizationItemState::* what, T value) {
    const auto section = userSettings_.GetSettings<OwnedItems>();
    const auto [entry, isNew] = section->Items.try_emplace(id);
    if (isNew) entry->second.Amount = defaultsProvider_.GetStartingAmount(id);
    userSettings_.SaveLocalSettings();
    return std::exchange(entry->second.*what, value);
}

void CustomizationItemsModel::SetVisible(const std::string& id, bool visible) {
    Exchange(id, &CustomizationItemState::Visible, visible);
}

bool CustomizationItemsModel::GetVisible(const std::string& id) const {
    return Find(id).value_or(CustomizationItemState()).Visible;
}

void CustomizationItemsModel::SetAmount(const std::string& id, int amount) {
    const int old = Exchange(id, &CustomizationItemState::Amount, amount);
    AmountChanged.Raise(id, old, amount);
}

int CustomizationItemsModel::GetAmount(const std::string& id) const {
    const auto state = Find(id);
    return state ? state->Amount : defaultsProvider_.GetStartingAmount(id);
}

void CustomizationItemsModel::SetSeen(const OptionalId& id, bool seen) {
    if (!id) return;
    Exchange(*id, &CustomizationItemState::Seen, seen);
    SeenChanged.Raise(*id);
}

bool CustomizationItemsModel::GetSeen(const OptionalId& id) const {
    const auto state = Find(id);
    return !state || state->Seen;
}

bool CustomizationItemsModel::IdExists(const OptionalId& id) const { return Find(id).has_value(); }

void CustomizationItemsModel::Clear() { userSettings_.GetSettings<OwnedItems>()->Items.clear(); }
