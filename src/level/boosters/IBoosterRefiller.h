// Sells boosters to a player who has none left.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>
#include <memory>

struct IBoosterDefinition;

struct RefillData {
    bool succeeded = false;
    IBoosterDefinition* boosterDefinition = nullptr;
};

struct IBoosterRefiller {
    virtual ~IBoosterRefiller() = default;
    // Calls `onDone` once, at the end.
    virtual Routine TryAndRefill(IBoosterDefinition& boosterToRefill,
                                 std::function<void(const RefillData&)> onDone) = 0;
};

struct IBoosterRefillerFactory {
    virtual ~IBoosterRefillerFactory() = default;
    virtual std::unique_ptr<IBoosterRefiller> Create() = 0;
};
