#include "appearance.h"

#include "engine/draw/pages/pages.h"
#include "material.h"
#include "mesh.h"
#include "quality.h"
#include "shaders.h"
#include "texture.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <type_traits>

namespace {
constexpr float costPerPart = 4096;  // cost of one more part, in pixels drawn in the same time

template <class T> std::string_view BytesOf(const T* first, std::size_t count = 1) {
    static_assert(std::is_trivially_copyable_v<T>);
    return {reinterpret_cast<const char*>(first), count * sizeof(T)};
}

template <class T> void Put(std::string& to, const T& value) { to += BytesOf(&value); }

void PutContents(std::string& to, const Texture* texture) {
    Put(to, texture ? texture->ContentsId() : 0);
}

void PutValues(std::string& to, const ShaderValues& values) {
    for (const auto& [name, value, texture] : values.All()) {
        if (!IsReadByShaders(name)) continue;
        to += name;
        Put(to, value);
        PutContents(to, texture.get());
    }
}

std::string DescribeRun(const DrawList& list, const DrawList::Run& run) {
    std::string look;
    PutContents(look, run.texture);
    if (run.material) {
        look += run.material->Shader();
        PutValues(look, *run.material);
    }
    if (run.mask) {
        const DrawList::Mask& mask = list.MaskOf(run);
        PutContents(look, mask.texture);
        Put(look, mask.fromWorld);
    }
    if (run.light) {
        const DrawList::Mask& light = list.LightOf(run);
        PutContents(look, light.texture);
        Put(look, light.fromWorld);
    }
    if (run.mesh) {
        Put(look, run.mesh->ContentsId());
        Put(look, run.transform);
        Put(look, run.tint);
    }
    return look;
}

float SizeOf(const Rect& area) { return area.width * area.height; }

// Merges parts that overlap, because transparent things would be drawn twice there. Also merges
// parts that are cheaper to draw as one.
void AddPart(std::vector<Rect>& parts, Rect added) {
    if (SizeOf(added) <= 0) return;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const Rect both = parts[i].UnionWith(added);
        if (!parts[i].Intersects(added) &&
            SizeOf(both) > SizeOf(parts[i]) + SizeOf(added) + costPerPart)
            continue;
        if (both == parts[i]) return;
        added = both;
        parts.erase(parts.begin() + std::ptrdiff_t(i));
        i = std::size_t(-1);  // it may touch others now
    }
    parts.push_back(added);
}
}  // namespace

// A mesh that reaches behind the camera may be anywhere on the screen.
Rect PixelBoundsOf(const DrawList& list, const DrawList::Run& mesh) {
    constexpr float nearest = 0.01f;
    const Rect& pixels = list.GetView().Pixels();
    const Vector3 from = mesh.mesh->Low(), to = mesh.mesh->High();
    Vector2 low = pixels.High(), high = pixels.Low();
    for (int corner = 0; corner < 8; ++corner) {
        const Vector3 p = list.GetView().WorldToScreen(mesh.transform(
            {corner & 1 ? to.x : from.x, corner & 2 ? to.y : from.y, corner & 4 ? to.z : from.z}));
        if (p.z < nearest) return pixels;
        low = {std::min(low.x, floorf(p.x)), std::min(low.y, floorf(p.y))};
        high = {std::max(high.x, ceilf(p.x)), std::max(high.y, ceilf(p.y))};
    }
    return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Intersection(pixels);
}

void Appearance::Start() {
    frame_.clear();
    rest_.clear();
    ornaments_.clear();
    pieces_.clear();
    PutValues(frame_, globalShaderValues);
    Put(frame_, drawQuality.renderScale);
    Put(frame_, Pages::Current() ? Pages::Current()->ReuseCount() : 0);
}

void Appearance::Add(const DrawList& list, Clear clear, const Colour& background) {
    AddRest(list, clear, background);
    AddOrnaments(list);
}

void Appearance::AddRest(const DrawList& list, Clear clear, const Colour& background) {
    Put(frame_, clear);
    Put(frame_, background);
    Put(frame_, list.GetView().Pixels());
    Put(frame_, list.GetView().FromWorld());
    if (const Fog& fog = list.GetFog(); fog.isOn) {
        Put(frame_, fog.colour);
        Put(frame_, fog.start);
        Put(frame_, fog.end);
    }
    for (const auto* const runs : {&list.SolidMeshes(), &list.Runs()})
        for (const DrawList::Run& run : *runs) AddRestOf(list, run);
}

void Appearance::AddOrnaments(const DrawList& list) {
    for (const auto* const runs : {&list.SolidMeshes(), &list.Runs()})
        for (const DrawList::Run& run : *runs) AddPiecesOf(list, run, true, ornaments_);
}

