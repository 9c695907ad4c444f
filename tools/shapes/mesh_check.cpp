/*
 * Samples the exact surface of each mesh part and measures how far the triangles are from it.
 * PartCheck first sorts the triangles into cubes, so that a sample looks through one short list
 * and not the whole mesh. Run then walks a fine grid, moves the points near the surface onto it
 * and adds up the damaged area in each cube. The first cube with too much of it ends the check
 * with an exception. Lengths are in the centimetres of the shape file.
 */
#include "mesh_check.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace {
// How far the mesh may be from the exact surface: in centimetres, and as a share of the part's
// radius there. With more, round things have corners and thin things break.
constexpr float maxDent = 2.0f, maxShare = 0.7f;
constexpr float invisibleDent = 0.2f;
// In each cube with this side, a few square centimetres may be worse, such as the tip of a leaf.
constexpr float cubeSide = 4, maxDamagedArea = 6;

float DistanceToEdge2(Vector3 p, Vector3 a, Vector3 b) {
    // The tiny addend prevents a division by zero on an edge without length; the result is then
    // the distance to a.
    const Vector3 edge = b - a, way = p - a;
    const float share = std::clamp(Dot(way, edge) / (Dot(edge, edge) + 1e-9f), 0.0f, 1.0f);
    const Vector3 rest = way - edge * share;
    return Dot(rest, rest);
}

using Triangle = std::array<Vector3, 3>;
float DistanceToTriangle2(Vector3 p, const Triangle& triangle) {
    const auto& [a, b, c] = triangle;
    // The normal isn't scaled to length 1, so the squared height below is divided by its squared
    // length. In a triangle without area no isInside test passes, and the edges decide.
    const Vector3 normal = Cross(b - a, c - a);
    const auto isInside = [&](Vector3 from, Vector3 to) {
        return Dot(Cross(to - from, p - from), normal) > 0;
    };
    if (isInside(a, b) && isInside(b, c) && isInside(c, a)) {
        const float height = Dot(p - a, normal);
        return height * height / (Dot(normal, normal) + 1e-9f);
    }
    return std::min({DistanceToEdge2(p, a, b), DistanceToEdge2(p, b, c), DistanceToEdge2(p, c, a)});
}

std::string InWords(Vector3 p) {
    const auto rounded = [](float length) { return std::to_string(std::lround(length)); };
    return rounded(p.x) + " " + rounded(p.y) + " " + rounded(p.z);
}

class PartCheck {
public:
    PartCheck(const ShapeSource& source, const SourcePart& part, const MeshPart& mesh);
    void Run();

private:
    struct Cube {
        std::vector<Triangle> triangles;  // those that are near enough to matter in it
        float damagedArea = 0;            // square centimetres
    };
    Cube& CubeAt(Vector3 p);
    void Add(const Triangle& triangle);
    float DistanceToMesh(Vector3 p);  // maxDent if it's larger
    float RadiusAt(Vector3 p, Vector3 normal) const;
    bool IsDamagedAt(Vector3 p);

    const ShapeSource& source_;
    const SourcePart& part_;
    Bounds bounds_;
    int nx_, ny_, nz_;
    std::vector<Cube> cubes_;
};

PartCheck::PartCheck(const ShapeSource& source, const SourcePart& part, const MeshPart& mesh)
    : source_(source), part_(part), bounds_(part.body.GetBounds()) {
    const Vector3 rim = Vector3{1, 1, 1} * cubeSide;
    bounds_ = {bounds_.low - rim, bounds_.high + rim};
    const Vector3 size = (bounds_.high - bounds_.low) / cubeSide;
    nx_ = int(size.x) + 1, ny_ = int(size.y) + 1, nz_ = int(size.z) + 1;
    cubes_.resize(std::size_t(nx_) * std::size_t(ny_) * std::size_t(nz_));
    const auto place = [&](std::size_t corner) {
        // Undoes ToGame in mesh_maker.cpp: back to centimetres, with x mirrored again.
        const Vector3 p = mesh.points[mesh.triangles[corner]].position / metresPerCentimetre;
        return Vector3{-p.x, p.y, p.z};
    };
    for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
        Add({place(i), place(i + 1), place(i + 2)});
}

// Shapes with a wide seam bulge beyond their bounds. What lies there belongs to the outermost
// cubes.
PartCheck::Cube& PartCheck::CubeAt(Vector3 p) {
    const Vector3 cell = (p - bounds_.low) / cubeSide;
    const auto index = [](float along, int count) { return std::clamp(int(along), 0, count - 1); };
    const int row = index(cell.z, nz_) * ny_ + index(cell.y, ny_);
    return cubes_[std::size_t(row * nx_ + index(cell.x, nx_))];
}

