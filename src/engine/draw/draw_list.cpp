#include "draw_list.h"

#include "engine/draw/pages/pages.h"
#include "material.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace {
// More than any screen needs. A clip never has more planes than this, and ignores any others.
constexpr std::size_t maxPlanes = 28, maxCorners = maxPlanes + 4;

// Multiplies all four channels at once by a factor from 0 to 256 (256: unchanged).
std::uint32_t Scale(std::uint32_t colour, std::uint32_t factor) {
    const std::uint32_t even = (colour & 0xFF00FF) * factor >> 8 & 0xFF00FF;
    const std::uint32_t odd = (colour >> 8 & 0xFF00FF) * factor & 0xFF00FF00;
    return even | odd;
}

Vertex Interpolate(const Vertex& a, const Vertex& b, float part) {
    const auto mix = [part](float from, float to) { return from + (to - from) * part; };
    Vertex v{mix(a.x, b.x), mix(a.y, b.y), mix(a.z, b.z), mix(a.u, b.u), mix(a.v, b.v), a.page, 0};
    for (int shift = 0; shift < 32; shift += 8) {
        const float from = float(a.colour >> shift & 255), to = float(b.colour >> shift & 255);
        v.colour |= std::uint32_t(mix(from, to) + 0.5f) << shift;
    }
    return v;
}

Vector3 PositionOf(const Vertex& v) { return {v.x, v.y, v.z}; }

std::array<Vertex, 4> CornersOf(const Rect& area, const Rect& part, float page, Colour tint) {
    const Vector2 low = area.Low(), high = area.High(), from = part.Low(), to = part.High();
    const std::uint32_t colour = Premultiplied(tint);
    return {{{low.x, low.y, 0, from.x, to.y, page, colour},
             {high.x, low.y, 0, to.x, to.y, page, colour},
             {high.x, high.y, 0, to.x, from.y, page, colour},
             {low.x, high.y, 0, from.x, from.y, page, colour}}};
}
}  // namespace

std::uint32_t Premultiplied(Colour colour) {
    const auto byte = [](float part) {
        return std::uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    };
    const float alpha = colour.a;
    return byte(colour.r * alpha) | byte(colour.g * alpha) << 8 | byte(colour.b * alpha) << 16 |
           byte(alpha) << 24;
}

void DrawList::Clear() {
    vertices_.clear();
    indices_.clear();
    runs_.clear();
    solids_.clear();
    ornamentEdges_.clear();
    state_ = {};
    fog_ = {};
    usesMipmaps_ = false;
}

void DrawList::StartFrom(const DrawList& other) {
    Clear();
    view_ = other.view_;
    planes_ = other.planes_;
    clips_ = other.clips_;
    masks_ = other.masks_;
    StartElement({});
}

void DrawList::Start(const View& view) {
    Clear();
    planes_.clear();
    clips_.assign(1, {0, 0});
    masks_.assign(1, {});
    view_ = view;
    const auto& rows = view.FromWorld().rows;
    for (int axis = 0; axis < 2; ++axis)
        for (const float side : {1.0f, -1.0f}) {
            const auto part = [&](int i) { return rows[3][i] + side * rows[axis][i]; };
            AddPlane(0, {{part(0), part(1), part(2)}, part(3), false});
        }
    clips_[0].count = planes_.size();
    StartElement({});
}

// Merges parallel planes, so that a clip inside another one usually costs no more than a single
// clip.
void DrawList::AddPlane(std::size_t first, Plane plane) {
    const float length = Length(plane.normal);
    if (length == 0) return;
    plane.normal = plane.normal / length;
    plane.distance /= length;
    for (std::size_t i = first; i < planes_.size(); ++i)
        if (Dot(planes_[i].normal, plane.normal) > 0.999999f) {
            if (plane.distance < planes_[i].distance) planes_[i] = plane;
            return;
        }
    if (planes_.size() - first < maxPlanes) planes_.push_back(plane);
}

int DrawList::AddClip(int outer, const Matrix& place, const Rect& area) {
    const std::size_t first = planes_.size();
    const Clip around = clips_[std::size_t(outer)];
    for (std::size_t i = 0; i < around.count; ++i)
        planes_.push_back(Plane(planes_[around.first + i]));
    const Vector3 low = place(area.Low()), high = place(area.High());
    const Vector3 depth = Cross(place.x, place.y);
    const Vector3 right = Cross(place.y, depth), up = Cross(depth, place.x);
    AddPlane(first, {right, -Dot(right, low)});
    AddPlane(first, {-right, Dot(right, high)});
    AddPlane(first, {up, -Dot(up, low)});
    AddPlane(first, {-up, Dot(up, high)});
    clips_.push_back({first, planes_.size() - first});
    return int(clips_.size()) - 1;
}

