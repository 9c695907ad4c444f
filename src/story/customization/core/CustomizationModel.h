// Stores the player's choices in the save.
#pragma once
#include "ICustomizationModel.h"
#include "foundation/records/members.h"

#include <map>
#include <memory>

struct IUserSettings;

struct CustomizationPersistableState {
    std::map<std::string, OptionalId> customizableVariations;
    std::map<std::string, bool> editableCustomizables;
    // Choices that a merge has replaced, until the place shows the new ones. Not saved.
    std::map<std::string, OptionalId> merged = {};

    void Members(MemberList& m);
    // Choices that were changed on the other device win. Everything that is editable on either
    // device stays editable.
    void MergeFromOther(const CustomizationPersistableState& newest,
                        const CustomizationPersistableState* last);
    bool operator==(const CustomizationPersistableState&) const = default;
};

class CustomizationModel final : public ICustomizationModel {
public:
    explicit CustomizationModel(IUserSettings& userSettings) : userSettings_(userSettings) {}

    void SetVariation(std::string customizableId, OptionalId variationId) override;
    std::optional<OptionalId> TryGetVariation(const std::string& customizableId) const override;
    bool IsCustomizableUserEditable(const std::string& id) const override;
    void UnlockCustomizableForUserEditing(std::string id) override;
    void Clear() override;
    void RemoveCustomizable(const std::string& customizableId) override;
    int CountVariationIdUsed(const OptionalId& variationId) const override;
    int CountVariationIdUsed(const OptionalId& variationId,
                             const std::string& excludeCustomizableId) const override;
    void StartNonPersistedState(std::source_location caller) override;
    void StopNonPersistedState(bool persist) override;

private:
    using State = CustomizationPersistableState;
    struct ProvisionalState {
        State now, before;  // before: the state when the copy was made
        std::source_location startedBy;
    };

    std::shared_ptr<State> GetStoredState() const;
    std::shared_ptr<State> Current() const;  // don't keep it: restoring a backup replaces it
    void Save() const;

    IUserSettings& userSettings_;
    std::shared_ptr<ProvisionalState> provisional_;
};
