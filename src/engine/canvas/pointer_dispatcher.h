// Finds out what the pointer does on the canvases, and tells those who want to know. Keys go to
// what was pressed last, as long as a finger could press it again.
#pragma once
#include "engine/draw/cameras/visible_list.h"
#include "navigation.h"
#include "pointer.h"

class Input;

// Who moves no further than that while pressing, in pixels, only taps: a finger is never quite
// still.
float DragDistance();

class PointerDispatcher {
public:
    // Once a frame, with what hands did since the last one.
    void Update(const Input& input);

    Navigation navigation;  // what is pressed is selected for the keys

    // The foremost element at this place of the screen that keeps touches.
    Node* Touched(Vector2 place);
    // Of a canvas, or of another kind of screen: the rest of the world has no touches of its own.
    static bool IsElement(const Node& node);
    bool CanBePressed(const Node& node);  // nothing lies before its middle
    // Somebody hears a press on its middle: it, what lies in it, or what it lies in.
    bool IsPressHeard(const Node& node);

private:
    Node* TouchedInMiddleOf(const Node& node);
    void Move(Vector2 place);
    void TurnWheel(Vector2 steps);
    void Press(Vector2 place, bool again);
    void Drag(Vector2 place, Vector2 moved);
    void Release(Vector2 place, Node* touched);
    void CountClicks();
    void Hover(Node* touched, Vector2 place);
    void Tell(const Ref<IPointerHandler>& handler, PointerAction action, Vector2 place,
              Vector2 moved = {});

    VisibleList seen_;
    Vector2 last_, start_;
    bool isDown_ = false, isDragging_ = false, again_ = false;
    Ref<Node> pressed_;
    Ref<IPointerHandler> over_, down_, click_, drag_;
    Ref<IPointerHandler> lastClicked_;
    double lastClickTime_ = 0;
    int clicks_ = 0;
};
