// Curves with names, such as those by which heads turn.
#pragma once
#include <string_view>

class Curve;

struct ICharacterAnimationCurves {
    virtual ~ICharacterAnimationCurves() = default;
    virtual const Curve* TryGetAnimationCurve(std::string_view name) = 0;
};
