// Everything that can be turned right now.
#pragma once
#include "SpinnerPivotController.h"
#include "engine/node/node.h"

#include <memory>
#include <vector>

class SpinnerPivotControllerRegistry {
public:
    explicit SpinnerPivotControllerRegistry(ISpinnerPivotEvents& events) : events_(events) {}

    Event<> Changed;

    void Add(ISpinnerPivot& pivot);           // throws if it's already there
    void Remove(const ISpinnerPivot& pivot);  // also resets it; ignores unknown ones
    bool IsEmpty() const { return controllers_.empty(); }

    // Those that react to the player. Pivots on or below the node of another one don't.
    std::vector<SpinnerPivotController*> Controllers() const;
    bool IsWithinPivot(const Node& node) const;  // also true if it is a pivot itself

private:
    bool IsOutermost(const SpinnerPivotController& controller) const;

    ISpinnerPivotEvents& events_;
    std::vector<std::unique_ptr<SpinnerPivotController>> controllers_;
};
