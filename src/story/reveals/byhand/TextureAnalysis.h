// Finds in a picture what isn't transparent: all of it together, or the pieces that lie apart.
#pragma once
#include <limits>
#include <vector>

struct Bitmap;

namespace TextureAnalysis {
// Parts of the picture's width and height, from its lower left corner.
struct Extents {
    float xmin, xmax, ymin, ymax;
    bool IsEmpty() const { return xmin > xmax; }
};

// One piece. Columns count from the left, rows from below; it reaches from the first to the last.
struct SpriteData {
    int xmin = std::numeric_limits<int>::max(), xmax = std::numeric_limits<int>::min();
    int ymin = xmin, ymax = xmax;
    const Bitmap* texture;  // in which it lies

    explicit SpriteData(const Bitmap& texture) : texture(&texture) {}
    void Include(int x, int y);
    Extents CalculateNormalisedSize() const;
};

// Of all that is seen. Of an empty picture, the least is larger than the most.
Extents FindNormalizedExtents(const Bitmap& texture);

// In the order in which they are met column by column. What is less than two pixels away belongs to
// a piece, and so does what lies in its box; smaller ones are left out.
std::vector<SpriteData> FindSprites(const Bitmap& texture, int minSize);

// Which group a pixel belongs to; -1 outside of the picture. They stand column by column.
int TryGetGroup(int x, int y, int width, int height, const std::vector<int>& groups);
}  // namespace TextureAnalysis
