// Remembers what a finger has rubbed off a picture. Positions are fractions of the picture, from
// its lower left corner.
#pragma once
#include "engine/images/bitmap.h"
#include "foundation/values/rect.h"

class PaintMask {
public:
    // Transparent parts of the overlay are done from the start.
    explicit PaintMask(const Bitmap& overlay);

    // False if there was nothing left to rub off.
    bool TryPaint(Vector2 touch);
    // Rubs off everything between two positions, without gaps. False if there was nothing left.
    bool TryPaint(Vector2 from, Vector2 to);

    // Removes whatever the player can't reach.
    void ExcludeOutside(const Rect& reachable);

    // Call this if something covers the picture up to this height. The player then needn't rub off
    // what is below it.
    void IgnoreBelow(float height);

    bool IsDone() const { return maskPixelsLeft_ < 1; }
    bool IsNearlyDone() const { return neededPixelsLeft_ < completeThreshold_; }
    float Left() const;  // fraction of what there was at first

    // Finds the largest piece that is left. PaintAreaTL and PaintAreaBR return its corners.
    void FindPaintArea();
    Vector2 PaintAreaTL() const { return paintAreaTL_; }
    Vector2 PaintAreaBR() const { return paintAreaBR_; }
    const Bitmap& Pixels() const { return mask_; }  // only their alpha matters

    static constexpr float brushRadiusScreenHeightPercent = 0.1f;  // fraction of the height
    static constexpr float autoCompleteRemainingPercent = 0.1f;    // if less is left, it vanishes
    static constexpr float brushPower = 3;                         // how steep the brush's edge is
    static constexpr int downscale = 3;                            // picture pixels per mask pixel

private:
    Bitmap mask_;
    Vector2 paintAreaTL_, paintAreaBR_;
    int maskPixels_ = 0, maskPixelsLeft_ = 0, completeThreshold_ = 0;
    int neededPixelsLeft_ = 0, neededRows_;  // rows further down may stay
};
