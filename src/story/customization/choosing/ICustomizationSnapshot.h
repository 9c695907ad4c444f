// A snapshot of the variations chosen for some customizables.
#pragma once
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct ICustomizationSnapshot {
    virtual ~ICustomizationSnapshot() = default;
    virtual void Restore() = 0;                                               // all of them
    virtual void RestoreCustomizable(const ICustomizable& customizable) = 0;  // only this one
    virtual void Apply() = 0;  // from now on, the player can change all of them

    // std::nullopt if none was stored, an empty id if the customizable isn't in the snapshot.
    virtual OptionalId GetInitialVariationId(const ICustomizable& customizable) const = 0;
    // An empty id if nothing is stored.
    virtual OptionalId GetCurrentVariationId(const ICustomizable& customizable) const = 0;
};

struct ICustomizationSnapshotFactory {
    virtual ~ICustomizationSnapshotFactory() = default;
    virtual std::shared_ptr<ICustomizationSnapshot> CreateSnapshot(
        std::vector<SharedCustomizable> customizables) = 0;
};
