#include "particles.h"

#include "engine/node/rectangle.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <utility>

namespace {
constexpr std::size_t maxParticles = 2000;  // per effect; nobody would see more
constexpr float shortestRound = 0.01f;      // of a loop, in seconds

float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }
Vector2 DirectionFromDegrees(float degrees) {
    return {cosf(Radians(degrees)), sinf(Radians(degrees))};
}
Vector3 WithLength(Vector3 way, float length) {
    const float now = Length(way);
    return now > 0 ? way * (length / now) : Vector3();
}
}  // namespace

std::string ToText(const ValueRange& range) {
    return range.low == range.high ? Format("{0}", range.low)
                                   : Format("{0} {1}", range.low, range.high);
}

bool FromText(std::string_view text, ValueRange& range) {
    const char* const end = text.data() + text.size();
    const auto low = std::from_chars(text.data(), end, range.low);
    range.high = range.low;
    if (low.ec != std::errc() || low.ptr == end) return low.ec == std::errc();
    const auto high = std::from_chars(low.ptr + 1, end, range.high);
    return *low.ptr == ' ' && high.ec == std::errc() && high.ptr == end;
}

void ParticleBurst::Members(MemberList& m) {
    m("time", time);
    m("count", count);
}

void Particles::Members(MemberList& m) {
    m("delay", delay);
    m("length", length, "How long new particles appear, in seconds");
    m("loops", loops);
    m("startsFull", startsFull, "Starts as if it had been running for a while");
    m("playsByItself", playsByItself, "Starts whenever it is enabled");
    m("rate", rate, "New particles a second");
    m("bursts", bursts);
    m("start", start);
    m("area", area, "Default: that of the canvas element");
    m("depth", depth, "Of the area, at right angles to its plane");
    m("direction", direction, "90 is up");
    m("spread", spread);
    m("space", space, "The node whose coordinates they fly in; default: their own");
    m("lifetime", lifetime);
    m("speed", speed);
    m("size", size);
    m("turn", turn);
    m("spin", spin, "Degrees a second");
    m("gravity", gravity);
    m("drag", drag, "How quickly the speed decays: after a second, exp(-drag) of it is left");
    m("grows", grows, "A factor for the size, over a particle's life from 0 to 1");
    m("fades", fades, "The same for the alpha");
    m("picture", picture);
    m("colours", colours);
    m("tint", tint);
    m("facesCamera", facesCamera, "For rooms: sizes are then in world units");
    m("blend", blend);
    m("fadesWithGroups", fadesWithGroups);
    m("layer", layer);
    m("order", order);
}

// ---------------------------------------------------------------- starting and stopping
void Particles::Actions(ActionList& a) {
    a("Play", [this] { Play(); });
    a("Stop", [this] { Stop(); });
    a("Clear", [this] { Clear(); });
}

void Particles::OnEnabled() {
    if (playsByItself) Begin();
}

void Particles::Play() {
    for (Particles* const effect : Owner().FindAllBelow<Particles>())
        if (effect->Running()) effect->Begin();
}

void Particles::Stop() {
    for (Particles* const effect : Owner().FindAllBelow<Particles>(Search::All))
        effect->playing_ = false;
}

void Particles::Clear() {
    for (Particles* const effect : Owner().FindAllBelow<Particles>(Search::All))
        effect->RemoveParticles();
}

bool Particles::IsAlive() const {
    return std::ranges::any_of(
        Owner().FindAllBelow<Particles>(Search::All),
        [](const Particles* effect) { return effect->playing_ || !effect->flying_.empty(); });
}

void Particles::Begin() {
    playing_ = true;
    fillsUp_ = startsFull;
    waiting_ = 0;
    time_ = startsFull ? 0 : -delay;
}

void Particles::RemoveParticles() {
    playing_ = false;
    flying_.clear();
}

// ---------------------------------------------------------------- over time
void Particles::OnUpdate() {
    constexpr float step = 0.05f;
    if (std::exchange(fillsUp_, false))  // only now does it have its place on the screen
        for (float t = 0; t < lifetime.high; t += step) Advance(step);
    Advance(frameClock.step);
}

