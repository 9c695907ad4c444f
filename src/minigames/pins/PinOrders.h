// Tries a level by its rules alone.
#pragma once
#include "Structure.h"

namespace pins {
struct TriedOrder {
    enum End { Won, Lost, Stuck } end = Stuck;  // stuck: all are pulled, and coal lies about
    std::vector<std::string> pulled;            // until it was decided
};

// Each pin is pulled when all lies still.
TriedOrder TryOrder(const PullThePinsLevel& level, const std::vector<std::string>& pins);

// All orders, one with each call of TryNext. Of those that begin as one that was decided, only that
// one.
class PinOrders {
public:
    static constexpr std::size_t mostPins = 7;

    explicit PinOrders(const PullThePinsLevel& level);
    bool TryNext();  // false: that was the last one
    const TriedOrder& Last() const { return last_; }

private:
    const PullThePinsLevel& level_;
    std::vector<std::string> order_;
    TriedOrder last_;
};
}  // namespace pins
