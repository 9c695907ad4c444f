// Named curves, such as those for turning heads.
#pragma once
#include <string_view>

class Curve;

struct ICharacterAnimationCurves {
    virtual ~ICharacterAnimationCurves() = default;
    virtual const Curve* TryGetAnimationCurve(std::string_view name) = 0;
};
