// Marks a piece: as the target of a magic one, or as part of a hint.
#pragma once

class Curve;

struct IVisualOutline {
    virtual ~IVisualOutline() = default;
    virtual void BeginToShowFullEffect(float delay, float duration) = 0;
    virtual void ShowOverlayOnly(const Curve& overlayAlphaCurve) = 0;  // for as long as the curve
    virtual void RemoveOutline() = 0;
};

// Draws the player's eye to a piece that a tutorial speaks of.
struct IVisualTutorialHighlight {
    virtual ~IVisualTutorialHighlight() = default;
    // For as long as the curve, which is its brightness in parts of the multiplier.
    virtual void StartHighlight(const Curve& curve, float highlightMultiplier) = 0;
    virtual void StopHighlight() = 0;
};
