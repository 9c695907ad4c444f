// Many small pictures that fly about: sparks, dust, leaves, confetti. On a canvas and in the world.
//
//   Particles: { picture: "effects/star", bursts: [{ count: 20 }], length: 0.1,
//                lifetime: "0.5 0.9", speed: "200 500", spread: 360, gravity: "0 -900",
//                size: "20 50", fades: { … } }
#pragma once
#include "engine/draw/cameras/sprite.h"
#include "engine/node/node.h"
#include "foundation/random/random.h"
#include "foundation/values/curve.h"
#include "particle_effect.h"

// Each particle gets a random value in this range. "5" is always 5.
struct ValueRange {
    float low = 0, high = 0;
    bool operator==(const ValueRange&) const = default;
};
std::string ToText(const ValueRange& range);
bool FromText(std::string_view text, ValueRange& range);

NAMED_ENUM(ParticleStart, Point, Area, Edge, Circle)

struct ParticleBurst {
    float time = 0;
    int count = 10;
    void Members(MemberList& m);
};

// Angles are in degrees. Lengths are in units of the node in whose space the particles fly, except
// those of the area, which are in units of the component's own node, and sizes with facesCamera.
class Particles : public Component, public IVisible, public IParticleEffect {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnEnabled() override;
    void OnDisabled() override { RemoveParticles(); }
    void OnUpdate() override;
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override { return {layer.number, order}; }

    // These also apply to the effects below the node. Play skips those that are disabled.
    void Play();
    void Stop();   // particles that are flying continue
    void Clear();  // also removes all particles
    bool IsAlive() const override;

    std::size_t Count() const { return flying_.size(); }

    // ---- when particles appear
    float delay = 0, length = 1;  // seconds
    bool loops = false;
    bool startsFull = false;  // as if it had been running for a while
    bool playsByItself = true;
    float rate = 0;  // new particles a second
    std::vector<ParticleBurst> bursts;

    // ---- where they start; an area without a size is that of the canvas element
    ParticleStart start = ParticleStart::Point;
    Vector2 area;
    float depth = 0;                   // of the area, at right angles to its plane
    float direction = 90, spread = 0;  // 90 is up; with Circle, particles fly away from its middle
    Ref<Node> space;                   // null: they move with their own node

    // ---- how they fly
    ValueRange lifetime{1, 1}, speed, size{40, 40}, turn, spin;
    Vector2 gravity;
    float drag = 0;      // fraction of the current speed that is lost per second
    Curve grows, fades;  // factors for size and alpha, over a particle's life from 0 to 1

    // ---- how they look
    const Picture* picture = nullptr;
    std::vector<Colour> colours;  // each particle gets one of these
    Colour tint;                  // for all particles; may change at any time
    bool facesCamera = false;     // turns particles to the camera; sizes are then in world units
    Blend blend = Blend::Over;
    bool fadesWithGroups = true;
    SortingLayer layer;  // in the world
    int order = 0;

private:
    struct Particle {
        Vector3 position, velocity;
        float age, lifetime, size, turn, spin;
        Colour colour;
    };

    void Begin();
    void RemoveParticles();
    void Advance(float seconds);
    void Emit(float from, float to, float ago);
    void Add(float age);
    void Move(Particle& particle, float seconds) const;
    Vector2 StartPlace(Vector2& way);
    float Pick(const ValueRange& range) { return random_.RangeFloat(range.low, range.high); }

    std::vector<Particle> flying_;
    bool playing_ = false, fillsUp_ = false;
    float time_ = 0;                      // in this round; negative during the delay
    float waiting_ = 0;                   // fraction of the next particle, from the rate
    SeededRandom random_{int(Number())};  // its own, so that effects never influence the game
};
