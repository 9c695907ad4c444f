#include "navigation.h"

#include "engine/input/input.h"
#include "engine/node/guard.h"
#include "foundation/time/clock.h"
#include "non_canvas_screens.h"

#include <cmath>

namespace {
// The direction in which the arrow keys or WASD are pressed.
Vector2 Direction(const Input& input) {
    const auto axis = [&](Key low, Key high, Key lowLetter, Key highLetter) {
        return float(input[high].held || input[highLetter].held) -
               float(input[low].held || input[lowLetter].held);
    };
    return {axis(Key::Left, Key::Right, Key::A, Key::D), axis(Key::Down, Key::Up, Key::S, Key::W)};
}
}  // namespace

void Navigation::SelectFrom(Node* touched) {
    while (touched && !touched->Find<INavigationHandler>()) touched = touched->Parent();
    selected_ = touched;
}

void Navigation::ClearSelection() {
    selected_ = {};
    if (nonCanvasScreens) nonCanvasScreens->ClearSelection();
}

void Navigation::Update(const Input& input, const std::function<bool(const Node&)>& canBePressed) {
    INavigationHandler* const handler = selected_ ? selected_->Find<INavigationHandler>() : nullptr;
    const Vector2 direction = Direction(input);
    if (direction == Vector2()) movesInARow_ = 0;
    const bool moves = direction != Vector2() && MayMove(direction);
    const bool submits = input[Key::Return].wentDown || input[Key::Space].wentDown;
    const bool cancels = input[Key::Escape].wentDown;
    if (!handler || handler->CapturesKeys() || !(moves || submits || cancels)) return;
    if (!canBePressed(*selected_)) return;
    if (moves)
        Move(*handler, direction);
    else if (submits)
        Guard("OnSubmit", "the selected element", [&] { handler->OnSubmit(); });
    else
        Guard("OnCancel", "the selected element", [&] { handler->OnCancel(); });
}

// While a key is held down, the first move is immediate, the second follows after repeatDelay, and
// the others at a steady rate.
bool Navigation::MayMove(Vector2 direction) const {
    const bool similar = Dot(direction, lastMove_) > 0;
    const float pause = similar && movesInARow_ == 1 ? repeatDelay : 1 / inputActionsPerSecond;
    return movesInARow_ == 0 || frameClock.unscaledTime > lastMoveTime_ + double(pause);
}

void Navigation::Move(INavigationHandler& handler, Vector2 direction) {
    const bool similar = Dot(direction, lastMove_) > 0;
    movesInARow_ = similar ? movesInARow_ + 1 : 1;
    lastMove_ = direction;
    lastMoveTime_ = frameClock.unscaledTime;
    const bool across = std::abs(direction.x) >= std::abs(direction.y);
    const MoveDirection way = across
                                  ? (direction.x < 0 ? MoveDirection::Left : MoveDirection::Right)
                                  : (direction.y < 0 ? MoveDirection::Down : MoveDirection::Up);
    Guard("OnMove", "the selected element", [&] { handler.OnMove(way); });
}