int DrawList::AddMask(const Texture& shape, const Matrix& place, const Rect& area) {
    const Matrix toUpperLeft{
        {area.width, 0, 0}, {0, -area.height, 0}, {0, 0, 1}, {area.x, area.y + area.height}};
    masks_.push_back({&shape, (place * toUpperLeft).Inverse()});
    return int(masks_.size()) - 1;
}

void DrawList::StartElement(const Matrix& place, const DrawState& state) {
    if (state.isOrnament != state_.isOrnament)
        ornamentEdges_.push_back(std::uint32_t(indices_.size()));
    state_ = state;
    material_ = nullptr;
    blend_ = Blend::Over;
    light_ = 0;
    TakeCaptured();  // drops quads that a failed element has left behind
    SetTransform(place);
}

void DrawList::LightBy(const Texture& lightmap, const Rect& area) {
    light_ = AddMask(lightmap, transform_, area);
}

void DrawList::Move(const Matrix& inside) { SetTransform(transform_ * inside); }

void DrawList::SetTransform(const Matrix& place) {
    transform_ = place;
    const Clip clip = clips_[std::size_t(state_.clip)];
    localPlanes_.resize(clip.count);
    for (std::size_t i = 0; i < clip.count; ++i) {
        const Plane& plane = planes_[clip.first + i];
        localPlanes_[i] = {
            {Dot(plane.normal, place.x), Dot(plane.normal, place.y), Dot(plane.normal, place.z)},
            plane.DepthOf(place.origin),
            plane.cuts};
    }
}

bool DrawList::Sees(Vector3 low, Vector3 high) const {
    return std::ranges::all_of(localPlanes_, [&](const Plane& plane) {
        const Vector3 furthest{plane.normal.x > 0 ? high.x : low.x,
                               plane.normal.y > 0 ? high.y : low.y,
                               plane.normal.z > 0 ? high.z : low.z};
        return plane.DepthOf(furthest) > 0;
    });
}

std::uint32_t DrawList::Tinted(std::uint32_t colour) const {
    if (state_.alpha < 1)
        colour = Scale(colour, std::uint32_t(std::max(state_.alpha, 0.0f) * 256 + 0.5f));
    return blend_ == Blend::Add ? colour & 0xFFFFFF : colour;
}

void DrawList::StartRun(const Texture* texture) {
    const auto same = [&](const Run& run) {
        return !run.mesh && run.texture == texture && run.material == material_ &&
               run.mask == state_.mask && run.light == light_;
    };
    if (!runs_.empty() && !runs_.back().mesh && !runs_.back().count)
        runs_.pop_back();  // nothing in it was visible
    if (runs_.empty() || !same(runs_.back()))
        runs_.push_back({.texture = texture,
                         .material = material_,
                         .mask = state_.mask,
                         .first = std::uint32_t(indices_.size()),
                         .light = light_});
}

void DrawList::Quad(const Rect& area, const Rect& part, float page, Colour tint) {
    Quads(CornersOf(area, part, page, tint));
}

void DrawList::Quad(const Rect& area, const Texture& texture, Colour tint, const Rect& part) {
    Quads(CornersOf(area, part, 0, tint), &texture);
}

std::vector<DrawList::CapturedQuads> DrawList::TakeCaptured() {
    isCapturing_ = false;
    return std::exchange(captured_, {});
}

void DrawList::Quads(std::span<const Vertex> corners, const Texture* texture) {
    if (isCapturing_) {
        if (captured_.empty() || captured_.back().texture != texture)
            captured_.push_back({{}, texture});
        std::vector<Vertex>& kept = captured_.back().corners;
        kept.insert(kept.end(), corners.begin(), corners.end());
        return;
    }
    StartRun(texture);
    for (std::size_t i = 0; i + 4 <= corners.size(); i += 4) AddPolygon(corners.subspan(i, 4));
}

void DrawList::Triangles(std::span<const Vertex> vertices, std::span<const std::uint32_t> indices,
                         const Texture* texture) {
    if (isCapturing_) {
        for (std::size_t i = 0; i + 3 <= indices.size(); i += 3) {
            const Vertex &a = vertices[indices[i]], &b = vertices[indices[i + 1]],
                         &c = vertices[indices[i + 2]];
            Quads(std::array{a, b, c, c}, texture);
        }
        return;
    }
    StartRun(texture);
    for (std::size_t i = 0; i + 3 <= indices.size(); i += 3) {
        const Vertex corners[3] = {vertices[indices[i]], vertices[indices[i + 1]],
                                   vertices[indices[i + 2]]};
        AddPolygon(corners);
    }
}

