#pragma once
#include "PlayMainProgressionMinigame.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/flows/flow.h"
#include "foundation/flows/full_screen.h"

struct ILastCompletedIndexModel;
struct ILumoraMinigamesFlowsFactory;
struct IMainProgressionModel;
struct IMinigameAnalytics;
struct IMinigameMainProgressionModel;
struct IMinigameMainProgressionRewardFlowFactory;
struct IMinigamesMainProgressionAssetModel;
struct IMinigamesModel;
struct IRewardResolver;
struct IViewStack;

struct PlayMainProgressionMinigameServices {
    ILumoraMinigamesFlowsFactory& minigamesFlowsFactory;
    ILastCompletedIndexModel& lastCompleted;
    IViewStack& viewStack;
    IFullScreenManager& fullScreenManager;
    IMinigamesMainProgressionAssetModel& assetModel;
    ITransitionController& transitionController;
    IMinigameMainProgressionRewardFlowFactory& rewardFlowFactory;
    const IRewardResolver& rewardResolver;
    IMinigameAnalytics& analytics;
    const IMainProgressionModel& mainProgression;
    const IMinigamesModel& minigames;
};

// The level and the slot are set when this is created.
class PlayMainProgressionMinigameFlow final
    : public IFlow,
      public IFullScreenOwner,
      public std::enable_shared_from_this<PlayMainProgressionMinigameFlow> {
public:
    PlayMainProgressionMinigameFlow(const PlayMainProgressionMinigameServices& services,
                                    PlayMainProgressionMinigameData data);
    Routine Run() override;

    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    enum class Answer { Play, Skip, Exit };

    Routine ShowPreGameView(EnumeratorResult<Answer> answer);
    Routine CoverScreen();
    Routine PlayLevel();
    Routine GiveRewards();
    bool PaysReward() const;
    void Win();
    void CompleteLevel();
    void SkipLevel();

    const PlayMainProgressionMinigameServices& services_;
    const PlayMainProgressionMinigameData data_;
    const int levelIndex_, mainProgression_;
    std::shared_ptr<IFlow> reward_;  // set once the level is won
};

class PlayMainProgressionMinigameFlowFactory final
    : public IPlayMainProgressionMinigameFlowFactory {
public:
    explicit PlayMainProgressionMinigameFlowFactory(
        const PlayMainProgressionMinigameServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> Create(PlayMainProgressionMinigameData data) override {
        return std::make_shared<PlayMainProgressionMinigameFlow>(services_, std::move(data));
    }

private:
    const PlayMainProgressionMinigameServices& services_;
};
