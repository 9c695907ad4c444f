// Keyboard control for canvases: the selected element gets the arrow keys or WASD, Return or Space,
// and Escape.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/vector.h"

#include <functional>

class Input;

enum class MoveDirection { Left, Up, Right, Down };

struct INavigationHandler {
    virtual ~INavigationHandler() = default;
    virtual bool CapturesKeys() const { return false; }  // reads the keys itself, like a text field
    virtual void OnMove(MoveDirection) {}
    virtual void OnSubmit() {}
    virtual void OnCancel() {}
};

class Navigation {
public:
    // Call this once a frame. Keys reach the selected element only while it can be pressed.
    void Update(const Input& input, const std::function<bool(const Node&)>& canBePressed);

    // Selects the nearest node with a handler, starting at the touched one and going up. If there
    // is none, selects nothing.
    void SelectFrom(Node* touched);
    // Clears the selection on canvases and all other screens. Call it when a view opens or closes,
    // otherwise keys would still press what was touched before.
    static void ClearSelection();

    float inputActionsPerSecond = 10, repeatDelay = 0.5f;

private:
    bool MayMove(Vector2 direction) const;
    void Move(INavigationHandler& handler, Vector2 direction);

    static inline Ref<Node> selected_;
    Vector2 lastMove_;
    double lastMoveTime_ = 0;
    int movesInARow_ = 0;
};