// A triangle goes into the cubes that its box, widened by maxDent, touches, so that DistanceToMesh
// needs one cube to find all that is nearer than maxDent. Beyond the grid, an outermost cube can
// get the same triangle repeatedly, which doesn't change the minimum.
void PartCheck::Add(const Triangle& triangle) {
    Bounds near;
    for (const Vector3 corner : triangle) near.Add(corner, Vector3{1, 1, 1} * maxDent);
    const auto first = [](float low) { return std::floor(low / cubeSide) * cubeSide; };
    const Vector3 from = near.low - bounds_.low, to = near.high - bounds_.low;
    for (float z = first(from.z); z <= to.z; z += cubeSide)
        for (float y = first(from.y); y <= to.y; y += cubeSide)
            for (float x = first(from.x); x <= to.x; x += cubeSide)
                CubeAt(bounds_.low + Vector3{x, y, z} + Vector3{1, 1, 1} * (cubeSide / 2))
                    .triangles.push_back(triangle);
}

float PartCheck::DistanceToMesh(Vector3 p) {
    float nearest2 = maxDent * maxDent;
    for (const Triangle& triangle : CubeAt(p).triangles)
        nearest2 = std::min(nearest2, DistanceToTriangle2(p, triangle));
    return std::sqrt(nearest2);
}

// The radius of the largest ball that fits into the part and touches this place.
float PartCheck::RadiusAt(Vector3 p, Vector3 normal) const {
    float radius = 0;
    // Goes inwards until the depth inside the part stops growing. In a round cord of radius 1, it
    // is 0.93 at a depth of 0.93, but 0.84 at 1.16, so the result is 0.93. From a depth of 2 / 0.7
    // on, maxDent is the limit anyway.
    for (float depth = 0.1f; depth * maxShare < maxDent; depth *= 1.25f) {
        const float found = -part_.body.Distance(p - normal * depth);
        if (found <= radius) return radius;
        radius = found;
    }
    return radius;
}

bool PartCheck::IsDamagedAt(Vector3 p) {
    const float distance = DistanceToMesh(p);
    if (distance < invisibleDent) return false;
    const Vector3 normal = NormalizedOrUp(part_.body.Gradient(p));
    constexpr float above = 0.3f;
    // The part's own surface is about 0.3 away from this point, so less than 0.15 means that
    // something else covers the place.
    const bool isHidden = source_.DistanceToParts(p + normal * above) < above / 2;
    return !isHidden && distance >= std::min(maxDent, maxShare * RadiusAt(p, normal));
}

// Measures the shape at points that lie evenly on its surface.
void PartCheck::Run() {
    const float step = std::min(part_.cell / 2, 0.8f);
    const auto& [low, high] = bounds_;
    for (float z = low.z; z < high.z; z += step)
        for (float y = low.y; y < high.y; y += step)
            for (float x = low.x; x < high.x; x += step) {
                const Vector3 near{x, y, z};
                const float distance = std::abs(part_.body.Distance(near));
                if (distance > step / 2) {
                    // Skips about half of the free distance. With a step of 0.8 and a distance of
                    // 8, this adds 4, and the loop adds another 0.8.
                    x += step * std::floor(distance / step / 2);  // the surface isn't that near
                    continue;
                }
                if (DistanceToMesh(near) < invisibleDent) continue;
                const Vector3 place = part_.body.MoveToSurface(near, step, 2);
                if (!IsDamagedAt(place)) continue;
                float& area = CubeAt(place).damagedArea;
                // The grid points within half a step of the surface form a layer one step thick,
                // so each stands for step * step of it. With 0.8 that's 0.64, and the tenth
                // damaged point in a cube exceeds the limit of 6.
                area += step * step;
                if (area > maxDamagedArea)
                    throw std::runtime_error(part_.line + ": the part is torn or dented near " +
                                             InWords(place) + "; a smaller cell or error may help");
            }
}
}  // namespace

void CheckMesh(const ShapeSource& source, const MeshFile& mesh) {
    // The mesh must come from this source, because its parts are looked up there by name. Each
    // part gets a new PartCheck, since Run adds to the areas in the cubes.
    for (const MeshPart& part : mesh.parts)
        PartCheck(source, *source.FindPart(part.name), part).Run();
}
