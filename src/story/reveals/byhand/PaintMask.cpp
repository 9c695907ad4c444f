#include "PaintMask.h"

#include "TextureAnalysis.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::uint32_t opaque = 255u << 24;
constexpr float minAlpha = 0.001f;

bool AnyOpaque(const Bitmap& overlay, int left, int top, int right, int bottom) {
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x)
            if (overlay.At(x, y) >> 24) return true;
    return false;
}
}  // namespace

// A pixel of the mask is opaque if any of its pixels in the overlay is visible, otherwise edges
// would vanish before anybody paints.
PaintMask::PaintMask(const Bitmap& overlay)
    : mask_(std::max(overlay.width / downscale, 1), std::max(overlay.height / downscale, 1)),
      neededRows_(mask_.height) {
    for (int y = 0; y < mask_.height; ++y)
        for (int x = 0; x < mask_.width; ++x)
            if (AnyOpaque(overlay, x * overlay.width / mask_.width,
                          y * overlay.height / mask_.height, (x + 1) * overlay.width / mask_.width,
                          (y + 1) * overlay.height / mask_.height))
                mask_.At(x, y) = opaque;
    FindPaintArea();
    maskPixels_ = maskPixelsLeft_;
    completeThreshold_ =
        std::max(10, int(std::lrint(autoCompleteRemainingPercent * float(maskPixelsLeft_))));
}

// Pixels that are half rubbed off can hardly be seen, and mustn't connect separate pieces.
void PaintMask::FindPaintArea() {
    Bitmap seen = mask_;
    maskPixelsLeft_ = neededPixelsLeft_ = 0;
    for (int y = 0; y < mask_.height; ++y)
        for (int x = 0; x < mask_.width; ++x) {
            const bool isLeft = mask_.At(x, y), isNeeded = y < neededRows_;
            maskPixelsLeft_ += isLeft;
            neededPixelsLeft_ += isLeft && isNeeded;
            if (!isNeeded || mask_.At(x, y) >> 24 < 128) seen.At(x, y) = 0;
        }
    TextureAnalysis::Extents area = TextureAnalysis::FindNormalizedExtents(mask_);
    float largest = 0;
    for (const auto& piece : TextureAnalysis::FindSprites(seen, 1)) {
        const TextureAnalysis::Extents one = piece.CalculateNormalisedSize();
        const float size = (one.xmax - one.xmin) * (one.ymax - one.ymin);
        if (size <= largest) continue;
        largest = size;
        area = one;
    }
    paintAreaTL_ = {area.xmin, area.ymax};
    paintAreaBR_ = {area.xmax, area.ymin};
}

float PaintMask::Left() const {
    return maskPixels_ ? float(maskPixelsLeft_) / float(maskPixels_) : 0;
}

bool PaintMask::TryPaint(Vector2 touch) {
    const float radius = brushRadiusScreenHeightPercent * float(mask_.height);
    const int reach = int(radius + 0.5f);
    const Vector2 middle = touch * Vector2{float(mask_.width), float(mask_.height)};
    const int x0 = int(middle.x), y0 = int(middle.y);
    bool hasPainted = false;
    for (int y = std::max(y0 - reach, 0); y <= std::min(y0 + reach, mask_.height - 1); ++y)
        for (int x = std::max(x0 - reach, 0); x <= std::min(x0 + reach, mask_.width - 1); ++x) {
            std::uint32_t& pixel = mask_.At(x, mask_.height - 1 - y);
            if (!pixel) continue;
            const float distance = Length(middle - Vector2{float(x), float(y)});
            if (distance >= radius) continue;
            const float alpha =
                std::min(float(pixel >> 24) / 255, 1 - brushPower * (1 - distance / radius));
            pixel = alpha <= minAlpha ? 0 : std::uint32_t(std::lrint(alpha * 255)) << 24;
            maskPixelsLeft_ -= !pixel;
            neededPixelsLeft_ -= !pixel && mask_.height - 1 - y < neededRows_;
            hasPainted = true;
        }
    return hasPainted;
}

bool PaintMask::TryPaint(Vector2 from, Vector2 to) {
    const float step = brushRadiusScreenHeightPercent / 2;
    const int steps = std::max(int(std::ceil(Length(to - from) / step)), 1);
    bool hasPainted = false;
    for (int i = 1; i <= steps; ++i)
        hasPainted |= TryPaint(LerpNoClamp(from, to, float(i) / float(steps)));
    return hasPainted;
}

void PaintMask::IgnoreBelow(float height) {
    neededRows_ = int((1 - height) * float(mask_.height));
    FindPaintArea();
}

void PaintMask::ExcludeOutside(const Rect& reachable) {
    for (int y = 0; y < mask_.height; ++y)
        for (int x = 0; x < mask_.width; ++x) {
            const Vector2 middle{(float(x) + 0.5f) / float(mask_.width),
                                 (float(y) + 0.5f) / float(mask_.height)};
            if (!reachable.Contains(middle)) mask_.At(x, mask_.height - 1 - y) = 0;
        }
    FindPaintArea();
}
