// What the stress test does on the views that lead from level to level.
#pragma once
#include "StressTest.h"
#include "economy/lives/view/LivesView.h"
#include "level/end/LevelCompletedBreakerView.h"
#include "level/end/LevelCompletedView.h"
#include "level/start/MainPreGameView.h"
#include "level/view/GameView.h"
#include "liveops/offers/view/LumoraSpecialOfferView.h"
#include "mainflow/MainView.h"
#include "rewards/core/RewardView.h"
#include "story/tasks/view/TaskViews.h"

struct IFlowStack;
struct ILevelFlowFactory;
struct ILivesRules;
struct IMainFlowPlacementsInvoker;
struct ISkipController;

// Wins the level with a cheat.
struct GameViewHandler : StressTestViewHandler<GameView> {
    Routine Handle(Ref<GameView> view) override;
};

// Waits for pop-ups, then starts the next level.
class MainViewHandler : public StressTestViewHandler<MainView> {
public:
    MainViewHandler(IMainFlowPlacementsInvoker& placementsInvoker,
                    ILevelFlowFactory& levelFlowFactory, IFlowStack& flowStack)
        : placementsInvoker_(placementsInvoker),
          levelFlowFactory_(levelFlowFactory),
          flowStack_(flowStack) {}

private:
    Routine Handle(Ref<MainView> view) override;

    IMainFlowPlacementsInvoker& placementsInvoker_;
    ILevelFlowFactory& levelFlowFactory_;
    IFlowStack& flowStack_;
};

struct MainPreGameViewHandler : StressTestViewHandler<MainPreGameView> {
    Routine Handle(Ref<MainPreGameView> view) override;
};

// Skips scenes, which would wait for a touch after each line.
class PlayCutsceneViewHandler : public StressTestViewHandler<PlayCutsceneView> {
public:
    explicit PlayCutsceneViewHandler(ISkipController& skipController)
        : skipController_(skipController) {}

private:
    Routine Handle(Ref<PlayCutsceneView> view) override;

    ISkipController& skipController_;
};

struct LevelCompletedBreakerViewHandler : StressTestViewHandler<LevelCompletedBreakerView> {
    Routine Handle(Ref<LevelCompletedBreakerView> view) override;
};

struct LevelCompletedViewHandler : StressTestViewHandler<LevelCompletedView> {
    Routine Handle(Ref<LevelCompletedView> view) override;
};

// Declines offers. A present can't be declined, so it's accepted.
struct SpecialOfferViewHandler : StressTestViewHandler<LumoraSpecialOfferView> {
    Routine Handle(Ref<LumoraSpecialOfferView> view) override;
};

// Takes a free life. One is enough, because each level that is won gives its life back.
class LivesViewHandler : public StressTestViewHandler<LivesView> {
public:
    LivesViewHandler(const ILivesRules& livesRules, StressTest& stressTest)
        : livesRules_(livesRules), stressTest_(stressTest) {}

private:
    Routine Handle(Ref<LivesView> view) override;

    const ILivesRules& livesRules_;
    StressTest& stressTest_;
};

// Parcels have no button: a touch anywhere opens them, and another one takes the contents.
struct RewardViewHandler : StressTestViewHandler<RewardView> {
    Routine Handle(Ref<RewardView> view) override;
};
