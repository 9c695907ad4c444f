// Marks a piece: as the target of a magic one, or as part of a hint.
#pragma once

class Curve;

struct IVisualOutline {
    virtual ~IVisualOutline() = default;
    virtual void BeginToShowFullEffect(float delay, float duration) = 0;
    virtual void ShowOverlayOnly(const Curve& overlayAlphaCurve) = 0;  // for as long as the curve
    virtual void RemoveOutline() = 0;
};