// Starts with a marker, so that a piece that has moved from one list to another counts as changed.
void Appearance::AddPieces(const DrawList& list) {
    pieces_.push_back({0, list.GetView().Pixels()});
    for (const auto* const runs : {&list.SolidMeshes(), &list.Runs()})
        for (const DrawList::Run& run : *runs) AddPiecesOf(list, run, false, pieces_);
}

template <class Call> void Appearance::ForStretches(const DrawList& list, const DrawList::Run& run,
                                                    bool ornaments, const Call& call) {
    const std::vector<std::uint32_t>& edges = list.OrnamentEdges();
    const std::size_t end = run.first + run.count;
    for (std::size_t at = run.first, next; at < end; at = next) {
        const auto edge = std::ranges::upper_bound(edges, at);
        next = edge == edges.end() ? end : std::min<std::size_t>(end, *edge);
        if (((edge - edges.begin()) % 2 != 0) == ornaments) call(at, next);
    }
}

void Appearance::AddRestOf(const DrawList& list, const DrawList::Run& run) {
    if (run.mesh) {
        if (!run.isOrnament) rest_ += DescribeRun(list, run);
        return;
    }
    const auto& [vertices, indices] = std::tie(list.Vertices(), list.Indices());
    std::string look;
    ForStretches(list, run, false, [&](std::size_t at, std::size_t next) {
        if (look.empty()) look = DescribeRun(list, run);
        const std::size_t first = indices[at],
                          last = next < indices.size() ? indices[next] : vertices.size();
        rest_ += look;
        rest_ += BytesOf(&vertices[first], last - first);
    });
}

void Appearance::AddPiecesOf(const DrawList& list, const DrawList::Run& run, bool ornaments,
                             std::vector<Piece>& pieces) {
    if (run.mesh && run.isOrnament != ornaments) return;
    const std::size_t look = std::hash<std::string>()(DescribeRun(list, run));
    if (run.mesh) pieces.push_back({look, PixelBoundsOf(list, run)});
    const auto& [vertices, indices] = std::tie(list.Vertices(), list.Indices());
    ForStretches(list, run, ornaments, [&](std::size_t at, std::size_t next) {
        for (std::size_t i = at; i < next; i += 3) {
            const Vertex corners[] = {vertices[indices[i]], vertices[indices[i + 1]],
                                      vertices[indices[i + 2]]};
            const std::size_t shape = std::hash<std::string_view>()(BytesOf(corners, 3));
            pieces.push_back({shape * 31 + look, list.PixelBounds(i, i + 3)});
        }
    });
}

std::size_t Appearance::Digest() const {
    std::size_t digest = std::hash<std::string>()(frame_) * 31 + std::hash<std::string>()(rest_);
    for (const Piece& ornament : ornaments_) digest = digest * 31 + ornament.hash;
    return digest;
}

// Equal pieces only count as unchanged if they are in the same order, because otherwise something
// else is in front.
bool Appearance::AddChangedPieces(const Appearance& before, std::vector<Piece>& changed) const {
    if (DiffersOnlyInOrnaments(before)) return true;
    if (!HasSameView(before) || pieces_.empty() || before.pieces_.empty()) return false;
    std::vector<std::pair<std::size_t, std::size_t>> places;  // hash and index of each, sorted
    for (std::size_t i = 0; i < before.pieces_.size(); ++i)
        places.emplace_back(before.pieces_[i].hash, i);
    std::ranges::sort(places);
    std::size_t next = 0;  // all pieces before it are dealt with
    for (const Piece& piece : pieces_) {
        const auto same = std::ranges::lower_bound(places, std::pair(piece.hash, next));
        if (same == places.end() || same->first != piece.hash) {
            changed.push_back(piece);
            continue;
        }
        for (; next < same->second; ++next) changed.push_back(before.pieces_[next]);
        ++next;
    }
    changed.insert(changed.end(), before.pieces_.begin() + std::ptrdiff_t(next),
                   before.pieces_.end());
    return true;
}

std::vector<Rect> Appearance::ChangesSince(const Appearance& before, const Rect& whole) const {
    std::vector<Piece> now = ornaments_, then = before.ornaments_, changed;
    std::ranges::sort(now, {}, &Piece::hash);
    std::ranges::sort(then, {}, &Piece::hash);
    std::ranges::set_symmetric_difference(now, then, std::back_inserter(changed), {}, &Piece::hash,
                                          &Piece::hash);
    if (!AddChangedPieces(before, changed)) return {whole};
    // Large pieces first, because most of the others are inside them.
    std::ranges::sort(changed, std::greater(), [](const Piece& one) { return SizeOf(one.area); });
    std::vector<Rect> parts;
    float cost = 0;
    for (const Piece& piece : changed) AddPart(parts, piece.area);
    for (const Rect& part : parts) cost += SizeOf(part) + costPerPart;
    return cost < SizeOf(whole) ? parts : std::vector{whole};
}
