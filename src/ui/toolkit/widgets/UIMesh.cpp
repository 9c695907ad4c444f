/*
 * Turns indexed triangles into quads for a DrawList, grouped into parts that share a shader and a
 * source. After Clear, the vertices have to be set before the triangles, which are checked against
 * them. Draw calls Prepare only when something has changed since the last time, then aligns
 * letters to the pixel grid, and rewrites a part's texture coordinates if its picture has moved.
 * corners_ keeps the original values, and drawn_ is derived from them through origin_.
 */
#include "UIMesh.h"

#include "engine/draw/picture.h"
#include "engine/draw/texture.h"
#include "foundation/collections/contains.h"
#include "ui/toolkit/elements/UIBounds.h"

#include <algorithm>
#include <cmath>

namespace {
bool IsFinite(const UIMesh::Corner& corner) {
    return std::isfinite(corner.position.x) && std::isfinite(corner.position.y) &&
           std::isfinite(corner.position.z) && std::isfinite(corner.uv.x) &&
           std::isfinite(corner.uv.y);
}

// Takes the next triangle, or the next two if they share a side, so that fewer vertices are drawn.
std::array<std::uint32_t, 4> TakeQuad(std::span<const std::uint32_t>& rest) {
    // Needs at least three indices. The shared side ends up between places 0 and 2: 0, 1, 2, 2, 3,
    // 0 becomes the quad 0, 1, 2, 3, and 0, 1, 2, 0, 3, 1 becomes 0, 3, 1, 2.
    const std::uint32_t a = rest[0], b = rest[1], c = rest[2];
    rest = rest.subspan(3);
    if (rest.size() >= 3 && rest[0] == c && rest[2] == a) {
        const std::uint32_t d = rest[1];
        rest = rest.subspan(3);
        return {a, b, c, d};
    }
    if (rest.size() >= 3 && rest[0] == a && rest[2] == b) {
        const std::uint32_t d = rest[1];
        rest = rest.subspan(3);
        return {a, d, b, c};
    }
    // A lone triangle repeats its last corner, and the second half of the quad has no area.
    return {a, b, c, c};
}

bool ContainsPoint(const Rect& area, Vector2 place) {
    return place.x >= area.x && place.y >= area.y && place.x <= area.x + area.width &&
           place.y <= area.y + area.height;
}

// Converts coordinates with y upwards to those of a page, with y downwards.
Vector2 MapToPage(const Rect& part, const Rect& area, Vector2 uv) {
    // An area without width or height can't be divided by, so all of its points map to the middle
    // of the part.
    const float x = area.width > 0 ? (uv.x - area.x) / area.width : 0.5f;
    const float y = area.height > 0 ? (uv.y - area.y) / area.height : 0.5f;
    return {part.x + x * part.width, part.y + (1 - y) * part.height};
}
}  // namespace

// The lists for drawing may stay, as Prepare empties them before it fills them again.
void UIMesh::Clear() {
    corners_.clear();
    triangles_.clear();
    broken_.clear();
    bounds_ = {};
    isPrepared_ = false;
}

void UIMesh::SetVertices(std::span<const Vector3> verts, std::span<const Vector2> uvs,
                         std::span<const Colour> colors, MeshData::Letters letters) {
    letters_ = letters;
    UIBounds bounds;
    // Vertices are appended, but broken_ counts from 0, so Clear has to come first. Missing
    // coordinates or colours get default values.
    for (std::size_t i = 0; i < verts.size(); ++i) {
        Corner& corner = corners_.emplace_back(verts[i], i < uvs.size() ? uvs[i] : Vector2(),
                                               i < colors.size() ? colors[i] : Colour());
        if (IsFinite(corner)) {
            bounds.Encapsulate(Vector2(verts[i]));
        } else {
            // The corner stays in the list, so that the indices of later ones remain right.
            corner = {};
            broken_.push_back(std::uint32_t(i));
        }
    }
    // If no vertex was finite, min is still above max, and bounds_ stays as Clear left it.
    if (bounds.min.x <= bounds.max.x)
        bounds_ = {bounds.min.x, bounds.min.y, bounds.Size().x, bounds.Size().y};
}

void UIMesh::SetColors(std::span<const Colour> colors) {
    for (std::size_t i = 0; i < std::min(colors.size(), corners_.size()); ++i)
        corners_[i].colour = colors[i];
    // drawn_ holds colours already multiplied by the material's, so it has to be built again.
    isPrepared_ = false;
}

void UIMesh::SetTriangles(int subMesh, std::span<const std::uint32_t> indices) {
    // Throws if SetSubMeshCount hasn't made room for this sub-mesh.
    MeshData::Indices& kept = triangles_.at(std::size_t(subMesh));
    kept.clear();
    // One or two indices left over at the end are ignored: seven give two triangles.
    for (std::size_t i = 0; i + 3 <= indices.size(); i += 3) {
        const auto three = indices.subspan(i, 3);
        if (std::ranges::all_of(three, [this](std::uint32_t corner) {
                return corner < corners_.size() && !Contains(broken_, corner);
            }))
            kept.insert(kept.end(), three.begin(), three.end());
    }
    isPrepared_ = false;
}

