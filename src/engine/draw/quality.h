// The quality at which the game is drawn. Slow machines can make do with less. The values exist in
// both back ends.
#pragma once
#include "graphics_facts.h"

#include <algorithm>

struct DrawQuality {
    static constexpr int levels = 3;

    int level = 0;          // 0 is the finest
    float renderScale = 1;  // relative to the window; below 1, a smaller picture is stretched
    // Pictures are made for views of 1080 by 1920. If the window is at most half as wide or half as
    // high, they are loaded at half their size to save memory.
    bool smallWindow = false;

    void SetLevel(int wanted) { level = std::clamp(wanted, 0, levels - 1); }
    // Only the finest level smooths the edges of solid meshes.
    bool HasSmoothEdges() const { return level == 0; }
    // The most samples for each pixel of a solid mesh. With software rendering, samples cost more
    // than everything else, so edges are smoothed in the finished picture instead.
    int Samples() const { return level > 0 || graphicsFacts.usesSoftwareRendering ? 1 : 8; }
    bool SmoothsFinishedPictures() const { return HasSmoothEdges() && Samples() == 1; }
};

inline DrawQuality drawQuality;
