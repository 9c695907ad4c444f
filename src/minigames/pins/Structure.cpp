#include "Structure.h"

#include <algorithm>

namespace pins {
namespace {
constexpr Vector2 gravity{0, -14};
constexpr float pinSpeed = 12;        // units per second
constexpr float fireReach = 0.1f;     // from surface to surface
constexpr float thickFinger = 0.55f;  // a pin can be tapped from this far away
constexpr float spotSize = 0.03f;     // coal that stays within this lies still
constexpr float softest = 1;          // speed of the softest hit with a sound
}  // namespace

// ---------------------------------------------------------------- pins
// Pins have no friction, so that they don't drag any coal along.
Pin::Pin(physics::World& world, std::string name, Vector2 tip, Vector2 ring)
    : name_(std::move(name)),
      tip_(tip),
      ring_(ring),
      body_(world.Add({.moves = physics::Moves::ByOrder,
                       .position = (tip + ring) / 2,
                       .angle = physics::AngleOf(ring - tip)})) {
    body_.AddBox({}, {Length(ring - tip), pinThickness}, 0, {.friction = 0});
}

void Pin::PullPin() {
    if (std::exchange(isMoving_, true)) return;
    body_.SetVelocity((ring_ - tip_) / Length(ring_ - tip_) * pinSpeed);
    OnPinPulled.Raise();
}

bool Pin::IsOut() const { return moved_ >= Length(ring_ - tip_); }

// A pin that is out no longer blocks anything.
void Pin::Step(float seconds) {
    if (!isMoving_) return;
    moved_ += pinSpeed * seconds;
    if (IsOut() && body_.IsEnabled()) body_.SetEnabled(false);
}

// ---------------------------------------------------------------- stoves
ObjectsCollector::ObjectsCollector(physics::World& world, const LevelStove& stove)
    : mouth_(PointAt(stove.at)), accepted_(stove.takes) {
    physics::Body body = world.Add({.moves = physics::Moves::Never, .position = mouth_});
    area_ = body.AddBox({}, {mouthWidth, 0.04f}, 0, {.isSensor = true});
}

// ---------------------------------------------------------------- coal
// Coal rolls and has little friction, so that heaps don't get stuck in funnels.
CollectableObject::CollectableObject(physics::World& world, const LevelCoal& coal)
    : body_(world.Add(
          {.position = PointAt(coal.at), .damping = 0.05f, .angularDamping = 0.4f, .owner = this})),
      collectableType_(coal.burning ? CollectableObjectType::BurningCoal
                                    : CollectableObjectType::Coal),
      conversionType_(coal.burning ? CollectableObjectType::None
                                   : CollectableObjectType::BurningCoal) {
    body_.AddCircle({}, coalRadius,
                    {.friction = 0.05f, .bounciness = 0.1f, .reportsTouches = true});
}

Vector2 CollectableObject::Position() const { return body_.Position(); }
float CollectableObject::Angle() const { return body_.Angle(); }

void CollectableObject::Convert() {
    collectableType_ = std::exchange(conversionType_, CollectableObjectType::None);
    Converted.Raise();
}

void CollectableObject::Leave(bool collected) {
    isOut_ = true;
    isCollected_ = collected;
    body_.SetEnabled(false);
    (collected ? OnObjectCollected : OnFailedToCollectObject).Raise();
}

// ---------------------------------------------------------------- the world
Structure::Structure(const PullThePinsLevel& level) : world_(gravity) {
    for (const Numbers& wall : level.walls) AddWall(wall);
    for (const auto& [name, line] : level.pins)
        pins_.emplace_back(world_, name, PointAt(line), PointAt(line, 1));
    for (const LevelStove& stove : level.stoves) collectors_.emplace_back(world_, stove);
    for (const LevelCoal& coal : level.coal) objects_.emplace_back(world_, coal);
}

void Structure::AddWall(const Numbers& points) {
    physics::Body body = world_.Add({.moves = physics::Moves::Never});
    for (std::size_t i = 0; i < points.size() / 2; ++i) {
        const Vector2 to = PointAt(points, i);
        body.AddCircle(to, wallThickness / 2, {.friction = 0.05f});
        if (i == 0) continue;
        const Vector2 from = PointAt(points, i - 1);
        if (from != to)
            body.AddBox((from + to) / 2, {Length(to - from), wallThickness},
                        physics::AngleOf(to - from), {.friction = 0.05f});
    }
}

void Structure::Step() {
    for (Pin& pin : pins_) pin.Step(stepSeconds);
    world_.Step(stepSeconds);
    RaiseHitEvents();
    SpreadConversions();
    Collect();
    CountStillSteps();
}

void Structure::RaiseHitEvents() {
    for (const physics::Touch& touch : world_.NewTouches()) {
        const auto* const object = static_cast<const CollectableObject*>(touch.reporter.GetOwner());
        const float speed = Length(object->body_.Velocity());
        if (speed > softest && !touch.other.IsSensor()) object->Hit.Raise(speed);
    }
}

// Fire spreads through a whole chain in a single step.
void Structure::SpreadConversions() {
    constexpr float reach = 2 * coalRadius + fireReach;
    for (bool spreads = true; spreads;) {
        spreads = false;
        for (CollectableObject& one : objects_)
            for (const CollectableObject& other : objects_) {
                if (one.IsOut() || other.IsOut() ||
                    one.ConversionCollectableType() != other.CollectableType() ||
                    Length(one.Position() - other.Position()) > reach)
                    continue;
                one.Convert();
                spreads = true;
                break;
            }
    }
}

// If two stoves overlap, the first one decides.
void Structure::Collect() {
    for (ObjectsCollector& stove : collectors_)
        for (const physics::Shape& shape : world_.FindOverlapping(stove.area_)) {
            auto* const object = static_cast<CollectableObject*>(shape.GetOwner());
            if (!object || object->IsOut()) continue;
            const bool takes = stove.Accepts(object->CollectableType());
            stove.taken_ += takes;
            object->Leave(takes);
        }
    for (CollectableObject& object : objects_)
        if (!object.IsOut() && object.Position().y < lostBelow) object.Leave(false);
}

// Many discs in a heap never stop trembling, although they stay where they are. A disc that starts
// to roll is just as slow, but is pushed to the same side all the time.
bool CollectableObject::IsStill() {
    const Vector2 push = body_.Velocity() - std::exchange(velocity_, body_.Velocity());
    pushedSteps_ = Dot(push, std::exchange(push_, push)) > 0 ? pushedSteps_ + 1 : 0;
    if (Length(Position() - spot_) < spotSize) return pushedSteps_ < stepsToRest;
    spot_ = Position();
    return false;
}

void Structure::CountStillSteps() {
    bool isStill =
        std::ranges::none_of(pins_, [](const Pin& pin) { return pin.IsPulled() && !pin.IsOut(); });
    for (CollectableObject& object : objects_)
        if (!object.IsOut() && !object.IsStill()) isStill = false;
    stillSteps_ = isStill ? stillSteps_ + 1 : 0;
    if (stillSteps_ != stepsToRest) return;
    for (CollectableObject& object : objects_)
        if (!object.IsOut()) object.body_.Sleep();
}

void Structure::StepUntilStill() {
    constexpr int mostSteps = 1500;
    stillSteps_ = 0;
    for (int i = 0; i < mostSteps && !IsStill() && GetState() == GameState::Playing; ++i) Step();
}

// ---------------------------------------------------------------- state
GameState Structure::GetState() const {
    if (decided_ != GameState::Playing) return decided_;
    if (CollectedAmount() == int(objects_.size())) return GameState::ObjectsCollected;
    const bool anyLost = std::ranges::any_of(objects_, [](const CollectableObject& object) {
        return object.IsOut() && !object.IsCollected();
    });
    return anyLost ? GameState::FailedToCollectObjects : GameState::Playing;
}

int Structure::CollectedAmount() const {
    return int(std::ranges::count_if(objects_, &CollectableObject::IsCollected));
}

int Structure::LeftAmount(CollectableObjectType type) const {
    return int(std::ranges::count_if(objects_, [type](const CollectableObject& object) {
        return !object.IsOut() && object.CollectableType() == type;
    }));
}

Pin* Structure::FindPin(std::string_view name) {
    const auto found = std::ranges::find(pins_, name, &Pin::Name);
    return found == pins_.end() ? nullptr : &*found;
}

Pin* Structure::FindPinUnder(Vector2 finger) {
    Pin* nearest = nullptr;
    float distance = thickFinger;
    for (Pin& pin : pins_) {
        const float to = DistanceToLine(finger, pin.Tip(), pin.Ring());
        if (pin.IsPulled() || to > distance) continue;
        nearest = &pin;
        distance = to;
    }
    return nearest;
}
}  // namespace pins