// ---------------------------------------------------------------- drawing
void UIMesh::Prepare(std::span<const UIMaterial> materials) {
    // The materials are looked at only here, so a change to them has no effect on a mesh that is
    // already prepared. The parts keep plain pointers to shaders and sources, which have to
    // outlive them.
    parts_.clear();
    drawn_.clear();
    origin_.clear();
    // Forgets the last grid, so that the new vertices get aligned even if the grid is the same.
    grid_ = {{}, 0, false};
    isPrepared_ = true;
    for (std::size_t i = 0; i < std::min(triangles_.size(), materials.size()); ++i) {
        UISource source{.area = {0, 0, -1, -1}};  // matches no quad yet
        for (std::span<const std::uint32_t> rest = triangles_[i]; rest.size() >= 3;)
            AddQuad(TakeQuad(rest), materials[i], source);
    }
}

void UIMesh::AddQuad(const Quad& quad, const UIMaterial& material, UISource& source) {
    if (corners_[quad[0]].position == corners_[quad[2]].position) return;  // spaces have no area
    Vector2 middle;
    // The middle decides which source the quad belongs to, as its corners may lie on the border of
    // two areas. Neighbouring quads in the same area share one search.
    for (const std::uint32_t corner : quad) middle += corners_[corner].uv / 4;
    if (!ContainsPoint(source.area, middle))
        source = material.texture ? material.texture->Find(middle)
                                  : UISource{.picture = &GetPicture("white"), .area = {}};
    if (source.IsNothing()) return;
    const Material* const shader = material.shader.get();
    const auto isSame = [&](const Part& part) {
        return part.shader == shader && part.source.picture == source.picture &&
               part.source.texture == source.texture && part.source.page == source.page;
    };
    // Only the last part is compared, since joining an earlier one would change the order in which
    // quads cover each other.
    if (parts_.empty() || !isSame(parts_.back()))
        parts_.push_back({source, shader, drawn_.size(), {}, -1});
    for (const std::uint32_t corner : quad) {
        const Corner& from = corners_[corner];
        // The coordinates and the page stay 0 until WritePositions sets them.
        drawn_.push_back({from.position.x, from.position.y, from.position.z, 0, 0, 0,
                          Premultiplied(from.colour * material.colour)});
        origin_.push_back(corner);
    }
}

void UIMesh::Draw(DrawList& list, std::span<const UIMaterial> materials) {
    if (corners_.empty() || !list.Sees(bounds_)) return;
    if (!isPrepared_) Prepare(materials);
    // Has to follow Prepare, which writes unaligned positions.
    if (letters_.count) AlignLettersToPixels(list.Grid());
    for (std::size_t i = 0; i < parts_.size(); ++i) {
        Part& part = parts_[i];
        const std::size_t end = i + 1 < parts_.size() ? parts_[i + 1].first : drawn_.size();
        const std::span corners = std::span(drawn_).subspan(part.first, end - part.first);
        const Picture* const picture = part.source.picture;
        // Without a piece there is nothing to show yet. The part's page stays unchanged, so the
        // coordinates are still written once a piece is there.
        if (picture && picture->pieces.empty()) continue;
        const float page = picture ? picture->Page() : float(std::max(part.source.page, 0));
        const Rect shown = picture ? picture->pieces[0].part : Rect{0, 0, 1, 1};
        if (page != part.page || shown != part.shown) {  // not drawn yet, or the picture has moved
            part.page = page;
            part.shown = shown;
            WritePositions(part, corners, part.first);
        }
        list.SetMaterial(part.shader);
        list.Quads(corners, part.source.texture);
    }
    // Keeps the last part's shader from being used for what is drawn next.
    list.SetMaterial(nullptr);
}

void UIMesh::WritePositions(const Part& part, std::span<Vertex> corners, std::size_t first) const {
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // The span starts at the part, while origin_ covers the whole mesh, so first is added.
        const Vector2 uv = MapToPage(part.shown, part.source.area, corners_[origin_[first + i]].uv);
        corners[i].u = uv.x;
        corners[i].v = uv.y;
        corners[i].page = part.page;
    }
}

// ---------------------------------------------------------------- letters
// For a vertex of a shadow or an outline, returns the same vertex of the letter itself, so that
// they all move together.
std::uint32_t UIMesh::LetterOf(std::uint32_t corner) const {
    // This gives the first vertex of the letter's quad, so all four corners move by the same
    // amount. With first 12 and count 8, corner 6 is in the quad at 4, and the result is 12.
    // Adding count avoids going below 0, and count itself mustn't be 0.
    const std::uint32_t quad = corner - corner % 4, count = letters_.count;
    const std::uint32_t first = letters_.first % count;
    return letters_.first + (quad % count + count - first) % count;
}

void UIMesh::AlignLettersToPixels(const PixelGrid& grid) {
    if (grid.origin == grid_.origin && grid.pixelsPerUnit == grid_.pixelsPerUnit &&
        grid.upright == grid_.upright)
        return;
    grid_ = grid;
    for (std::size_t i = 0; i < drawn_.size(); ++i) {
        const Vector3 place = corners_[origin_[i]].position,
                      letter = corners_[LetterOf(origin_[i])].position;
        const auto shift = [&](float at, float from) {
            // With an origin of 10.3 and 2 pixels per unit, a letter at 5 falls on pixel 20.3 and
            // moves by -0.15 units. If the grid isn't upright, nothing moves.
            const float pixel = from + at * grid.pixelsPerUnit;
            return grid.upright ? (std::round(pixel) - pixel) / grid.pixelsPerUnit : 0;
        };
        // Starts from the original place, so shifts don't add up from one grid to the next.
        drawn_[i].x = place.x + shift(letter.x, grid.origin.x);
        drawn_[i].y = place.y + shift(letter.y, grid.origin.y);
    }
}
