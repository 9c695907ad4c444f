#include "PinOrders.h"

#include <algorithm>

namespace pins {
TriedOrder TryOrder(const PullThePinsLevel& level, const std::vector<std::string>& pins) {
    Structure structure(level);
    structure.StepUntilStill();
    TriedOrder tried;
    for (const std::string& name : pins) {
        if (structure.GetState() != GameState::Playing) break;
        structure.FindPin(name)->PullPin();
        structure.StepUntilStill();
        tried.pulled.push_back(name);
    }
    if (structure.GetState() != GameState::Playing)
        tried.end = structure.GetState() == GameState::ObjectsCollected ? TriedOrder::Won
                                                                        : TriedOrder::Lost;
    return tried;
}

PinOrders::PinOrders(const PullThePinsLevel& level) : level_(level) {
    for (const auto& [name, line] : level.pins) order_.push_back(name);  // sorted
}

// Reverses the pins that are left. That's the last order with this beginning, so the others are
// skipped.
bool PinOrders::TryNext() {
    last_ = TryOrder(level_, order_);
    std::ranges::reverse(order_.begin() + std::ptrdiff_t(last_.pulled.size()), order_.end());
    return std::ranges::next_permutation(order_).found;
}
}  // namespace pins
