// The lives screen: shows the state of lives and reports what the player presses.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

#include <string>

struct ILivesRules;
struct IRequestLives;
struct ISpendItemAnimationFlowFactory;

struct ILivesView : IView {
    Event<> Dismissed, BuyLivesClicked, FreeLivesClicked, RequestLivesClicked;
    Event<> AnimationLivesRefillWillStart;

    virtual void Initialize(const ILivesRules& livesRules, const IRequestLives& requestLives,
                            ISpendItemAnimationFlowFactory& animationFlowFactory) = 0;
    virtual void UpdateState(int livesBefore, int currentLives, int maxLives,
                             bool hasUnlimitedLives) = 0;
    // While updating is paused, the view keeps only the latest state, and shows it afterwards.
    virtual void PauseStateUpdating() = 0;
    virtual void StartStateUpdating() = 0;
    virtual void DisableAllInput() = 0;  // for good
    // Hearts fly in, and the number counts up from its old value. The second overload shows the
    // payment first.
    virtual Routine AnimateLivesRefill(int livesToAnimate) = 0;
    virtual Routine AnimateLivesRefill(int livesToAnimate, std::string currencySpent, int cost) = 0;
    virtual void Exit() = 0;  // stops the shimmer and the timer; call it before the view closes
};
