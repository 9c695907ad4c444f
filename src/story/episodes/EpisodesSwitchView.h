// Covers the screen while another episode is loaded.
#pragma once
#include "IEpisodeSwitcher.h"
#include "ISwitchEpisodeFlowFactory.h"
#include "boot/loading/LoadingProgress.h"
#include "foundation/flows/flow.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"
#include "ui/views/stack/GenericView.h"

class WidgetProgressBar;
struct IAutoCutsceneRunner;
struct ILoadingPerformanceAnalytics;
struct IPlayCutsceneEvents;
struct IViewPresentation;
struct IViewStack;

class EpisodesSwitchView : public GenericView, public IViewAnimation {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    bool AwaitsAnswer() const override { return false; }

    void Initialize(ILoadingPerformanceAnalytics& analytics,
                    std::shared_ptr<const ILoadingProgressTrackerRegistry> progress);

    Routine AnimateIn() override { co_return; }
    Routine AnimateOut() override;  // waits until the bar is full

private:
    Ref<WidgetProgressBar> loadingProgressBar_;
    ILoadingPerformanceAnalytics* analytics_ = nullptr;
    std::shared_ptr<const ILoadingProgressTrackerRegistry> progress_;
};

// On the view's node during a switch. Keeps the new place from showing curtains of its own.
struct TransitionBlocker : Component, IViewBlocksTransitions {};

struct SwitchEpisodeServices {
    IEpisodeSwitcher& episodeSwitcher;
    IViewStack& viewStack;
    IViewPresentation& viewPresentation;
    ILoadingPerformanceAnalytics& analytics;
    const IAutoCutsceneRunner& autoCutsceneRunner;
    IPlayCutsceneEvents& playCutsceneEvents;
    ITransitionController& transitionController;
};

class ShowEpisodesSwitchView final : public IEpisodeSwitcherHandler {
public:
    explicit ShowEpisodesSwitchView(const SwitchEpisodeServices& services) : services_(services) {}
    Routine PreSwitch(std::string episodeId) override;
    Routine PostSwitch() override;
    void Leave();  // closes the view at once, at any point

    const std::shared_ptr<LoadingProgressTrackerRegistry> progress =
        std::make_shared<LoadingProgressTrackerRegistry>();

private:
    Routine OpenCurtainForScene();

    const SwitchEpisodeServices& services_;
    Ref<EpisodesSwitchView> switchView_;
    bool isShown_ = false;
};

class SwitchEpisodeFlow final : public IFlow {
public:
    SwitchEpisodeFlow(const SwitchEpisodeServices& services, std::string newEpisodeIdToGoto)
        : services_(services), newEpisodeIdToGoto_(std::move(newEpisodeIdToGoto)) {}
    Routine Run() override;

private:
    const SwitchEpisodeServices& services_;
    const std::string newEpisodeIdToGoto_;
};

class SwitchEpisodeFlowFactory final : public ISwitchEpisodeFlowFactory {
public:
    explicit SwitchEpisodeFlowFactory(const SwitchEpisodeServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> CreateFlow(std::string newEpisodeIdToGoto) override {
        return std::make_shared<SwitchEpisodeFlow>(services_, std::move(newEpisodeIdToGoto));
    }

private:
    const SwitchEpisodeServices& services_;
};
