// What the pointer does to canvas elements. Each event goes to the first node upwards from the
// touched one with somebody who wants it, and there to all who do.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

enum class PointerAction : std::uint16_t {
    Down = 1,
    Up = 2,
    Click = 4,
    Enter = 8,
    Exit = 16,
    DragBegin = 32,
    Drag = 64,
    DragEnd = 128,
    Drop = 256,
    Scroll = 512,
};
constexpr int operator|(PointerAction a, PointerAction b) { return int(a) | int(b); }
constexpr int operator|(int a, PointerAction b) { return a | int(b); }

struct PointerEvent {
    PointerAction action;
    Vector2 place;  // on the screen, in pixels
    Vector2 moved;  // since the last event; of a scroll the steps of the wheel
    Node* pressed;  // what was touched when the pointer went down
    int clicks;     // 2 for the second one that follows quickly on the same element
    bool again;     // the second press of a double click, wherever the first one went
};

struct IPointerHandler {
    virtual ~IPointerHandler() = default;
    virtual int Wants() const = 0;  // the actions, joined with |
    virtual void OnPointer(const PointerEvent& event) = 0;

    // Whether it moves this way, in pixels of the screen. Who doesn't leaves the drag and the wheel
    // to those around it; if nobody there does either, it gets them all the same.
    virtual bool MovesAlong(Vector2) const { return true; }
};

// For listeners that come from outside: node.Add<PointerTrigger>() and connect.
class PointerTrigger : public Component, public IPointerHandler {
public:
    int wants = int(PointerAction::Click);
    Event<const PointerEvent&> Happened;

    int Wants() const override { return wants; }
    void OnPointer(const PointerEvent& event) override { Happened.Raise(event); }
};

// Whether its canvas and the groups around it let it be touched, wherever it lies.
bool TakesTouches(const Node& node);

// How far something has moved on an element when the pointer has moved on the screen.
Vector2 MovedOn(const Node& node, const PointerEvent& event);
