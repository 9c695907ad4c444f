// Pointer events for canvas elements. An event goes to the nearest node that has a handler for it,
// starting at the touched one and going up, and there to all handlers that want it. A press, drag
// or hover that began on a node also ends there.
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
    Vector2 position;  // on the screen, in pixels
    Vector2 moved;     // for Drag, since the last one; for Scroll, steps of the wheel
    Node* pressed;     // what was touched when the pointer went down
    int clicks;        // counts quick clicks on the same element: 2 is a double click
    bool again;        // second press of a double click, even if the first hit another element
};

struct IPointerHandler {
    virtual ~IPointerHandler() = default;
    virtual int HandledActions() const = 0;  // the actions, joined with |
    virtual void OnPointer(const PointerEvent& event) = 0;

    // True if a drag or a turn of the wheel in this direction can move the element. Otherwise the
    // event goes to the nearest handler around it that can move, if there is one.
    virtual bool CanMoveAlong(Vector2) const { return true; }
};

// Lets other code listen to a node: node.Add<PointerTrigger>(), then connect to Triggered.
class PointerTrigger : public Component, public IPointerHandler {
public:
    int handledActions = int(PointerAction::Click);
    Event<const PointerEvent&> Triggered;

    int HandledActions() const override { return handledActions; }
    void OnPointer(const PointerEvent& event) override { Triggered.Raise(event); }
};

// True if all canvases and groups around the node allow touches, even if something covers it.
bool TakesTouches(const Node& node);

// Converts the pointer's movement on the screen to the node's coordinates.
Vector2 MovementOnNode(const Node& node, const PointerEvent& event);
