// Finds the visible parts of a picture: all of them together, or each separate piece.
#pragma once
#include <limits>
#include <vector>

struct Bitmap;

namespace TextureAnalysis {
// Fractions of the picture's width and height, from its lower left corner.
struct Extents {
    float xmin, xmax, ymin, ymax;
    bool IsEmpty() const { return xmin > xmax; }
};

// One piece. Columns count from the left, rows from below. The last column and row are included.
struct SpriteData {
    int xmin = std::numeric_limits<int>::max(), xmax = std::numeric_limits<int>::min();
    int ymin = xmin, ymax = xmax;
    const Bitmap* texture;  // the picture that contains it

    explicit SpriteData(const Bitmap& texture) : texture(&texture) {}
    void Include(int x, int y);
    Extents CalculateNormalisedSize() const;
};

// The extents of everything visible. IsEmpty() is true if there is nothing.
Extents FindNormalizedExtents(const Bitmap& texture);

// Finds pieces column by column, from the left. A gap of one pixel doesn't separate them, and
// everything in a piece's box belongs to it. Pieces are left out unless they're wider and higher
// than minSize.
std::vector<SpriteData> FindSprites(const Bitmap& texture, int minSize);

// The group of a pixel; -1 if it has none or is outside the picture. The groups are listed column
// by column.
int TryGetGroup(int x, int y, int width, int height, const std::vector<int>& groups);
}  // namespace TextureAnalysis