void Particles::Advance(float seconds) {
    for (Particle& particle : flying_) Move(particle, seconds);
    std::erase_if(flying_,
                  [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (!playing_) return;
    const float round = loops ? std::max(length, shortestRound) : length;
    float from = time_;
    time_ += seconds;
    for (; loops && time_ >= round; time_ -= round, from = 0) Emit(from, round, time_ - round);
    Emit(from, std::min(time_, round), std::max(time_ - round, 0.0f));
    playing_ = loops || time_ <= round;
}

// Adds the particles that are due between two times. "ago" is how long ago the second one was.
void Particles::Emit(float from, float to, float ago) {
    for (const ParticleBurst& burst : bursts)
        if (burst.time >= from && (burst.time < to || (burst.time == to && ago > 0)))
            for (int i = 0; i < burst.count; ++i) Add(to - burst.time + ago);
    if (rate <= 0 || to <= 0) return;
    waiting_ += rate * (to - std::max(from, 0.0f));
    for (; waiting_ >= 1; --waiting_) Add((waiting_ - 1) / rate + ago);
}

void Particles::Add(float age) {
    if (flying_.size() >= maxParticles || age >= lifetime.high) return;
    Vector2 way = DirectionFromDegrees(direction + random_.RangeFloat(-spread, spread) / 2);
    const Vector3 place(StartPlace(way), depth > 0 ? random_.RangeFloat(-depth, depth) / 2 : 0);
    const Matrix toSpace =
        space ? space->WorldMatrix().Inverse() * Owner().WorldMatrix() : Matrix();
    const Vector3 velocity = WithLength(toSpace.Direction(way), Pick(speed));
    const int colour = random_.Range(0, std::max(int(colours.size()), 1));
    Particle& added =
        flying_.emplace_back(toSpace(place), velocity, 0.0f, Pick(lifetime), Pick(size), Pick(turn),
                             Pick(spin), colours.empty() ? Colour() : colours[std::size_t(colour)]);
    Move(added, age);
}

Vector2 Particles::StartPlace(Vector2& way) {
    Rect from{-area.x / 2, -area.y / 2, area.x, area.y};
    if (area == Vector2() && Owner().FindRectangle()) from = Owner().GetRectangle().Local();
    const Vector2 middle = from.Middle(), half = from.Size() / 2;
    const float across = random_.RangeFloat(-1, 1), up = random_.RangeFloat(-1, 1);
    switch (start) {
        case ParticleStart::Point: return middle;
        case ParticleStart::Area: return middle + half * Vector2(across, up);
        case ParticleStart::Circle:
            way = DirectionFromDegrees(across * 180);
            return middle + half * way;
        case ParticleStart::Edge: break;
    }
    const bool onSide = random_.GetNextFloat() * (half.x + half.y) < half.y;
    return middle +
           half * (onSide ? Vector2(copysignf(1, across), up) : Vector2(across, copysignf(1, up)));
}

void Particles::Move(Particle& particle, float seconds) const {
    particle.age += seconds;
    particle.velocity += Vector3(gravity * seconds);
    particle.velocity = particle.velocity * expf(-drag * seconds);
    particle.position += particle.velocity * seconds;
    particle.turn += particle.spin * seconds;
}

// ---------------------------------------------------------------- on the screen
void Particles::Draw(DrawList& list) {
    if (flying_.empty() || !picture || picture->pieces.empty()) return;
    static std::vector<Vertex> corners;  // static, to reuse its memory
    corners.clear();
    const float longest = std::max(picture->size.x, picture->size.y);
    const Matrix inSpace = (space ? *space : Owner()).WorldMatrix();
    Vector3 right(1, 0), up(0, 1);
    if (facesCamera) {
        const View& view = list.GetView();
        const auto inWorld = [&view](Vector2 pixels) {
            return WithLength(view.ScreenToWorld({pixels, 1}) - view.ScreenToWorld({0, 0, 1}), 1);
        };
        const Matrix fromWorld = inSpace.Inverse();
        right = fromWorld.Direction(inWorld({100, 0}));
        up = fromWorld.Direction(inWorld({0, 100}));
    }
    for (const Particle& particle : flying_) {
        const float part = particle.age / particle.lifetime;
        const float alpha = fades.Empty() ? 1 : fades(part),
                    scale = grows.Empty() ? 1 : grows(part);
        const Colour colour = particle.colour * tint;
        const Vector2 x = DirectionFromDegrees(particle.turn) * (particle.size * scale / longest);
        AppendPicture(
            corners, *picture,
            {right * x.x + up * x.y, up * x.x - right * x.y, {0, 0, 1}, particle.position},
            colour.WithAlpha(colour.a * alpha));
    }
    if (space) list.Move(Owner().WorldMatrix().Inverse() * inSpace);
    if (!fadesWithGroups) list.IgnoreGroups();
    list.SetBlend(blend);
    list.Quads(corners);
}
