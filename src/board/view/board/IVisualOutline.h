// Marks a piece: as a target of a magic piece, as part of a hint, or because the player's tap on it
// was refused.
#pragma once

class Curve;

struct IVisualOutline {
    virtual ~IVisualOutline() = default;
    virtual void BeginToShowFullEffect(float delay, float duration) = 0;
    virtual void ShowOverlayOnly(const Curve& overlayAlphaCurve) = 0;  // lasts as long as the curve
    virtual void RemoveOutline() = 0;
};

// Draws the player's attention to a piece that a tutorial is about.
struct IVisualTutorialHighlight {
    virtual ~IVisualTutorialHighlight() = default;
    // Lasts as long as the curve. Its value times highlightMultiplier is the brightness.
    virtual void StartHighlight(const Curve& curve, float highlightMultiplier) = 0;
    virtual void StopHighlight() = 0;
};
