// How fine the game is drawn: slow machines get along with less. The values are there in both back
// ends.
#pragma once
#include <algorithm>
#include <iterator>

struct DrawQuality {
    static constexpr int smoothEdges[] = {8, 2, 1};  // samples of meshes, at most
    static constexpr int levels = std::size(smoothEdges);

    int level = 0;          // 0 is the finest
    float renderScale = 1;  // of the window's sides; below 1 the picture is stretched

    void SetLevel(int wanted) { level = std::clamp(wanted, 0, levels - 1); }
};

inline DrawQuality drawQuality;
