#include "VisualMagicRaySystem.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualMagicRaySystem::Members(MemberList& m) {
    m("picture", picture_);
    m("defaultColor", defaultColor_);
    m("maxWidth", maxWidth_);
    m("quadDist", quadDist_);
    m("animationDuration", animationDuration_);
    m("distanceAnimation", distanceAnimation_);
    m("lengthAnimation", lengthAnimation_);
    m("alphaCurve", alphaCurve_);
    m("rayWidthOverLength", rayWidthOverLength_);
}

void VisualMagicRaySystem::StartRay(const VisualPiece& magic, VisualPiece& target, float delay,
                                    Colour colour) {
    rays_.push_back({Vector2(magic.Owner().position), Vector2(target.Owner().position),
                     target.Owner(), delay, 0, colour});
}

void VisualMagicRaySystem::RunDelayed(float seconds, std::function<void()> action) {
    fiberRunner_.Run(FiberHelper::RunDelayed(seconds, std::move(action)));
}

void VisualMagicRaySystem::OnUpdate() {
    fiberRunner_.Step();
    for (Ray& ray : rays_) {
        (ray.delay > 0 ? ray.delay : ray.time) +=
            ray.delay > 0 ? -frameClock.step : frameClock.step;
        if (ray.target) ray.to = Vector2(ray.target->position);
    }
    std::erase_if(rays_, [this](const Ray& ray) { return ray.time >= animationDuration_; });
}

void VisualMagicRaySystem::Draw(DrawList& list) {
    if (rays_.empty() || !picture_ || picture_->pieces.empty()) return;
    std::vector<Vertex> corners;
    for (const Ray& ray : rays_)
        if (ray.delay <= 0) AddRay(ray, corners);
    list.SetBlend(Blend::Add);
    list.Quads(corners);
}

// The picture lies across the ray; along it, all of its columns are alike.
void VisualMagicRaySystem::AddRay(const Ray& ray, std::vector<Vertex>& corners) const {
    const float progress = std::clamp(ray.time / animationDuration_, 0.0f, 1.0f);
    const Vector2 head =
        ray.from + (ray.to - ray.from) * std::clamp(distanceAnimation_(progress), 0.0f, 1.0f);
    const Vector2 tail =
        head + (ray.from - head) * std::clamp(lengthAnimation_(progress), 0.0f, 1.0f);
    const float length = Length(head - tail);
    if (length < 1e-5f) return;
    const Vector2 side = GetNormal(head - tail);
    const std::uint32_t colour = Premultiplied(ray.colour.WithAlpha(alphaCurve_(progress)));
    const Rect& part = picture_->pieces[0].part;
    const float page = picture_->Page(), middle = (part.x + part.High().x) / 2;
    const auto add = [&](float along, float way, float v) {
        const Vector2 place =
            tail + (head - tail) * along + side * (way * maxWidth_ * rayWidthOverLength_(along));
        corners.push_back({place.x, place.y, 0, middle, v, page, colour});
    };
    const int count = std::clamp(int(std::ceil(length / std::max(quadDist_, 0.01f))), 5, 34);
    for (int quad = 0; quad < count; ++quad) {
        const float from = float(quad) / float(count), to = float(quad + 1) / float(count);
        add(from, 1, part.y);
        add(to, 1, part.y);
        add(to, -1, part.High().y);
        add(from, -1, part.High().y);
    }
}
