// Numbers that the rules change with their ticks, as they are in a frame: between the last two
// ticks, so that 50 of them look smooth at any number of pictures.
#pragma once
#include "foundation/values/vector.h"

#include <vector>

class BetweenTicks {
public:
    // Follows the number from the first time on: it has to stay where it is.
    float operator()(float& number);
    Vector2 operator()(Vector2& place) { return {(*this)(place.x), (*this)(place.y)}; }

    void Tick();  // the rules have ticked
    void Forget() { followed_.clear(); }

private:
    struct Followed {
        const float* number;
        float before, now;
    };
    std::vector<Followed> followed_;
};
