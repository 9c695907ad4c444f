// The lives screen, where Solenne pours lives into cups. Shows how many there are and when the next
// one is due, and offers more.
#pragma once
#include "LivesWidgets.h"
#include "economy/lives/ILivesView.h"
#include "engine/canvas/image.h"
#include "engine/motion/particles.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/IAwaitsAnswer.h"

#include <optional>

class LivesView : public Component, public ILivesView, public IAwaitsAnswer {
public:
    static constexpr auto VIEW_PATH = "Lives/LivesView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnDestroyed() override { timerFiber_.Terminate(); }
    Node& Root() override { return Owner(); }

    void Initialize(const ILivesRules& livesRules, const IRequestLives& requestLives,
                    ISpendItemAnimationFlowFactory& animationFlowFactory) override;
    void UpdateState(int livesBefore, int currentLives, int maxLives,
                     bool hasUnlimitedLives) override;
    void PauseStateUpdating() override { isStateUpdatingPaused_ = true; }
    void StartStateUpdating() override;
    void DisableAllInput() override { allInputIsDisabled_ = true; }
    Routine AnimateLivesRefill(int livesToAnimate) override;
    Routine AnimateLivesRefill(int livesToAnimate, std::string currencySpent, int cost) override;
    void Exit() override;

    // False while the player buys lives or they fly in, and when the view is about to close.
    bool AwaitsAnswer() const override { return !isStateUpdatingPaused_ && !allInputIsDisabled_; }

private:
    enum class Shown { OutOfLives, HasLives, Full, Unlimited };
    struct State {
        int currentLives, maxLives;
        bool hasUnlimitedLives;
    };

    bool CanRequestLives() const;
    void Show(const State& state);
    void Show(Shown state) const;
    void PlaceTimer(Shown state) const;
    void ShowLives(int lives) const;
    void FillCups(int lives) const;
    Routine RefreshEverySecond() const;
    Routine Fly(Ref<FlyingHeartAnimation> heart, float delay, int number) const;

    Ref<LivesTimerLabel> livesTimer_;
    Ref<Node> livesTimerPivot_, timerNonOutOfLivesPivot_, timerOutOfLivesPivot_;
    Ref<Text> skeldaLivesText_;
    Ref<Node> skeldaUnlimitedImage_;
    std::vector<Ref<Node>> cups_;  // the filling of each cup
    Ref<Node> outOfLivesPivot_, hasLivesPivot_, fullLivesPivot_, unlimitedLivesPivot_;
    Ref<Node> requestLivesPivot_, requestAtOutOfLivesButton_;  // may be null
    Ref<Node> continueButton_, currencyWidget_;
    Ref<Particles> shimmer_;
    Ref<Text> refillButtonText_;
    Ref<Image> refillButtonIcon_;
    TemplatePath flyingRefillTemplate_;
    float flyDuration_ = 0.6f, flyDelayPerLife_ = 0.1f;  // seconds
    Ref<Node> animateRefillFrom_, animateRefillTo_;

    const ILivesRules* livesRules_ = nullptr;
    const IRequestLives* requestLives_ = nullptr;
    ISpendItemAnimationFlowFactory* animationFlowFactory_ = nullptr;
    bool allInputIsDisabled_ = false, isStateUpdatingPaused_ = false;
    int livesBefore_ = 0, maxLives_ = 0;
    std::optional<State> cachedState_;  // the latest one during a pause
    int flyingLives_ = 0;
    Fiber timerFiber_;
};
