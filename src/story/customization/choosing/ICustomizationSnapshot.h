// What some customizables looked like at one moment.
#pragma once
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct ICustomizationSnapshot {
    virtual ~ICustomizationSnapshot() = default;
    virtual void Restore() = 0;                                               // all of them
    virtual void RestoreCustomizable(const ICustomizable& customizable) = 0;  // only this one
    virtual void Apply() = 0;  // what has been chosen stays: from now on the player may change it

    // No id where none was stored, an empty one for what isn't in here.
    virtual OptionalId GetInitialVariationId(const ICustomizable& customizable) const = 0;
    // An empty one where none is stored.
    virtual OptionalId GetCurrentVariationId(const ICustomizable& customizable) const = 0;
};

struct ICustomizationSnapshotFactory {
    virtual ~ICustomizationSnapshotFactory() = default;
    virtual std::shared_ptr<ICustomizationSnapshot> CreateSnapshot(
        std::vector<SharedCustomizable> customizables) = 0;
};
