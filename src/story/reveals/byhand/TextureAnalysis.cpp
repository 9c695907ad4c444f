#include "TextureAnalysis.h"

#include "engine/images/bitmap.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

namespace TextureAnalysis {
namespace {
using Sprites = std::vector<std::optional<SpriteData>>;

constexpr int maxGap = 2;  // pixels of a piece are at most this far apart

// y counts from below, but the picture's top row comes first.
bool IsOpaque(const Bitmap& texture, int x, int y) {
    return texture.At(x, texture.height - 1 - y) >> 24 != 0;
}

// Everything, as if it were one piece. Goes row by row, as the pixels are in memory.
SpriteData AsOneSprite(const Bitmap& texture) {
    SpriteData all(texture);
    for (int y = 0; y < texture.height; ++y) {
        int x = 0, end = texture.width - 1;
        while (x < texture.width && !IsOpaque(texture, x, y)) ++x;
        if (x == texture.width) continue;
        while (!IsOpaque(texture, end, y)) --end;
        all.Include(x, y);
        all.Include(end, y);
    }
    return all;
}

// Searches the pixels around this one. Returns the last group in the first column that has any, or
// -1.
int FindNeighbourGroup(int x, int y, const Bitmap& texture, const std::vector<int>& groups) {
    for (int column = x - maxGap; column <= x + maxGap; ++column) {
        int found = -1;
        for (int row = y - maxGap; row <= y + maxGap; ++row) {
            const int group = TryGetGroup(column, row, texture.width, texture.height, groups);
            if (group >= 0) found = group;
        }
        if (found >= 0) return found;
    }
    return -1;
}

Sprites CollectGroups(const Bitmap& texture) {
    Sprites sprites;
    const SpriteData all = AsOneSprite(texture);
    std::vector<int> groups(texture.pixels.size(), -1);
    for (int x = all.xmin; x <= all.xmax; ++x)
        for (int y = all.ymin; y <= all.ymax; ++y) {
            if (!IsOpaque(texture, x, y)) continue;
            int group = FindNeighbourGroup(x, y, texture, groups);
            if (group < 0) {
                group = int(sprites.size());
                sprites.emplace_back(texture);
            }
            groups[std::size_t(x) * std::size_t(texture.height) + std::size_t(y)] = group;
            sprites[std::size_t(group)]->Include(x, y);
        }
    return sprites;
}

// Pieces that only touch don't overlap.
bool Overlap(const SpriteData& a, const SpriteData& b) {
    return a.xmin < b.xmax && b.xmin < a.xmax && a.ymin < b.ymax && b.ymin < a.ymax;
}

void MergeOverlapping(Sprites& sprites) {
    for (auto a = sprites.rbegin(); a != sprites.rend(); ++a)
        for (auto b = sprites.rbegin(); *a && b != sprites.rend(); ++b) {
            if (a == b || !*b || !Overlap(**a, **b)) continue;
            (*a)->Include((*b)->xmin, (*b)->ymin);
            (*a)->Include((*b)->xmax, (*b)->ymax);
            b->reset();
        }
}
}  // namespace

void SpriteData::Include(int x, int y) {
    xmin = std::min(xmin, x);
    xmax = std::max(xmax, x);
    ymin = std::min(ymin, y);
    ymax = std::max(ymax, y);
}

Extents SpriteData::CalculateNormalisedSize() const {
    const auto width = float(texture->width), height = float(texture->height);
    return {float(xmin) / width, float(xmax) / width, float(ymin) / height, float(ymax) / height};
}

int TryGetGroup(int x, int y, int width, int height, const std::vector<int>& groups) {
    if (x < 0 || x >= width || y < 0 || y >= height) return -1;
    return groups[std::size_t(x) * std::size_t(height) + std::size_t(y)];
}

Extents FindNormalizedExtents(const Bitmap& texture) {
    return AsOneSprite(texture).CalculateNormalisedSize();
}

std::vector<SpriteData> FindSprites(const Bitmap& texture, int minSize) {
    Sprites found = CollectGroups(texture);
    MergeOverlapping(found);
    std::vector<SpriteData> sprites;
    for (const auto& one : found)
        if (one && one->xmax - one->xmin >= minSize && one->ymax - one->ymin >= minSize)
            sprites.push_back(*one);
    return sprites;
}
}  // namespace TextureAnalysis
