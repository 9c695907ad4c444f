/*
 * Moves each vertex sideways towards the mesh's vertical centre line, further the lower it lies,
 * and stops it there so that the two halves never cross.
 */
#include "Taper.h"

#include "MeshData.h"

#include <algorithm>

void Taper(MeshData& mesh, float amount) {
    Vector2 min, max;
    mesh.GetMinMax(min, max);
    if (max.y <= min.y) return;
    const float middle = (min.x + max.x) / 2;
    const float rate = (max.x - min.x) * amount / 2 / (max.y - min.y);
    for (Vector3& corner : mesh.verts) {
        const float way = rate * (max.y - corner.y);
        corner.x =
            corner.x > middle ? std::max(corner.x - way, middle) : std::min(corner.x + way, middle);
    }
}
