// The rules of a level: walls, pins, coal and stoves in a physics world. It runs in fixed steps, so
// pulling the same pins in the same steps always leads to the same end, with or without a window.
#pragma once
#include "PullThePinsLevel.h"
#include "engine/physics/world.h"
#include "foundation/events/event.h"

#include <deque>

namespace pins {
constexpr int stepsToRest = 20;  // everything has to lie still for this many steps

// PinsCommands.cpp has a word for each, in this order.
enum class GameState { Playing, FailedToCollectObjects, ObjectsCollected };

class Pin {
public:
    Pin(physics::World& world, std::string name, Vector2 tip, Vector2 ring);

    const std::string& Name() const { return name_; }
    Vector2 Tip() const { return tip_; }  // before it's pulled
    Vector2 Ring() const { return ring_; }
    bool IsPulled() const { return isMoving_; }
    float Moved() const { return moved_; }  // distance towards the ring

    Event<> OnPinPulled;
    void PullPin();  // only works once
    void Step(float seconds);
    bool IsOut() const;  // it no longer holds anything

private:
    const std::string name_;
    const Vector2 tip_, ring_;
    physics::Body body_;
    bool isMoving_ = false;
    float moved_ = 0;
};

class ObjectsCollector {
public:
    ObjectsCollector(physics::World& world, const LevelStove& stove);
    Vector2 Mouth() const { return mouth_; }
    bool Accepts(CollectableObjectType type) const {
        return accepted_ == CollectableObjectType::None || accepted_ == type;
    }
    CollectableObjectType SpecificAcceptedCollectableType() const { return accepted_; }
    int TakenAmount() const { return taken_; }

private:
    friend class Structure;
    const Vector2 mouth_;
    const CollectableObjectType accepted_;
    physics::Shape area_;
    int taken_ = 0;
};

class CollectableObject final : public physics::Owner {
public:
    CollectableObject(physics::World& world, const LevelCoal& coal);

    CollectableObjectType CollectableType() const { return collectableType_; }
    // The type that it turns into next to an object of that type. None: it never changes.
    CollectableObjectType ConversionCollectableType() const { return conversionType_; }
    void Convert();

    bool IsCollected() const { return isCollected_; }
    bool IsOut() const { return isOut_; }  // taken or refused by a stove, or lost
    Vector2 Position() const;              // the last one if it's out
    float Angle() const;

    Event<> Converted, OnObjectCollected, OnFailedToCollectObject;
    Event<float> Hit;  // it has hit something at this speed

private:
    friend class Structure;
    void Leave(bool collected);
    bool IsStill();  // call this once in each step

    physics::Body body_;
    Vector2 spot_;  // where it was when it last moved
    Vector2 velocity_, push_;
    int pushedSteps_ = 0;  // steps in which it was pushed to the same side
    CollectableObjectType collectableType_, conversionType_;
    bool isCollected_ = false, isOut_ = false;
};

class Structure {
public:
    // Must match FrameClock::fixedStep, because the scene takes one step in each fixed step.
    // Otherwise coal and pins are too fast or too slow.
    static constexpr float stepSeconds = 0.02f;

    explicit Structure(const PullThePinsLevel& level);
    Structure(const Structure&) = delete;

    void Step();
    bool IsStill() const { return stillSteps_ >= stepsToRest; }  // stays true until a pin is pulled
    void StepUntilStill();  // or until the level is decided, but for 30 seconds at most

    GameState GetState() const;
    void ForceState(GameState state) { decided_ = state; }  // whatever the rules say

    std::deque<Pin>& Pins() { return pins_; }
    const std::deque<Pin>& Pins() const { return pins_; }
    const std::deque<CollectableObject>& CollectableObjects() const { return objects_; }
    std::deque<CollectableObject>& CollectableObjects() { return objects_; }
    const std::deque<ObjectsCollector>& ObjectCollectors() const { return collectors_; }
    Pin* FindPin(std::string_view name);
    Pin* FindPinUnder(Vector2 finger);  // the nearest one that isn't pulled, or null

    int CollectedAmount() const;
    int LeftAmount(CollectableObjectType type) const;  // neither in a stove nor lost

private:
    void AddWall(const Numbers& points);
    void RaiseHitEvents();
    void Collect();
    void SpreadConversions();
    void CountStillSteps();

    physics::World world_;
    std::deque<Pin> pins_;
    std::deque<ObjectsCollector> collectors_;
    std::deque<CollectableObject> objects_;
    int stillSteps_ = 0;
    GameState decided_ = GameState::Playing;
};
}  // namespace pins
