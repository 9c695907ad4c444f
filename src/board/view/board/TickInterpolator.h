// Numbers that the rules change in each tick, interpolated between the last two ticks for each
// frame. This makes 50 ticks a second look smooth at any frame rate.
#pragma once
#include "foundation/values/vector.h"

#include <vector>

class TickInterpolator {
public:
    // Follows the number from the first call on, so its address must not change.
    float operator()(float& number);
    Vector2 operator()(Vector2& place) { return {(*this)(place.x), (*this)(place.y)}; }

    void Tick();  // call this after each tick of the rules
    void Clear() { numbers_.clear(); }

private:
    struct Followed {
        const float* number;
        float before, now;
    };
    std::vector<Followed> numbers_;
};