void DrawList::AddPolygon(std::span<const Vertex> corners) {
    bool cut = false;
    for (const Plane& plane : localPlanes_) {
        std::size_t outside = 0;
        for (const Vertex& corner : corners) outside += plane.DepthOf(PositionOf(corner)) < 0;
        if (outside == corners.size()) return;
        cut |= outside && plane.cuts;
    }
    Vertex kept[maxCorners];
    std::size_t count = 0;
    for (const Vertex& corner : corners) {
        const Vector3 place = transform_(PositionOf(corner));
        kept[count++] = {
            place.x, place.y, place.z, corner.u, corner.v, corner.page, Tinted(corner.colour)};
    }
    if (cut) count = ClipPolygon(kept, count);
    if (const Run& run = runs_.back();
        run.count && !run.texture &&
        Pages::TextureOf(vertices_[indices_[run.first]].page) != Pages::TextureOf(corners[0].page))
        runs_.push_back({.texture = nullptr,
                         .material = run.material,
                         .mask = run.mask,
                         .first = std::uint32_t(indices_.size()),
                         .light = run.light});
    const auto base = std::uint32_t(vertices_.size());
    vertices_.insert(vertices_.end(), kept, kept + count);
    std::uint32_t triangles[3 * maxCorners], *end = triangles;
    for (std::uint32_t i = 2; i < count; ++i)
        for (const std::uint32_t corner : {0u, i - 1, i}) *end++ = base + corner;
    indices_.insert(indices_.end(), triangles, end);
    runs_.back().count = std::uint32_t(indices_.size()) - runs_.back().first;
}

void DrawList::Draw(const Mesh& mesh, const Texture* texture, Colour tint) {
    tint.a *= state_.alpha;
    const bool solid = material_ && material_->IsSolid();
    (solid ? solids_ : runs_)
        .push_back(
            {texture, material_, state_.mask, 0, 0, &mesh, transform_, tint, state_.isOrnament});
}

void DrawList::SetSolidMaterials(const Material& material) {
    for (Run& run : solids_) run.material = &material;
}

bool DrawList::IsInside(int clip, Vector3 place) const {
    const auto [first, count] = clips_[std::size_t(clip)];
    return std::all_of(&planes_[first], &planes_[first] + count,
                       [&](const Plane& plane) { return plane.DepthOf(place) >= 0; });
}

Rect DrawList::PixelBounds() const {
    const auto isMesh = [](const Run& run) { return run.mesh; };
    if (!solids_.empty() || std::ranges::any_of(runs_, isMesh)) return view_.Pixels();
    return PixelBounds(0, indices_.size());
}

Rect DrawList::PixelBounds(std::size_t firstIndex, std::size_t endIndex) const {
    if (firstIndex == endIndex) return {};
    const Rect& pixels = view_.Pixels();
    Vector2 low = pixels.High(), high = pixels.Low();
    for (std::size_t i = firstIndex; i < endIndex; ++i) {
        const Vector3 p = view_.WorldToScreen(PositionOf(vertices_[indices_[i]]));
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    low = {std::max(floorf(low.x), pixels.x), std::max(floorf(low.y), pixels.y)};
    high = {std::min(ceilf(high.x), pixels.High().x), std::min(ceilf(high.y), pixels.High().y)};
    return {low.x, low.y, std::max(high.x - low.x, 0.0f), std::max(high.y - low.y, 0.0f)};
}

// Cuts a convex polygon in world coordinates at the planes of the element's clip.
std::size_t DrawList::ClipPolygon(Vertex* corners, std::size_t count) const {
    const Clip clip = clips_[std::size_t(state_.clip)];
    for (std::size_t p = 0; p < clip.count && count; ++p) {
        const Plane& plane = planes_[clip.first + p];
        if (!plane.cuts) continue;
        Vertex kept[maxCorners];
        std::size_t n = 0;
        for (std::size_t i = 0; i < count; ++i) {
            const Vertex &a = corners[i], &b = corners[(i + 1) % count];
            const float from = plane.DepthOf(PositionOf(a)), to = plane.DepthOf(PositionOf(b));
            if (from >= 0) kept[n++] = a;
            if ((from >= 0) != (to >= 0)) kept[n++] = Interpolate(a, b, from / (from - to));
        }
        std::copy(kept, kept + n, corners);
        count = n;
    }
    return count;
}
