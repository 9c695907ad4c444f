// Holds the looks of the player's world: the current variation of each customizable. Both are just
// ids here, such as "WrennaHair" and "wrenna-curls".
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

#include <source_location>

struct ICustomizationModel {
    virtual ~ICustomizationModel() = default;

    // The customizable, its old variation and the new one. Raised even if both are the same. If
    // nothing was stored before, the new one is passed as both.
    Event<const std::string&, const OptionalId&, const OptionalId&> VariationChanged;
    Event<const std::string&, bool> UserEditableChanged;

    virtual void SetVariation(std::string customizableId, OptionalId variationId) = 0;
    // std::nullopt if nothing is stored. A stored choice may itself have no id.
    virtual std::optional<OptionalId> TryGetVariation(const std::string& customizableId) const = 0;

    // Whether the player may change it freely.
    virtual bool IsCustomizableUserEditable(const std::string& id) const = 0;
    virtual void UnlockCustomizableForUserEditing(std::string id) = 0;

    // These raise no events.
    virtual void Clear() = 0;
    virtual void RemoveCustomizable(const std::string& customizableId) = 0;

    // How many customizables have this variation.
    virtual int CountVariationIdUsed(const OptionalId& variationId) const = 0;
    virtual int CountVariationIdUsed(const OptionalId& variationId,
                                     const std::string& excludeCustomizableId) const = 0;

    // Makes all changes provisional: everything above works on a copy, until StopNonPersistedState
    // keeps or drops it. Dropping it raises no events, so restore the old looks first.
    virtual void StartNonPersistedState(
        std::source_location caller = std::source_location::current()) = 0;
    virtual void StopNonPersistedState(bool persist) = 0;
};
