/*
 * Changes a filled mesh in place: bends it, fades it, cuts it off, puts copies below it or tapers
 * it. Bending and fading work on single vertices within the mesh's bounds. Cutting needs quads of
 * four vertices, and the shadow needs finished triangle lists because it duplicates them.
 */
#include "Modifiers.h"

#include "Strokes.h"
#include "Taper.h"
#include "ui/toolkit/elements/SameValue.h"

#include <array>
#include <cmath>

// ---------------------------------------------------------------- bending
void UICurveModifier::Members(MemberList& m) {
    m("height", height_);
    m("width", width_);
}

void UICurveModifier::Modify(MeshData& mesh) {
    Vector2 min, max;
    mesh.GetMinMax(min, max);
    // A set width is centred on the widget: 100 on a mesh from 0 to 40 gives an arc from -30 to
    // 70.
    if (width_ > 1e-5f) {
        const float middle = (min.x + max.x) / 2;
        min.x = middle - width_ / 2;
        max.x = middle + width_ / 2;
    }
    const float width = max.x - min.x;
    for (Vector3& corner : mesh.verts) {
        // Half a sine wave, so the ends stay in place and the middle rises by the full height.
        // With height 10, a corner at a quarter of the width rises by about 7.1. Corners outside a
        // narrower arc move the other way.
        if (width > 0) corner.y += height_ * sinf((corner.x - min.x) / width * 3.1415927f);
        corner.z = 0;
    }
}

// ---------------------------------------------------------------- dissolving
void UIDissolveModifier::Members(MemberList& m) {
    m("progress", progress_);
    m("dissolveWidth", dissolveWidth_);
}

void UIDissolveModifier::Modify(MeshData& mesh) {
    // Avoids a division by zero below and leaves the widget as it is, whatever the progress.
    if (dissolveWidth_ == 0) return;
    Vector2 min, max;
    mesh.GetMinMax(min, max);
    const float edge = progress_ * (max.x - min.x);
    // Alpha rises from 0 at the edge to its full value one dissolveWidth further right. With the
    // edge at 100 and a width of 20, a corner at 110 keeps half its alpha.
    for (std::size_t i = 0; i < mesh.colors.size(); ++i)
        mesh.colors[i].a *= std::clamp((mesh.verts[i].x - edge) / dissolveWidth_, 0.0f, 1.0f);
}

// ---------------------------------------------------------------- cutting off
namespace {
// The corners of a quad by their position. Letters start at the lower left corner, sprites at the
// upper right one. Both continue clockwise.
struct QuadCorners {
    std::size_t topRight, bottomRight, bottomLeft, topLeft;
};

QuadCorners CornersAt(const MeshData& mesh, std::size_t first) {
    // A letter's first corner is at the left and its third at the right; for a sprite it is the
    // other way round.
    const bool isLetter = mesh.verts[first].x < mesh.verts[first + 2].x;
    return isLetter ? QuadCorners{first + 2, first + 3, first, first + 1}
                    : QuadCorners{first, first + 1, first + 2, first + 3};
}

void Hide(MeshData& mesh, const QuadCorners& quad) {
    for (const std::size_t corner :
         {quad.topRight, quad.bottomRight, quad.bottomLeft, quad.topLeft}) {
        mesh.colors[corner].a = 0;
        // Puts all corners on one point, so the quad has no area left.
        mesh.verts[corner] = mesh.verts[quad.topLeft];
    }
}

void MoveTowards(MeshData& mesh, std::size_t corner, std::size_t from, float part) {
    mesh.verts[corner] = mesh.verts[from] + part * (mesh.verts[corner] - mesh.verts[from]);
    // The texture coordinate moves by the same fraction as the corner, so the picture is cut off
    // and not squeezed.
    mesh.uvs[corner] = LerpNoClamp(mesh.uvs[from], mesh.uvs[corner], part);
}

// Cuts the quad off at end, along an axis. The first corner of each pair moves towards the second
// one.
void CutQuad(MeshData& mesh, const QuadCorners& quad, int axis, float end) {
    // Along x, the right corners move towards the left ones; along y, the top corners move towards
    // the bottom ones.
    const std::array<std::size_t, 4> pairs =
        axis == 0 ? std::array{quad.topRight, quad.topLeft, quad.bottomRight, quad.bottomLeft}
                  : std::array{quad.topRight, quad.bottomRight, quad.topLeft, quad.bottomLeft};
    const auto place = [&](std::size_t corner) { return Vector2(mesh.verts[corner])[axis]; };
    const float high = place(pairs[0]), low = place(pairs[1]);
    if (low > end) return Hide(mesh, quad);
    // A quad that ends before the cut stays whole. One without extent, such as a hidden one, would
    // divide by zero below.
    if (high < end || high == low) return;
    // For a quad from 0 to 80 and a cut at 60, 0.75 of it remains.
    const float part = std::clamp((end - low) / (high - low), 0.0f, 1.0f);
    MoveTowards(mesh, pairs[0], pairs[1], part);
    MoveTowards(mesh, pairs[2], pairs[3], part);
}
}  // namespace

