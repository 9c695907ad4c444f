// What a finger has rubbed off a picture. Places are parts of the picture, from its lower left
// corner.
#pragma once
#include "engine/images/bitmap.h"
#include "foundation/values/rect.h"

class PaintMask {
public:
    // What is transparent there is done from the start.
    explicit PaintMask(const Bitmap& overlay);

    // False when nothing was left to rub off.
    bool TryPaint(Vector2 touch);
    // The same on the way between two places, without a gap.
    bool TryPaint(Vector2 from, Vector2 to);

    // Nobody has to rub off what he can't reach.
    void GiveUpOutside(const Rect& reachable);

    // Something lies over the picture up to this height: there the dust may stay until the rest
    // goes.
    void LetStayBelow(float height);

    bool IsDone() const { return maskPixelsLeft_ < 1; }
    bool IsNearlyDone() const { return neededPixelsLeft_ < completeThreshold_; }
    float Left() const;  // a part of what there was at first

    // The largest piece of what is left, as it was when it was last looked for.
    void FindPaintArea();
    Vector2 PaintAreaTL() const { return paintAreaTL_; }
    Vector2 PaintAreaBR() const { return paintAreaBR_; }
    const Bitmap& Pixels() const { return mask_; }  // only their alpha counts

    static constexpr float brushRadiusScreenHeightPercent = 0.1f;  // a part of the height
    static constexpr float autoCompleteRemainingPercent = 0.1f;    // the rest goes by itself
    static constexpr float brushPower = 3;                         // how steep the brush's edge is
    static constexpr int downscale = 3;                            // pixels of the picture for one

private:
    Bitmap mask_;
    Vector2 paintAreaTL_, paintAreaBR_;
    int maskPixels_ = 0, maskPixelsLeft_ = 0, completeThreshold_ = 0;
    int neededPixelsLeft_ = 0, neededRows_;  // those further down may stay
};
