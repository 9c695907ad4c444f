#include "TickInterpolator.h"

#include "foundation/time/clock.h"

#include <algorithm>

float TickInterpolator::operator()(float& number) {
    auto known = std::ranges::find(numbers_, &number, &Followed::number);
    if (known == numbers_.end())
        known = numbers_.insert(known, {.number = &number, .before = number, .now = number});
    return LerpNoClamp(known->before, known->now, frameClock.stepFraction);
}

void TickInterpolator::Tick() {
    for (Followed& one : numbers_) {
        one.before = one.now;
        one.now = *one.number;
    }
}
