// How fine the game is drawn: slow machines get along with less. The values are there in both back
// ends.
#pragma once
#include "graphics_facts.h"

#include <algorithm>

struct DrawQuality {
    static constexpr int levels = 3;

    int level = 0;          // 0 is the finest
    float renderScale = 1;  // of the window's sides; below 1 the picture is stretched
    // Pictures are made for views of 1080 by 1920. At half that size nobody sees more than half of
    // their pixels, and the others take no memory.
    bool smallWindow = false;

    void SetLevel(int wanted) { level = std::clamp(wanted, 0, levels - 1); }
    // Only the finest level has smooth edges of solid meshes.
    bool HasSmoothEdges() const { return level == 0; }
    // Of solid meshes, at most. Where the processor draws, samples cost more than all the rest, so
    // edges are smoothed in the finished picture.
    int Samples() const { return level > 0 || graphicsFacts.drawsOnProcessor ? 1 : 8; }
    bool SmoothsFinishedPictures() const { return HasSmoothEdges() && Samples() == 1; }
};

inline DrawQuality drawQuality;