void UIFillModifier::Members(MemberList& m) {
    m("fillAmount", fillAmount_);
    m("fillAmountVertical", fillAmountVertical_);
}

void UIFillModifier::Modify(MeshData& mesh) {
    // The cut changes position, texture coordinate and alpha by the same index, so all three lists
    // must match.
    if (mesh.uvs.size() != mesh.verts.size() || mesh.colors.size() != mesh.verts.size()) return;
    Vector2 min, max;
    mesh.GetMinMax(min, max);
    const Vector2 end = min + (max - min) * Vector2{fillAmount_, fillAmountVertical_};
    for (std::size_t first = 0; first + 4 <= mesh.verts.size(); first += 4) {
        const QuadCorners quad = CornersAt(mesh, first);
        CutQuad(mesh, quad, 0, end.x);
        CutQuad(mesh, quad, 1, end.y);
    }
}

// ---------------------------------------------------------------- outline and shadow
void UIShadowModifier::Members(MemberList& m) {
    m("shadow", shadow_);
    m("stroke", stroke_);
    m("strokeColor", strokeColor_);
    m("shadowColor", shadowColor_);
}

bool UIShadowModifier::ShadowEnabled() const { return !IsZero(shadow_); }
bool UIShadowModifier::StrokeEnabled() const {
    return std::fabs(stroke_) >= 8 * std::numeric_limits<float>::denorm_min();
}

// Draws the copy below everything that is already there.
static void AddCopy(MeshData& mesh, std::size_t corners, const std::vector<std::size_t>& indices,
                    Vector2 offset, const Colour& colour) {
    // Reads only the original corners, even when earlier copies already follow them.
    for (std::size_t i = 0; i < corners; ++i) {
        mesh.verts.push_back(mesh.verts[i] + Vector3(offset));
        if (i < mesh.uvs.size()) mesh.uvs.push_back(mesh.uvs[i]);
        // A shadow colour with alpha 0.5 gives 0.25 times the alpha of the corner, so faded
        // corners have faded copies.
        if (i < mesh.colors.size())
            mesh.colors.push_back(colour.WithAlpha(mesh.colors[i].a * colour.a * colour.a));
    }
    for (std::size_t i = 0; i < indices.size(); ++i) {
        MeshData::Indices& all = mesh.GetIndices(int(i));
        // The front of the list holds the latest copy, if there is one. With 4 corners, the first
        // copy uses vertices 4 to 7; the second reads those indices, adds 4 and gets 8 to 11, the
        // vertices just added.
        MeshData::Indices copy(all.begin(), all.begin() + std::ptrdiff_t(indices[i]));
        for (std::uint32_t& index : copy) index += std::uint32_t(corners);
        all.insert(all.begin(), copy.begin(), copy.end());
    }
}

void UIShadowModifier::Modify(MeshData& mesh) {
    if (mesh.IsEmpty() || Owner().scale.x == 0 || Owner().scale.y == 0) return;
    // Must come before the sizes are taken, or the copies would have no triangles to duplicate.
    mesh.AddTrisAutomatically();
    const std::size_t corners = mesh.verts.size();
    std::vector<std::size_t> indices;
    for (int i = 0; i < mesh.numSubmeshes; ++i) indices.push_back(mesh.GetIndices(i).size());
    if (StrokeEnabled())
        for (const Vector2 offset : StrokeOffsets({stroke_, stroke_}))
            AddCopy(mesh, corners, indices, offset, strokeColor_);
    // Goes in last and therefore lies below the outline as well. The y is negated because the
    // shadow counts downwards and the mesh upwards.
    if (ShadowEnabled()) AddCopy(mesh, corners, indices, {shadow_.x, -shadow_.y}, shadowColor_);
}

// ---------------------------------------------------------------- tapering
void UITaperModifier::Members(MemberList& m) { m("height", height_); }
void UITaperModifier::Modify(MeshData& mesh) { Taper(mesh, height_); }
