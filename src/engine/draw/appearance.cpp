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
constexpr float worthAPart = 4096;  // pixels that are drawn in the time that one more part takes

template <class T> std::string_view BytesOf(const T* first, std::size_t count = 1) {
    static_assert(std::is_trivially_copyable_v<T>);
    return {reinterpret_cast<const char*>(first), count * sizeof(T)};
}

template <class T> void Put(std::string& to, const T& value) { to += BytesOf(&value); }

void PutContents(std::string& to, const Texture* texture) {
    Put(to, texture ? texture->Contents() : 0);
}

void PutValues(std::string& to, const ShaderValues& values) {
    for (const auto& [name, value, texture] : values.All()) {
        if (!IsReadByShaders(name)) continue;
        to += name;
        Put(to, value);
        PutContents(to, texture.get());
    }
}

std::string LookOf(const DrawList& list, const DrawList::Run& run) {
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
    if (run.mesh) {
        Put(look, run.mesh->Contents());
        Put(look, run.place);
        Put(look, run.tint);
    }
    return look;
}

float SizeOf(const Rect& area) { return area.width * area.height; }

void AddPart(std::vector<Rect>& parts, const Rect& added) {
    if (SizeOf(added) <= 0) return;
    for (Rect& part : parts)
        if (const Rect both = part.Around(added);
            SizeOf(both) <= SizeOf(part) + SizeOf(added) + worthAPart) {
            part = both;
            return;
        }
    parts.push_back(added);
}
}  // namespace

// Whatever reaches behind the camera may be anywhere.
Rect PixelBoundsOf(const DrawList& list, const DrawList::Run& mesh) {
    constexpr float nearest = 0.01f;
    const Rect& pixels = list.SeenFrom().Pixels();
    const Vector3 from = mesh.mesh->Low(), to = mesh.mesh->High();
    Vector2 low = pixels.High(), high = pixels.Low();
    for (int corner = 0; corner < 8; ++corner) {
        const Vector3 p = list.SeenFrom().WorldToScreen(mesh.place(
            {corner & 1 ? to.x : from.x, corner & 2 ? to.y : from.y, corner & 4 ? to.z : from.z}));
        if (p.z < nearest) return pixels;
        low = {std::min(low.x, floorf(p.x)), std::min(low.y, floorf(p.y))};
        high = {std::max(high.x, ceilf(p.x)), std::max(high.y, ceilf(p.y))};
    }
    return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Common(pixels);
}

void Appearance::Start() {
    rest_.clear();
    ornaments_.clear();
    PutValues(rest_, globalShaderValues);
    Put(rest_, drawQuality.renderScale);
    Put(rest_, Pages::Current() ? Pages::Current()->Takeovers() : 0);
}

void Appearance::Add(const DrawList& list, Clear clear, const Colour& background) {
    AddRest(list, clear, background);
    AddOrnaments(list);
}

void Appearance::AddRest(const DrawList& list, Clear clear, const Colour& background) {
    Put(rest_, clear);
    Put(rest_, background);
    Put(rest_, list.SeenFrom().Pixels());
    Put(rest_, list.SeenFrom().FromWorld());
    for (const auto* const runs : {&list.SolidMeshes(), &list.Runs()})
        for (const DrawList::Run& run : *runs) AddRestOf(list, run);
}

void Appearance::AddOrnaments(const DrawList& list) {
    for (const auto* const runs : {&list.SolidMeshes(), &list.Runs()})
        for (const DrawList::Run& run : *runs) AddOrnamentsOf(list, run);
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
        if (!run.ornament) rest_ += LookOf(list, run);
        return;
    }
    const auto& [vertices, indices] = std::tie(list.Vertices(), list.Indices());
    std::string look;
    ForStretches(list, run, false, [&](std::size_t at, std::size_t next) {
        if (look.empty()) look = LookOf(list, run);
        const std::size_t first = indices[at],
                          last = next < indices.size() ? indices[next] : vertices.size();
        rest_ += look;
        rest_ += BytesOf(&vertices[first], last - first);
    });
}

void Appearance::AddOrnamentsOf(const DrawList& list, const DrawList::Run& run) {
    if (run.mesh && !run.ornament) return;
    const std::size_t look = std::hash<std::string>()(LookOf(list, run));
    if (run.mesh) ornaments_.push_back({look, PixelBoundsOf(list, run)});
    const auto& [vertices, indices] = std::tie(list.Vertices(), list.Indices());
    ForStretches(list, run, true, [&](std::size_t at, std::size_t next) {
        for (std::size_t i = at; i < next; i += 3) {
            const Vertex corners[] = {vertices[indices[i]], vertices[indices[i + 1]],
                                      vertices[indices[i + 2]]};
            const std::size_t shape = std::hash<std::string_view>()(BytesOf(corners, 3));
            ornaments_.push_back({shape * 31 + look, list.PixelBounds(i, i + 3)});
        }
    });
}

std::size_t Appearance::Digest() const {
    std::size_t digest = std::hash<std::string>()(rest_);
    for (const Ornament& ornament : ornaments_) digest = digest * 31 + ornament.look;
    return digest;
}

std::vector<Rect> Appearance::ChangesSince(const Appearance& before) const {
    std::vector<Ornament> now = ornaments_, then = before.ornaments_, changed;
    std::ranges::sort(now, {}, &Ornament::look);
    std::ranges::sort(then, {}, &Ornament::look);
    std::ranges::set_symmetric_difference(now, then, std::back_inserter(changed), {},
                                          &Ornament::look, &Ornament::look);
    // Large ones first: most others lie in them.
    std::ranges::sort(changed, std::greater(),
                      [](const Ornament& one) { return SizeOf(one.area); });
    std::vector<Rect> parts;
    for (const Ornament& ornament : changed) AddPart(parts, ornament.area);
    return parts;
}
