#include "SpinnerPivotControllerRegistry.h"

#include "ISpinnerPivot.h"
#include "engine/node/node.h"

#include <algorithm>
#include <stdexcept>

void SpinnerPivotControllerRegistry::Add(ISpinnerPivot& pivot) {
    if (std::ranges::any_of(controllers_, [&](const auto& one) { return &one->Pivot() == &pivot; }))
        throw std::logic_error("A pivot can be registered only once");
    controllers_.push_back(std::make_unique<SpinnerPivotController>(pivot, events_));
    Changed.Raise();
}

void SpinnerPivotControllerRegistry::Remove(const ISpinnerPivot& pivot) {
    if (std::erase_if(controllers_, [&](const auto& one) { return &one->Pivot() == &pivot; }))
        Changed.Raise();
}

bool SpinnerPivotControllerRegistry::IsWithinPivot(const Node& node) const {
    return std::ranges::any_of(controllers_, [&](const auto& one) {
        const Node* const turned = one->Pivot().Transform();
        return turned && node.IsBelow(*turned);
    });
}

bool SpinnerPivotControllerRegistry::IsOutermost(const SpinnerPivotController& controller) const {
    const Node* const own = controller.Pivot().Transform();
    return own && std::ranges::none_of(controllers_, [&](const auto& other) {
               const Node* const turned = other->Pivot().Transform();
               return &*other != &controller && turned && own->IsBelow(*turned);
           });
}

std::vector<SpinnerPivotController*> SpinnerPivotControllerRegistry::Controllers() const {
    std::vector<SpinnerPivotController*> outermost;
    for (const auto& one : controllers_)
        if (IsOutermost(*one)) outermost.push_back(one.get());
    return outermost;
}
