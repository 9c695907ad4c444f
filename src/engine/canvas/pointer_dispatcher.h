// Sends pointer events to the elements on canvases. Keys go to the element that was pressed last,
// as long as a finger could press it again.
#pragma once
#include "engine/draw/cameras/visible_list.h"
#include "navigation.h"
#include "pointer.h"

#include <optional>

class Input;

// How many pixels a pressed pointer may move before a drag begins. A finger is never quite still.
float DragDistance();

class PointerDispatcher {
public:
    // Call this once a frame, with the input since the last one.
    void Update(const Input& input);

    Navigation navigation;  // sends keys to the element that was pressed last

    // The frontmost element that takes touches at this place on the screen. Null if there is none,
    // or if a screen that isn't a canvas takes the touch first.
    Node* FindTouched(Vector2 place);
    // True if the node is on a canvas or another kind of screen. Other nodes can't be touched.
    static bool IsElement(const Node& node);
    // True if a touch on the node's middle hits the node or something inside it. For nodes on
    // screens that aren't canvases, the same as WouldReceivePress.
    bool CanBePressed(const Node& node);
    // True if a press on the node's middle reaches a handler on the node, inside it or around it.
    bool WouldReceivePress(const Node& node);

private:
    Node* FindTouchedInMiddleOf(const Node& node);
    void Move(Vector2 place);
    void TurnWheel(Vector2 steps);
    void Press(Vector2 place, bool again);
    void Drag(Vector2 place, Vector2 moved);
    void Release(Vector2 place, Node* touched);
    void CountClicks();
    void Hover(Node* touched, Vector2 place);
    void Send(const Ref<IPointerHandler>& handler, PointerAction action, Vector2 place,
              Vector2 moved = {});

    VisibleList visibleElements_;
    Vector2 last_, start_;
    bool isDown_ = false, isDragging_ = false, isSecondClick_ = false;
    Ref<Node> pressed_;
    Ref<IPointerHandler> hoverHandler_, downHandler_, clickHandler_, dragHandler_;
    Ref<IPointerHandler> lastClicked_;
    double lastClickTime_ = 0;
    int clicks_ = 0;
    std::optional<double> ignoredSince_;  // null if the last press counted
};
