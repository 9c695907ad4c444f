// Keeps what the player has chosen in the player's document.
#pragma once
#include "ICustomizationModel.h"
#include "foundation/records/members.h"

#include <map>
#include <memory>

struct IUserSettings;

struct CustomizationPersistableState {
    std::map<std::string, OptionalId> customizableVariations;
    std::map<std::string, bool> editableCustomizables;
    // What merges have replaced, until the place shows what is there now. Isn't stored.
    std::map<std::string, OptionalId> merged = {};

    void Members(MemberList& m);
    // What was chosen elsewhere wins. What may be edited stays so.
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
    struct Provisional {
        State now, before;  // as it was taken
        std::source_location startedBy;
    };

    std::shared_ptr<State> Stored() const;
    std::shared_ptr<State> Current() const;  // asked for each time: a backup brings another one
    void Save() const;

    IUserSettings& userSettings_;
    std::shared_ptr<Provisional> provisional_;
};
