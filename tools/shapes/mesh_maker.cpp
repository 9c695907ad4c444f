/*
 * Turns the solid shapes of a source into triangles with light, pattern coordinates, bone weights
 * and blend shapes, and lays the patches of the face onto them. MakeMesh starts from a copy of the
 * source's file and runs one PartMaker for each part that isn't there just for its shade. The
 * steps of a PartMaker hand on their work in points_ and triangles_, and their order in Make
 * matters, because several of them add or renumber points. Lengths are centimetres until Finish,
 * Change and ProjectOnto convert them with ToGame. MakePatch needs no PartMaker: it projects a
 * grid of points straight onto the exact body.
 */
#include "mesh_maker.h"

#include "wrapping.h"

#include <algorithm>
#include <array>
#include <limits>
#include <meshoptimizer.h>
#include <numbers>
#include <numeric>
#include <stdexcept>

namespace {
constexpr float repeatLength = 8.8f;  // centimetres of one repeat of a pattern
constexpr float softness = 1.3f;      // a bone's pull falls to 1/e over this distance
// Centimetres. That's at most 1.5 pixels, because people who are drawn larger have all their
// triangles, see fullDetailPixels in model_shape.cpp.
constexpr float errorFromAfar = 0.5f;
constexpr float reachOfShade = 9;  // centimetres: things farther away take no light
// With 65535 points, the indices still fit into 16 bits.
constexpr std::size_t maxPoints = std::numeric_limits<std::uint16_t>::max();

// How much light from all around reaches a point, from 0 to 1.
float Openness(const ShapeSource& source, Vector3 place, Vector3 normal) {
    // Looks outwards along the normal at heights of 1.8, 3.6, 5.4, 7.2 and 9. Above an open, flat
    // surface the nearest part is as far away as the height, which adds nothing; anything nearer
    // adds the missing share, and near heights weigh more. If the distance is half the height at
    // each step, covered / sum is 0.5 and the result 1 - 0.625 = 0.375. At 80% covered, it is
    // already 0.
    constexpr int steps = 5;
    float covered = 0, weight = 1, sum = 0;
    for (int i = 1; i <= steps; ++i) {
        const float height = reachOfShade * float(i) / steps;
        covered += weight *
                   std::max(0.0f, height - source.DistanceToParts(place + normal * height)) /
                   height;
        sum += weight;
        weight *= 0.8f;
    }
    return 1 - std::clamp(covered / sum * 1.25f, 0.0f, 1.0f);
}

// The shade of hanging arms on a skirt would look like stains when the arms are raised.
ShapeSource WithoutArms(ShapeSource source) {
    // The source is a copy, so the caller's arms remain. Without bones there is nothing to look
    // up, and no solid counts as part of an arm.
    const auto isOnArm = [&](const Solid& solid) {
        if (source.file.bones.empty()) return false;
        const std::string& bone = source.file.bones[std::size_t(solid.bone)].name;
        return bone.starts_with("arm") || bone.starts_with("elbow") || bone.starts_with("hand");
    };
    for (SourcePart& part : source.parts) std::erase_if(part.body.solids, isOnArm);
    return source;
}

float SmoothStep(float from, float to, float x) {
    // From may be larger than to, which gives a falling curve: SmoothStep(68, 46, y) is 0 from 68
    // upwards, 0.5 at 57 and 1 from 46 downwards. They must not be equal.
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// Has no constant offset, so it converts differences between places as well as places. The check
// in mesh_check.cpp reverses it and must change with it.
Vector3 ToGame(Vector3 p) { return Vector3{-p.x, p.y, p.z} * metresPerCentimetre; }

// Surface nets: each cube of a grid that the surface crosses gets one point, which is moved onto
// the surface. A few points are enough to look smooth, because their normals come from the shape
// itself.
class PartMaker {
public:
    PartMaker(const SourcePart& part, const ShapeSource& source)
        : part_(part), source_(source), file_(source.file) {}
    MeshPart Make();

private:
    // Must stay plain data, because Simplify lets meshoptimizer copy the points as bytes. The
    // cloth coordinates are centimetres here, and open goes from 0 (dark) to 1.
    struct Point {
        Vector3 position, normal;
        Vector2 cloth;
        float open;
    };

    // Numbers both the corners of the grid and the cubes, where a cube has the number of its
    // lowest corner. Measure must fill distances_ in the same order, with x running fastest.
    std::size_t IndexOf(int x, int y, int z) const {
        return (std::size_t(z) * std::size_t(ny_) + std::size_t(y)) * std::size_t(nx_) +
               std::size_t(x);
    }
    void Measure();
    void AddPoints();
    void AddPoint(int x, int y, int z);
    void AddTriangles();
    void AddSquare(std::array<int, 4> corners, bool turned);
    void AddTriangle(std::array<std::uint32_t, 3> corners);
    void AddPatternCoordinates();
    void CutWhereSleevesBegin();
    void AddPictureCoordinates();
    std::vector<std::uint32_t> Simplified(float error) const;
    void Simplify();
    SkinnedVertex Finish(const Point& point) const;
    void AddBoneWeights(const Point& point, SkinnedVertex& bent) const;
    std::vector<Vector3> Change(const Body& changed) const;

    const SourcePart& part_;
    const ShapeSource& source_;
    const MeshFile& file_;
    Vector3 low_;
    int nx_ = 0, ny_ = 0, nz_ = 0;
    std::vector<float> distances_;  // at the corners of the cubes
    std::vector<int> pointIn_;      // the index of the point in each cube
    std::vector<Point> points_;
    std::vector<std::uint32_t> triangles_;
    float around_ = 0;                               // centimetres of cloth around the figure
    std::map<std::uint32_t, std::uint32_t> beyond_;  // copies of points at the seam of the cloth
    // Either empty or as long as points_, with the same indices.
    std::vector<ClothPoint> picture_;
};

void PartMaker::Measure() {
    const Bounds bounds = part_.body.GetBounds();
    const float cell = part_.cell;
    // Two empty cells on each side keep the surface away from the border, where AddTriangles makes
    // no squares.
    const Vector3 rim = Vector3{2, 2, 2} * cell;
    low_ = bounds.low - rim;
    const Vector3 size = bounds.high + rim - low_;
    // One corner more than there are whole cells, and another for the remainder: a length of 12
    // with cells of 0.5 gives 26 corners.
    const auto count = [cell](float length) { return int(length / cell) + 2; };
    nx_ = count(size.x), ny_ = count(size.y), nz_ = count(size.z);
    // Multiplied as std::size_t, since the product of three int counts could overflow. The check
    // comes before the loop, which measures the body once for each corner.
    if (std::size_t(nx_) * std::size_t(ny_) * std::size_t(nz_) > 20'000'000)
        throw std::runtime_error(part_.line + ": the part is too large for its cells");
    for (int z = 0; z < nz_; ++z)
        for (int y = 0; y < ny_; ++y)
            for (int x = 0; x < nx_; ++x)
                distances_.push_back(
                    part_.body.Distance(low_ + Vector3(float(x), float(y), float(z)) * cell));
}

void PartMaker::AddPoints() {
    // A cube that the surface doesn't cross keeps -1, and so do the numbers at the far border,
    // which have no whole cube.
    pointIn_.assign(distances_.size(), -1);
    for (int z = 0; z + 1 < nz_; ++z)
        for (int y = 0; y + 1 < ny_; ++y)
            for (int x = 0; x + 1 < nx_; ++x) AddPoint(x, y, z);
}

void PartMaker::AddPoint(int x, int y, int z) {
    // The bits of a corner's number are its place in the cube: 1 for x, 2 for y and 4 for z. So
    // the two ends of an edge differ in a single bit.
    static constexpr int edges[12][2] = {{0, 1}, {2, 3}, {4, 5}, {6, 7}, {0, 2}, {1, 3},
                                         {4, 6}, {5, 7}, {0, 4}, {1, 5}, {2, 6}, {3, 7}};
    Vector3 sum;
    int crossed = 0;
    for (const auto& [from, to] : edges) {
        const auto corner = [](int i) { return Vector3(i & 1, i >> 1 & 1, i >> 2); };
        const auto distance = [&](int i) {
            return distances_[IndexOf(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2))];
        };
        const float a = distance(from), b = distance(to);
        if ((a < 0) == (b < 0)) continue;
        // Distances of -1 and 3 put the crossing at -1 / (-1 - 3) = 0.25 of the edge. The signs
        // differ here, so a - b can't be 0. The mean of all crossings is a first guess, which
        // MoveToSurface then improves.
        sum += LerpNoClamp(corner(from), corner(to), a / (a - b));
        ++crossed;
    }
    if (!crossed) return;
    const float cell = part_.cell;
    const Vector3 corner{float(x), float(y), float(z)};
    Point point;
    point.position =
        part_.body.MoveToSurface(low_ + (corner + sum / float(crossed)) * cell, cell * 0.4f, 3);
    point.normal = NormalizedOrUp(part_.body.Gradient(point.position));
    point.open = Openness(source_, point.position, point.normal);
    pointIn_[IndexOf(x, y, z)] = int(points_.size());
    points_.push_back(point);
}

// Patterns go around figures, in whole repeats, and around each of two sleeves. On other things
// they are projected from the front, at a slant.
void PartMaker::AddPatternCoordinates() {
    if (file_.bones.empty()) {
        for (Point& p : points_)
            p.cloth = {p.position.x + p.position.z / 2, p.position.y + p.position.z * 0.87f};
        return;
    }
    float nearest = 1e9f, sum = 0;
    for (const Point& p : points_) {
        nearest = std::min(nearest, std::abs(p.position.x));
        sum += std::abs(p.position.x);
    }
    // If no point comes within a cell of the middle plane, the part consists of a left and a right
    // piece. Each then gets its own axis, at the mean distance of the points from the middle;
    // otherwise the axis is the middle itself.
    const bool isPair = nearest > part_.cell && !part_.pattern.empty();
    const float aside = isPair ? sum / float(points_.size()) : 0;
    const auto fromAxis = [aside](Vector3 place) {
        return Vector2{place.x - std::copysign(aside, place.x), place.z};
    };
    float radius = 0;
    for (const Point& p : points_) radius += LengthOf(fromAxis(p.position)) / float(points_.size());
    constexpr float circle = 2 * std::numbers::pi_v<float>;
    // A mean radius of 15 gives 94.2 centimetres, or 10.7 repeats, which become 11 and thus 96.8.
    // Whole repeats make the pattern meet itself at the seam. There are at least two of them.
    around_ = std::max(2.0f, std::round(circle * radius / repeatLength)) * repeatLength;
    for (Point& p : points_) {
        const auto [x, z] = fromAxis(p.position);
        // The angle is 0 towards +z and jumps from half a turn to minus half a turn at -z. That's
        // the seam which AddTriangle has to bridge.
        p.cloth = {std::atan2(x, z) / circle * around_, p.position.y};
    }
}

void PartMaker::AddTriangle(std::array<std::uint32_t, 3> corners) {
    const auto [low, high] =
        std::ranges::minmax(corners, {}, [this](std::uint32_t i) { return points_[i].cloth.x; });
    const float most = points_[high].cloth.x;
    // A triangle across the seam would squeeze the whole pattern into its width. With 96.8 around,
    // corners at 47, 46 and -47 span 94, so the last one is replaced by a twin at 49.8. The twins
    // are kept in beyond_, so that neighbouring triangles share them. Things without bones have
    // around_ = 0 and no seam.
    if (around_ > 0 && most - points_[low].cloth.x > around_ / 2)
        for (std::uint32_t& corner : corners) {
            if (most - points_[corner].cloth.x <= around_ / 2) continue;
            const auto [twin, isNew] = beyond_.try_emplace(corner, std::uint32_t(points_.size()));
            if (isNew) {
                points_.push_back(Point(points_[corner]));
                points_.back().cloth.x += around_;
            }
            corner = twin->second;
        }
    // clockwise, as seen from outside
    triangles_.insert(triangles_.end(), {corners[0], corners[2], corners[1]});
}

void PartMaker::AddSquare(std::array<int, 4> corners, bool turned) {
    if (std::ranges::min(corners) < 0) return;
    // Exchanging two opposite corners reverses the direction in which the square is listed, and
    // with it the side that it faces.
    if (turned) std::swap(corners[1], corners[3]);
    const auto [a, b, c, d] =
        std::array<std::uint32_t, 4>{std::uint32_t(corners[0]), std::uint32_t(corners[1]),
                                     std::uint32_t(corners[2]), std::uint32_t(corners[3])};
    const auto length = [this](std::uint32_t from, std::uint32_t to) {
        return LengthOf(points_[from].position - points_[to].position);
    };
    // Splits the square along its shorter diagonal, which avoids long, thin triangles and follows
    // a bent surface better.
    const bool fromA = length(a, c) < length(b, d);
    AddTriangle(fromA ? std::array{a, b, c} : std::array{a, b, d});
    AddTriangle(fromA ? std::array{a, c, d} : std::array{b, c, d});
}

// Adds a square around each edge of the grid that crosses the surface.
void PartMaker::AddTriangles() {
    const auto point = [this](int x, int y, int z) { return pointIn_[IndexOf(x, y, z)]; };
    // Starts at 1 because the four cubes around an edge include those one step lower.
    for (int z = 1; z + 1 < nz_; ++z)
        for (int y = 1; y + 1 < ny_; ++y)
            for (int x = 1; x + 1 < nx_; ++x) {
                const bool inside = distances_[IndexOf(x, y, z)] < 0;
                const auto crosses = [&](int dx, int dy, int dz) {
                    return inside != (distances_[IndexOf(x + dx, y + dy, z + dz)] < 0);
                };
                const int here = point(x, y, z);
                if (crosses(1, 0, 0))
                    AddSquare(
                        {point(x, y - 1, z - 1), point(x, y, z - 1), here, point(x, y - 1, z)},
                        !inside);
                // Gets the opposite flag from the other two directions: listed like this, x before
                // z, the corners turn around -y, while those of the other squares turn around +x
                // and +z.
                if (crosses(0, 1, 0))
                    AddSquare(
                        {point(x - 1, y, z - 1), point(x, y, z - 1), here, point(x - 1, y, z)},
                        inside);
                if (crosses(0, 0, 1))
                    AddSquare(
                        {point(x - 1, y - 1, z), point(x, y - 1, z), here, point(x - 1, y, z)},
                        !inside);
            }
}

// Treats light like height, so that the borders of shaded areas are kept.
std::vector<std::uint32_t> PartMaker::Simplified(float error) const {
    std::vector<Vector3> seen;
    // Fully lit points rise by 1.2 centimetres and dark ones not at all. A difference in light of
    // 0.5 is thus like a bump of 0.6, which an allowed error of 0.5 doesn't flatten.
    for (const Point& p : points_) seen.push_back(p.position + p.normal * (p.open * 1.2f));
    // The simplifier expects its error relative to the size of the mesh, and this scale converts
    // it from centimetres. There must be at least one point, which is why Make doesn't call
    // Simplify without triangles.
    const float scale = meshopt_simplifyScale(&seen[0].x, seen.size(), sizeof(Vector3));
    std::vector<std::uint32_t> fewer(triangles_.size());
    // The wanted number of indices is 0, so only the error limits how much is removed. The result
    // still uses the indices of points_, which lets the triangles for low detail share the points
    // of the full mesh.
    fewer.resize(meshopt_simplify(fewer.data(), triangles_.data(), triangles_.size(), &seen[0].x,
                                  seen.size(), sizeof(Vector3), 0, error / scale, 0, nullptr));
    return fewer;
}

// The fine grid was only needed for exact places and light. From here on, only the triangles that
// the outline and the light need are kept.
void PartMaker::Simplify() {
    std::vector<std::uint32_t> fewer = Simplified(part_.error);
    meshopt_optimizeVertexCache(fewer.data(), fewer.data(), fewer.size(), points_.size());
    std::vector<Point> used(points_.size());
    // Drops the points that no triangle uses, and renumbers the rest in fewer. So points_ and
    // triangles_ must be replaced together, and the old indices in pointIn_ and beyond_ mean
    // nothing afterwards.
    used.resize(meshopt_optimizeVertexFetch(used.data(), fewer.data(), fewer.size(), points_.data(),
                                            points_.size(), sizeof(Point)));
    points_ = std::move(used);
    triangles_ = std::move(fewer);
}

// Without these cuts, the picture on the cloth would have a jagged border there.
// Triangles on which three pieces meet aren't cut, but no clothes have any so far.
void PartMaker::CutWhereSleevesBegin() {
    if (file_.bones.empty()) return;
    const Wrapping wrapping(part_.body, file_.bones);
    std::vector<int> pieces;
    for (const Point& p : points_) pieces.push_back(wrapping.PieceAt(p.position, p.normal));
    std::map<std::pair<std::uint32_t, std::uint32_t>, std::uint32_t> borders;
    const auto borderBetween = [&](std::uint32_t from, std::uint32_t to) {
        // Two triangles share an edge but may name its ends in opposite order. Sorting the ends by
        // piece gives both the same key and the same new point, so no gap opens between them.
        if (pieces[from] > pieces[to]) std::swap(from, to);
        const auto [known, isNew] = borders.try_emplace({from, to}, std::uint32_t(points_.size()));
        if (!isNew) return known->second;
        const Point a = points_[from], b = points_[to];
        float share = 0;
        // Halves the step from 1/2 down to 1/64 and advances while the place still belongs to the
        // first piece. A border at 0.3 is found as 0.25 + 1/32 + 1/64 = 0.297.
        for (float step = 0.5f; step > 0.01f; step /= 2) {
            const Vector3 place = LerpNoClamp(a.position, b.position, share + step);
            if (wrapping.PieceAt(place, a.normal) == pieces[from]) share += step;
        }
        points_.push_back({LerpNoClamp(a.position, b.position, share),
                           NormalizedOrUp(LerpNoClamp(a.normal, b.normal, share)),
                           a.cloth + (b.cloth - a.cloth) * share,
                           a.open + (b.open - a.open) * share});
        return known->second;
    };
    std::vector<std::uint32_t> cut;
    for (std::size_t i = 0; i < triangles_.size(); i += 3) {
        std::array corners{triangles_[i], triangles_[i + 1], triangles_[i + 2]};
        const auto piece = [&](std::size_t k) { return pieces[corners[k]]; };
        // Turns the triangle until the corner that is alone in its piece comes first. Rotating,
        // unlike swapping, keeps the side that it faces.
        for (int turns = 0; turns < 2 && piece(1) != piece(2); ++turns)
            std::ranges::rotate(corners, corners.begin() + 1);
        const auto [tip, left, right] = corners;
        if (piece(1) != piece(2) || piece(0) == piece(1)) {
            cut.insert(cut.end(), {tip, left, right});
            continue;
        }
        const std::uint32_t a = borderBetween(tip, left), b = borderBetween(tip, right);
        // The tip becomes one triangle, and the remaining four-sided piece becomes two, all listed
        // in the direction of the old one.
        cut.insert(cut.end(), {tip, a, b, a, left, right, a, right, b});
    }
    triangles_ = std::move(cut);
}

// Points at which several pieces meet are copied, one for each piece.
void PartMaker::AddPictureCoordinates() {
    const Wrapping wrapping(part_.body, file_.bones);
    std::vector<int> pieces;
    std::map<int, std::pair<float, int>> radii;  // their sum and number
    for (std::size_t i = 0; i < triangles_.size(); i += 3) {
        const auto corner = [&](std::size_t k) -> const Point& {
            return points_[triangles_[i + k]];
        };
        const Vector3 middle = (corner(0).position + corner(1).position + corner(2).position) / 3;
        // The middle decides for the whole triangle, because corners on a border could belong to
        // either side.
        pieces.push_back(wrapping.PieceAt(
            middle, NormalizedOrUp(corner(0).normal + corner(1).normal + corner(2).normal)));
        auto& [sum, count] = radii[pieces.back()];
        sum += wrapping.RadiusAt(pieces.back(), middle);
        ++count;
    }
    picture_.resize(points_.size());
    std::vector<bool> isLaid(points_.size());
    std::map<std::tuple<std::uint32_t, int, bool>, std::uint32_t> laid;
    for (std::size_t i = 0; i < triangles_.size(); i += 3) {
        const int piece = pieces[i / 3];
        const auto& [sum, count] = radii[piece];
        // All triangles of a piece must use the same length around it, or the picture would not
        // fit together between them. So it comes from the mean radius of the piece.
        const float around = 2 * std::numbers::pi_v<float> * sum / float(count);
        std::array<Vector2, 3> places;
        for (std::size_t k = 0; k < 3; ++k)
            places[k] = wrapping.PositionOn(piece, points_[triangles_[i + k]].position, around);
        const float most = std::max({places[0].x, places[1].x, places[2].x});
        for (std::size_t k = 0; k < 3; ++k) {
            std::uint32_t& point = triangles_[i + k];
            // As at the seam of the pattern: a corner more than half a turn behind the foremost
            // one belongs to the next turn, and gets that length added below.
            const bool isBeyond = around > 0 && places[k].x < most - around / 2;
            // The same point in the same piece and turn is laid once. Its first use keeps the old
            // index, and each other combination gets a copy at the end. Points_ and picture_ must
            // grow together here.
            const auto [known, isNew] = laid.try_emplace({point, piece, isBeyond}, point);
            if (isNew) {
                if (isLaid[point]) {
                    known->second = std::uint32_t(points_.size());
                    points_.push_back(Point(points_[point]));
                    picture_.emplace_back();
                } else {
                    isLaid[point] = true;
                }
                if (isBeyond) places[k].x += around;
                picture_[known->second] = {places[k] / ClothPoint::repeatLength,
                                           around / ClothPoint::repeatLength};
            }
            point = known->second;
        }
    }
}

// A point follows the bones of the solids near it. The lower end of a swaying skirt also follows
// the knees, which push it at each step, and over which it falls when somebody sits. The heights
// must fit the hips and knees in content/shapes/people/bones.txt.
void PartMaker::AddBoneWeights(const Point& point, SkinnedVertex& bent) const {
    if (file_.bones.empty()) return;
    std::vector<float> pull(file_.bones.size());
    float nearest = 1e9f;
    for (const Solid& solid : part_.body.solids)
        if (!solid.cuts) nearest = std::min(nearest, solid.Distance(point.position));
    for (const Solid& solid : part_.body.solids) {
        if (solid.cuts) continue;
        // The nearest solid pulls with 1, one that is 1.3 centimetres farther away with 0.37.
        // Beyond about 4.6 centimetres more, the share is below 0.03 and is left out. Several
        // solids on one bone add up.
        const float share = std::exp((nearest - solid.Distance(point.position)) / softness);
        if (share > 0.03f) pull[std::size_t(solid.bone)] += share;
    }
    if (part_.sways) {
        const float sum = std::accumulate(pull.begin(), pull.end(), 0.0f);
        const float knees = 0.6f * SmoothStep(68, 46, point.position.y);
        const float left = SmoothStep(-9, 9, point.position.x);
        // Makes the other bones share what the knees leave. At a height of 57 the knees take 0.3,
        // and in the middle, at x = 0, each of them gets 0.15.
        for (float& share : pull) share *= (1 - knees) / sum;
        for (std::size_t i = 0; i < pull.size(); ++i) {
            if (file_.bones[i].name == "kneeL") pull[i] += knees * left;
            if (file_.bones[i].name == "kneeR") pull[i] += knees * (1 - left);
        }
    }
    // There are at least as many entries as a vertex has bones, so that four can be read even from
    // a smaller skeleton. The added ones pull with 0, and a weight of 0 is stored with bone 0, so
    // their numbers don't get into the mesh.
    std::vector<std::size_t> order(std::max(pull.size(), bent.bones.size()));
    std::iota(order.begin(), order.end(), std::size_t(0));
    pull.resize(order.size());
    // A stable sort lets the lower bone come first when two pull equally, so the same input gives
    // the same mesh.
    std::ranges::stable_sort(order, std::greater(), [&](std::size_t i) { return pull[i]; });
    const float sum = pull[order[0]] + pull[order[1]] + pull[order[2]] + pull[order[3]];
    int left = 255;
    // The strongest bone comes last and takes what is left, so the weights add up to exactly 255
    // in spite of rounding. Pulls of 1 and 0.37 become 186 and 69.
    for (std::size_t i = 3; i > 0; --i) {
        const int weight = int(pull[order[i]] / sum * 255 + 0.5f);
        bent.weights[i] = std::uint8_t(weight);
        bent.bones[i] = std::uint8_t(weight ? order[i] : 0);
        left -= weight;
    }
    bent.weights[0] = std::uint8_t(left);
    bent.bones[0] = std::uint8_t(order[0]);
}

SkinnedVertex PartMaker::Finish(const Point& point) const {
    SkinnedVertex bent;
    bent.position = ToGame(point.position);
    bent.normal = {-point.normal.x, point.normal.y, point.normal.z};
    bent.cloth = point.cloth / repeatLength;
    bent.open = std::uint8_t(point.open * 255 + 0.5f);
    if (part_.colour == "hair") {
        // Rises from 0 within 20 centimetres of this place to 255 from 42 on; at 31 it is 128.
        const float fromCrown = LengthOf(point.position - Vector3{0, 142, -3});
        bent.tip = std::uint8_t(SmoothStep(20, 42, fromCrown) * 255 + 0.5f);
    }
    AddBoneWeights(point, bent);
    return bent;
}

// How far each point moves to reach the changed surface.
std::vector<Vector3> PartMaker::Change(const Body& changed) const {
    std::vector<Vector3> ways;
    for (const Point& point : points_)
        ways.push_back(ToGame(changed.MoveToSurface(point.position, 2, 6) - point.position));
    return ways;
}

MeshPart PartMaker::Make() {
    Measure();
    AddPoints();
    // Must come before AddTriangles, which compares these coordinates to find the seam.
    AddPatternCoordinates();
    AddTriangles();
    if (!triangles_.empty()) Simplify();
    // Tested after Simplify, because a part can be lost there too, if it is small compared with
    // the allowed error.
    if (triangles_.empty())
        throw std::runtime_error(part_.line + ": the part is invisible; a smaller cell may help");
    if (part_.colour == "cloth") {
        CutWhereSleevesBegin();
        AddPictureCoordinates();
    }
    // Comes after the cuts and the picture, which both add points.
    if (points_.size() > maxPoints)
        throw std::runtime_error(part_.line + ": the part has too many points");

    // Takes the coarser of the two errors, so that a part which is already coarse isn't simplified
    // to a finer error than before.
    const std::vector<std::uint32_t> few = Simplified(std::max(errorFromAfar, part_.error));
    MeshPart made{.name = part_.name,
                  .colour = part_.colour,
                  .defaultColour = part_.defaultColour,
                  .defaultPatternColour = part_.defaultPatternColour,
                  .pattern = part_.pattern,
                  .gloss = part_.gloss,
                  .points = {},
                  .triangles = {triangles_.begin(), triangles_.end()},
                  .lowDetailTriangles = {few.begin(), few.end()},
                  .cloth = picture_,
                  .blendShapeOffsets = {}};
    for (const Point& point : points_) made.points.push_back(Finish(point));
    // Each blend shape of the file gets an entry, empty if it leaves this part alone, so that the
    // entries stay in step with the names.
    for (const std::string& change : file_.blendShapes) {
        const auto changed = part_.changed.find(change);
        made.blendShapeOffsets.push_back(changed != part_.changed.end() ? Change(changed->second)
                                                                        : std::vector<Vector3>());
    }
    return made;
}

// ---------------------------------------------------------------- faces
// Projects the picture onto the surface from the front.
std::vector<Vector3> ProjectOnto(const Body& body, const SourcePatch& patch,
                                 std::vector<std::uint8_t>* shown) {
    constexpr int rows = FacePatch::rows;
    std::vector<Vector3> places;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < rows; ++x) {
            // The first row is the top one, and each point starts 40 centimetres in front. It then
            // goes back along z, by 0.8 of the free distance at a time, until it is within 0.02 of
            // the body or has passed behind z = -5.
            Vector3 place(patch.middle.x + patch.size.x * (float(x) / (rows - 1) - 0.5f),
                          patch.middle.y + patch.size.y * (0.5f - float(y) / (rows - 1)), 40);
            float distance = body.Distance(place);
            for (int i = 0; i < 300 && distance > 0.02f && place.z > -5; ++i) {
                place.z -= distance * 0.8f;
                distance = body.Distance(place);
            }
            const Vector3 normal = NormalizedOrUp(body.Gradient(place));
            // Counts as a hit on the front if the surface faces forwards by at least a little.
            // Points that miss are stored too, but not shown, because the grid needs all its rows.
            const bool lies = distance < 0.1f && place.z > 2 && normal.z > 0.3f;
            // Lifted off the surface so that the two don't coincide. Cheeks lie lower than the
            // other patches, and thus below them where they overlap.
            places.push_back(ToGame(place + normal * (patch.name == "cheek" ? 0.12f : 0.22f)));
            if (shown) shown->push_back(lies ? 255 : 0);
        }
    return places;
}

