// Keys for canvases: one element is selected, and hears of arrows, of Return and of Escape.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/vector.h"

#include <functional>

class Input;

enum class MoveDirection { Left, Up, Right, Down };

struct INavigationHandler {
    virtual ~INavigationHandler() = default;
    virtual bool KeepsKeys() const { return false; }  // it reads them itself, as text does
    virtual void OnMove(MoveDirection) {}
    virtual void OnSubmit() {}
    virtual void OnCancel() {}
};

class Navigation {
public:
    // Once a frame. Keys reach the selected element only while it can be pressed.
    void Update(const Input& input, const std::function<bool(const Node&)>& canBePressed);

    // A press selects the first node upwards with a handler, or nothing.
    void SelectFrom(Node* touched);
    // On canvases and on all other screens. Whoever shows screens says so when one comes or goes:
    // keys mustn't press what was touched before.
    static void SelectNothing();

    float inputActionsPerSecond = 10, repeatDelay = 0.5f;

private:
    bool MayMove(Vector2 direction) const;
    void Move(INavigationHandler& handler, Vector2 direction);

    static inline Ref<Node> selected_;
    Vector2 lastMove_;
    double lastMoveTime_ = 0;
    int movesInARow_ = 0;
};
