// All that can be turned right now.
#pragma once
#include "SpinnerPivotController.h"
#include "engine/node/node.h"

#include <memory>
#include <vector>

class SpinnerPivotControllerRegistry {
public:
    explicit SpinnerPivotControllerRegistry(ISpinnerPivotEvents& events) : events_(events) {}

    Event<> Changed;

    void Add(ISpinnerPivot& pivot);           // one that is there already is an error
    void Remove(const ISpinnerPivot& pivot);  // and stands as before; unknown ones are fine
    bool IsEmpty() const { return all_.empty(); }

    // Whoever listens to the player: nothing around them, or on the same body, is a pivot, too.
    std::vector<SpinnerPivotController*> Controllers() const;
    bool IsWithinPivot(const Node& node) const;  // or is one

private:
    bool IsOutermost(const SpinnerPivotController& controller) const;

    ISpinnerPivotEvents& events_;
    std::vector<std::unique_ptr<SpinnerPivotController>> all_;
};