FacePatch MakePatch(const ShapeSource& source, const SourcePatch& patch) {
    const SourcePart* const part = source.FindPart(patch.on);
    if (!part) throw std::runtime_error(patch.line + ": there is no part \"" + patch.on + "\"");
    FacePatch made;
    made.name = patch.name;
    made.bone = patch.bone;
    made.flipped = patch.flipped;
    made.positions = ProjectOnto(part->body, patch, &made.shown);
    if (std::ranges::max(made.shown) == 0)
        throw std::runtime_error(patch.line + ": there is nothing below it");
    for (const std::string& change : source.file.blendShapes) {
        std::vector<Vector3>& ways = made.blendShapeOffsets.emplace_back();
        const auto changed = part->changed.find(change);
        if (changed == part->changed.end()) continue;
        ways = ProjectOnto(changed->second, patch, nullptr);
        // Both projections use the same grid, so points with the same index belong together. Where
        // the patch isn't shown, the ray may have ended anywhere, so the offset is 0.
        for (std::size_t i = 0; i < ways.size(); ++i)
            ways[i] = made.shown[i] ? ways[i] - made.positions[i] : Vector3{};
    }
    return made;
}
}  // namespace

MeshFile MakeMesh(const ShapeSource& source) {
    MeshFile made = source.file;
    // Swaying parts take their light from this copy, but their shape and bone weights still come
    // from the full source.
    const ShapeSource withoutArms = WithoutArms(source);
    for (const SourcePart& part : source.parts)
        if (!part.onlyCastsShade)
            made.parts.push_back(PartMaker(part, part.sways ? withoutArms : source).Make());
    for (const SourcePatch& patch : source.patches) made.face.push_back(MakePatch(source, patch));
    return made;
}
