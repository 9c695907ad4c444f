// What the player's world looks like: the variation that each customizable has now. Both are known
// by their ids alone: "WrennaHair" may have "wrenna-curls".
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/optional_id.h"

#include <source_location>

struct ICustomizationModel {
    virtual ~ICustomizationModel() = default;

    // The customizable, the variation before and the one now. Also when both are the same; the
    // first one ever stands as the one before, too.
    Event<const std::string&, const OptionalId&, const OptionalId&> VariationChanged;
    Event<const std::string&, bool> UserEditableChanged;

    virtual void SetVariation(std::string customizableId, OptionalId variationId) = 0;
    // Nothing if none was ever stored; one without an id is a choice, too.
    virtual std::optional<OptionalId> TryGetVariation(const std::string& customizableId) const = 0;

    // Whether the player may change it freely.
    virtual bool IsCustomizableUserEditable(const std::string& id) const = 0;
    virtual void UnlockCustomizableForUserEditing(std::string id) = 0;

    // These raise no events.
    virtual void Clear() = 0;
    virtual void RemoveCustomizable(const std::string& customizableId) = 0;

    // How many customizables have it.
    virtual int CountVariationIdUsed(const OptionalId& variationId) const = 0;
    virtual int CountVariationIdUsed(const OptionalId& variationId,
                                     const std::string& excludeCustomizableId) const = 0;

    // From here on changes are provisional: all of the above works on a copy, until it is kept or
    // dropped. Dropping raises no events: whoever shows the choices goes back to them before.
    virtual void StartNonPersistedState(
        std::source_location caller = std::source_location::current()) = 0;
    virtual void StopNonPersistedState(bool persist) = 0;
};
