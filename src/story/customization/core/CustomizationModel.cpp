#include "CustomizationModel.h"

#include "foundation/text/format.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>
#include <stdexcept>

namespace {
// Applies the changes between "before" and "now" to the stored entries.
template <class Entries>
void ApplyChanges(const Entries& before, const Entries& now, Entries& stored) {
    for (const auto& [id, value] : before)
        if (!now.contains(id)) stored.erase(id);
    for (const auto& [id, value] : now)
        if (const auto old = before.find(id); old == before.end() || old->second != value)
            stored[id] = value;
}
}  // namespace

void CustomizationPersistableState::Members(MemberList& m) {
    m("cv", customizableVariations);
    m("ec", editableCustomizables);
}

void CustomizationPersistableState::MergeFromOther(const CustomizationPersistableState& newest,
                                                   const CustomizationPersistableState* last) {
    const auto isKnown = [last](const auto& choice) {
        if (!last) return false;
        const auto before = last->customizableVariations.find(choice.first);
        return before != last->customizableVariations.end() && before->second == choice.second;
    };
    for (const auto& choice : newest.customizableVariations) {
        if (isKnown(choice)) continue;
        const auto [own, isNew] = customizableVariations.insert(choice);
        if (!isNew && own->second == choice.second) continue;
        merged.try_emplace(choice.first, std::exchange(own->second, choice.second));
    }
    for (const auto& [id, editable] : newest.editableCustomizables)
        editableCustomizables[id] |= editable;
}

// ---------------------------------------------------------------- the current state
std::shared_ptr<CustomizationPersistableState> CustomizationModel::GetStoredState() const {
    return userSettings_.GetSettings<State>();
}

std::shared_ptr<CustomizationPersistableState> CustomizationModel::Current() const {
    return provisional_ ? std::shared_ptr<State>(provisional_, &provisional_->now)
                        : GetStoredState();
}

// Writes the new look with this frame, because the player has seen it and may close the game.
void CustomizationModel::Save() const {
    if (provisional_) return;
    userSettings_.SaveLocalSettings();
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

void CustomizationModel::SetVariation(std::string customizableId, OptionalId variationId) {
    OptionalId old = variationId;
    {
        const auto state = Current();
        const auto [entry, isNew] =
            state->customizableVariations.try_emplace(customizableId, variationId);
        if (!isNew) old = std::exchange(entry->second, variationId);
        if (isNew || old != variationId) Save();
    }
    VariationChanged.Raise(customizableId, old, variationId);
}

std::optional<OptionalId> CustomizationModel::TryGetVariation(
    const std::string& customizableId) const {
    const auto state = Current();
    const auto entry = state->customizableVariations.find(customizableId);
    if (entry == state->customizableVariations.end()) return std::nullopt;
    return std::optional<OptionalId>(std::in_place, entry->second);
}

bool CustomizationModel::IsCustomizableUserEditable(const std::string& id) const {
    const auto state = Current();
    const auto entry = state->editableCustomizables.find(id);
    return entry != state->editableCustomizables.end() && entry->second;
}

void CustomizationModel::UnlockCustomizableForUserEditing(std::string id) {
    if (!std::exchange(Current()->editableCustomizables[id], true)) Save();
    UserEditableChanged.Raise(id, true);
}

void CustomizationModel::Clear() {
    if (std::exchange(*Current(), {}) != State()) Save();
}

void CustomizationModel::RemoveCustomizable(const std::string& customizableId) {
    const auto state = Current();
    const auto variations = state->customizableVariations.erase(customizableId);
    if (variations + state->editableCustomizables.erase(customizableId) > 0) Save();
}

int CustomizationModel::CountVariationIdUsed(const OptionalId& variationId) const {
    const auto state = Current();
    return int(std::ranges::count(state->customizableVariations, variationId,
                                  [](const auto& entry) { return entry.second; }));
}

int CustomizationModel::CountVariationIdUsed(const OptionalId& variationId,
                                             const std::string& excludeCustomizableId) const {
    const auto excluded = TryGetVariation(excludeCustomizableId);
    return CountVariationIdUsed(variationId) - (excluded && *excluded == variationId);
}

// ---------------------------------------------------------------- provisional changes
void CustomizationModel::StartNonPersistedState(std::source_location caller) {
    if (provisional_)
        throw std::logic_error(Format("Non persisted state already started \n {0}:{1}",
                                      provisional_->startedBy.function_name(),
                                      provisional_->startedBy.line()));
    const auto stored = GetStoredState();
    provisional_ = std::make_shared<ProvisionalState>(*stored, *stored, caller);
}

// Only writes what has changed, because a merge may have changed something else in the meantime.
void CustomizationModel::StopNonPersistedState(bool persist) {
    if (!provisional_)
        throw std::logic_error(
            "Non persisted state not started, call StartNonPersistedState first");
    const auto ended = std::exchange(provisional_, nullptr);
    if (!persist || ended->now == ended->before) return;
    const auto stored = GetStoredState();
    ApplyChanges(ended->before.customizableVariations, ended->now.customizableVariations,
                 stored->customizableVariations);
    ApplyChanges(ended->before.editableCustomizables, ended->now.editableCustomizables,
                 stored->editableCustomizables);
    Save();
}
