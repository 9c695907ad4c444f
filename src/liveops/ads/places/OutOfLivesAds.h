// Players who have no lives left can watch a video to get one.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "economy/lives/IFreeLivesFlow.h"
#include "economy/lives/ILivesRules.h"
#include "economy/lives/ILivesView.h"
#include "engine/canvas/graphic.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/tutorials/ITutorialCondition.h"

struct IAdsPresenter;
struct IApplicationLifeCycleEvents;
struct ILivesManager;
struct IRewardedVideoAnalytics;
struct TutorialConditionRegistry;

// Only answers questions: it neither changes lives nor shows videos.
class AdsLivesRules : public ILivesRules {
public:
    AdsLivesRules(const IAdsPresenter& adsPresenter, const ILivesManager& livesManager)
        : adsPresenter_(adsPresenter), livesManager_(livesManager) {}

    // A fixed price, which doesn't depend on how many lives are missing.
    int RefillCost() const override { return 900; }
    bool IsFreeLivesAvailable() const override;
    // The widget's controller logs this number as the reward, so a change here also changes the
    // analytics.
    int AmountGivenAsFree() const override { return 1; }

private:
    const IAdsPresenter& adsPresenter_;
    const ILivesManager& livesManager_;
};

// Doesn't check that the player is out of lives. That test belongs to AdsLivesRules.
class AdsFreeLivesFlow : public IFreeLivesFlow {
public:
    explicit AdsFreeLivesFlow(IAdsPresenter& adsPresenter) : adsPresenter_(adsPresenter) {}
    // The result is true only after a completed video. It's false if the video was broken off or
    // none could be shown.
    Routine Run(EnumeratorResult<bool> succeeded) override;

private:
    IAdsPresenter& adsPresenter_;
};

// The button in the lives view. After the video, the hearts fly from its position.
class OutOfLivesAdsWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    // Each call adds connections, so a second call without Teardown in between would run every
    // handler twice.
    void Initialize(bool canShowAds);
    // Drops the handlers, which hold this widget's address.
    void Teardown() { connections_.clear(); }

private:
    Routine FadeOut() const;

    // May be unset. A click on the button is then still remembered, but no node is moved.
    Ref<Node> animateFrom_;
    Ref<ILivesView> livesView_;
    std::vector<Ref<Graphic>> objectsForFadeAnimation_;
    // Stays empty if the button is hidden. Otherwise it holds one connection for each of the three
    // buttons and one for the refill animation.
    std::vector<Connection> connections_;
    bool triedFreeLives_ = false;  // true if this was the last button that the player pressed
    Fiber fiber_;
};

// Decides about the offer once, when the widget is initialized. A video that becomes ready later
// doesn't bring a hidden button back.
class OutOfLivesAdsWidgetController : public ComponentLifecycleHandler<OutOfLivesAdsWidget> {
public:
    OutOfLivesAdsWidgetController(const ILivesRules& livesRules, IAdsPresenter& adsPresenter,
                                  IRewardedVideoAnalytics& analytics)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          livesRules_(livesRules),
          adsPresenter_(adsPresenter),
          analytics_(analytics) {}

private:
    void InitializeComponent(OutOfLivesAdsWidget& widget) override;
    void TeardownComponent(OutOfLivesAdsWidget& widget) override { widget.Teardown(); }
    void LogWidgetShown() const;

    const ILivesRules& livesRules_;
    IAdsPresenter& adsPresenter_;
    IRewardedVideoAnalytics& analytics_;
};

class OutOfLivesAdsTutorialCondition : public ITutorialCondition {
public:
    explicit OutOfLivesAdsTutorialCondition(const ILivesRules& livesRules)
        : livesRules_(livesRules) {}
    std::string_view Id() const override { return "Ads/OutOfLives"; }
    // The same question decides whether the button is shown, so the tutorial and the button follow
    // one rule.
    bool CanRun() override { return livesRules_.IsFreeLivesAvailable(); }

private:
    const ILivesRules& livesRules_;
};

class OutOfLivesAdsSystemComposer {
public:
    OutOfLivesAdsSystemComposer(IAdsPresenter& adsPresenter, IRewardedVideoAnalytics& analytics,
                                TutorialConditionRegistry& tutorialConditions,
                                ILivesManager& livesManager,
                                IApplicationLifeCycleEvents& lifeCycle);

    AdsFreeLivesFlow freeLivesFlow;
    // Declared before the controller and the tutorial condition, because both keep a reference to
    // it. It's therefore built before them and destroyed after them.
    AdsLivesRules livesRules;

private:
    OutOfLivesAdsWidgetController widgetController_;
    OutOfLivesAdsTutorialCondition tutorialCondition_;
    // Its handler requests the first video, before any lives view has asked for one.
    const Connection bootCompleted_;
};
