#include "BoosterFlow.h"

#include "BoosterConfirmationOverlay.h"
#include "IInGameBoosterPanelComponent.h"
#include "board/boosters/IBoardBooster.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/start/IBoosterModel.h"

#include <algorithm>
#include <functional>

BoosterFlow::BoosterFlow(const IBoosterDefinition& booster, IGameboardFacade& gameboard,
                         IInGameBoosterPanelComponent& panel, Callbacks callbacks)
    : booster_(booster),
      boosterId_(booster.MetaData().id),
      gameboard_(gameboard),
      boosterUtility_(*gameboard.BoosterUtility()),
      panel_(panel),
      callbacks_(std::move(callbacks)) {}

// False once the level has been decided or left, which can happen while the player is aiming.
bool BoosterFlow::CanContinue() const {
    return panel_ && panel_->CanUseBoosters() && gameboard_.GetState() == BoardState::Running;
}

Routine BoosterFlow::Run() {
    const auto self = shared_from_this();
    co_yield OnExit([self] { self->End(); });
    panel_->selectedBooster = boosterId_;
    panel_->UpdateButtons();
    boosterUtility_.TriggerBoosterFlowStarted();
    co_yield FiberHelper::RunWhile(Use(), [self] { return self->CanContinue(); });
}

Routine BoosterFlow::Use() {
    const IBoardBooster* const booster = boosterUtility_.TryGetBooster(boosterId_);
    const EnumeratorResult<bool> confirmed;
    co_yield panel_->ConfirmationOverlayContainer().ShowOverlay(boosterId_, booster_, gameboard_,
                                                                confirmed);
    if (!booster->RequiresPosition() && !confirmed) co_return;
    co_yield boosterUtility_.TryPlaceAndRunBooster(boosterId_, *this);
    if (!wasCancelled_) co_yield CoolDown(booster->CoolDownDelay());
}

// Ends early once the board is at rest, because players would wait for nothing.
Routine BoosterFlow::CoolDown(float seconds) {
    constexpr float untilBoardMoves = 0.3f;
    co_yield FiberHelper::Wait(std::min(seconds, untilBoardMoves));
    co_yield FiberHelper::RunWhile(FiberHelper::Wait(seconds - untilBoardMoves),
                                   [this] { return !gameboard_.IsBoardStable(); });
}

void BoosterFlow::BoosterTriggered() {
    panel_->selectedBooster.clear();
    if (callbacks_.triggered) callbacks_.triggered();
    panel_->UpdateButtons();
    panel_->ConfirmationOverlayContainer().HideOverlay();
}

// Cutting short the player's aiming enables the board's input again. If the level is over, the
// input must stay off.
void BoosterFlow::End() {
    if (!CanContinue()) gameboard_.BoardInput().DisableInput();
    if (callbacks_.ended) callbacks_.ended();
    if (!panel_) return;
    panel_->selectedBooster.clear();
    panel_->ConfirmationOverlayContainer().HideOverlay();
    panel_->UpdateButtons();
}
