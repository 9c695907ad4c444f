#include "TickInterpolator.h"

#include "foundation/time/clock.h"

#include <algorithm>

float TickInterpolator::operator()(float& number) {
    auto known = std::ranges::find(followed_, &number, &Followed::number);
    if (known == followed_.end())
        known = followed_.insert(known, {.number = &number, .before = number, .now = number});
    return LerpNoClamp(known->before, known->now, frameClock.betweenSteps);
}

void TickInterpolator::Tick() {
    for (Followed& one : followed_) {
        one.before = one.now;
        one.now = *one.number;
    }
}
