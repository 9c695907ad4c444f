#include "MagicRayMesh.h"

#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>

void MagicRayLook::Members(MemberList& m) {
    m("maxWidth", maxWidth);
    m("quadDist", quadDist);
    m("distanceAnimation", distanceAnimation);
    m("lengthAnimation", lengthAnimation);
    m("rayWidthOverLength", rayWidthOverLength);
    m("alphaCurve", alphaCurve);
    m("animationDuration", animationDuration);
}

void MagicRayMesh::Members(MemberList& m) { m("picture", picture_); }

void MagicRayMesh::AddRay(const MagicRayLook& look, const MagicRayPosition& ray, Colour colour) {
    constexpr int fewest = 5, most = 34;
    const Vector2 head = ray.start + (ray.end - ray.start) * std::clamp(ray.distance, 0.0f, 1.0f);
    const Vector2 tail = head + (ray.start - head) * std::clamp(ray.length, 0.0f, 1.0f);
    const float length = Length(head - tail);
    if (length < 1e-5f) return;
    const Vector2 side = GetNormal(head - tail) * look.maxWidth;
    const std::uint32_t tint = Premultiplied(colour);
    // The light fades towards both ends, where the strip would otherwise have visible corners.
    const auto add = [&](float along, float way) {
        const Vector2 place =
            tail + (head - tail) * along + side * (way * look.rayWidthOverLength(along));
        const bool isEnd = along <= 0 || along >= 1;
        corners_.push_back({place.x, place.y, 0, along, (way + 1) / 2, 0, isEnd ? 0 : tint});
    };
    const int count =
        std::clamp(int(std::ceil(length / std::max(look.quadDist, 0.01f))), fewest, most);
    for (int quad = 0; quad < count; ++quad) {
        const float from = float(quad) / float(count), to = float(quad + 1) / float(count);
        add(from, 1);
        add(to, 1);
        add(to, -1);
        add(from, -1);
    }
}

void MagicRayMesh::Draw(DrawList& list) {
    if (corners_.empty() || !picture_ || picture_->pieces.empty()) return;
    const Rect& part = picture_->pieces[0].part;
    static std::vector<Vertex> shown;  // static, to reuse its memory
    shown = corners_;
    for (Vertex& corner : shown) {
        corner.u = part.x + part.width * corner.u;
        corner.v = part.y + part.height * corner.v;
        corner.page = picture_->Page();
    }
    list.SetBlend(Blend::Add);
    list.Quads(shown);
}
