// Tries out levels without showing them.
#pragma once
#include "Structure.h"

namespace pins {
struct TriedOrder {
    enum End { Won, Lost, Stuck } end = Stuck;  // stuck: all pins are out, but coal is left
    std::vector<std::string> pulled;            // until the level was decided
};

// Pulls the pins in this order, and waits before each one until nothing moves.
TriedOrder TryOrder(const PullThePinsLevel& level, const std::vector<std::string>& pins);

// Tries all orders of the pins, one with each call of TryNext. Once an order has won or lost,
// others with the same beginning are skipped.
class PinOrders {
public:
    static constexpr std::size_t maxPins = 7;

    explicit PinOrders(const PullThePinsLevel& level);
    bool TryNext();  // false if that was the last one
    const TriedOrder& Last() const { return last_; }

private:
    const PullThePinsLevel& level_;
    std::vector<std::string> order_;
    TriedOrder last_;
};
}  // namespace pins
