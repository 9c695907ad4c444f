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

    void Add(ISpinnerPivot& pivot);           // throws if it was added before
    void Remove(const ISpinnerPivot& pivot);  // and resets it; unknown ones are ignored
    bool IsEmpty() const { return all_.empty(); }

    // Those that react to the player. Pivots on or below the node of another one don't.
    std::vector<SpinnerPivotController*> Controllers() const;
    bool IsWithinPivot(const Node& node) const;  // or is one itself

private:
    bool IsOutermost(const SpinnerPivotController& controller) const;

    ISpinnerPivotEvents& events_;
    std::vector<std::unique_ptr<SpinnerPivotController>> all_;
};
