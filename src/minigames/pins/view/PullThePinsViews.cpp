/*
 * Connects the player's input and the tutorial to an attempt. Both views cast the attempt to
 * PullThePinsGameManager, so they only work with attempts of this minigame; any other makes the
 * cast throw.
 */
#include "PullThePinsViews.h"

#include "engine/canvas/canvas.h"

#include <algorithm>

namespace pins {
void PullThePinsGameView::Initialize(IMinigameAttempt& attempt,
                                     const PlayLevelData& playLevelData) {
    MinigameGameView::Initialize(attempt, playLevelData);
    auto& taps = dynamic_cast<PullThePinsGameManager&>(attempt).TapDetector;
    // The handler holds a reference into the attempt, so the attempt has to live as long as this
    // connection can deliver taps.
    tapped_ = Tapped.Connect([&taps](Vector2 screen) { taps.Tap(screen); });
}

Routine PullPinTutorial::RunFlow(IMinigameAttempt& attempt, IMinigameGameView&) {
    const auto& manager = dynamic_cast<PullThePinsGameManager&>(attempt);
    Structure& structure = manager.Played().structure;
    const Pin* const pin = structure.FindPin(manager.Played().level.lesson);
    // A lesson that names no pin in the structure ends the flow before anything is shown.
    if (!pin) co_return;
    Owner().position = ScreenToNode(*Owner().Parent(), manager.TapDetector.ToScreen(pin->Ring()));
    Show();
    co_yield WaitForAnimation();
    while (std::ranges::none_of(structure.Pins(), &Pin::IsPulled)) co_yield NextStep;
    Hide();
    co_yield WaitForAnimation();
}
}  // namespace pins
