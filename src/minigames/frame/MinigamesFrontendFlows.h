/*
 * Declares the flows for choosing and playing minigames and the factory that makes them. Flows
 * hold references to the services, the minigame and the factory, so these must outlive a running
 * flow. Results travel through EnumeratorResult: the caller passes one in, the flow keeps a copy
 * that shares its value, and the caller reads it when Run has ended. Flows start one another
 * through the factory interface, not by naming the concrete classes.
 */
#pragma once
#include "ILevelSelectView.h"
#include "IMinigameFlowEvents.h"
#include "IMinigamesFrontendFlowsFactory.h"
#include "foundation/flows/flow.h"

struct ILevelRequirementHandler;
struct IMinigameAnalytics;
struct IMinigamePreloader;
struct IMinigamesCamera;
struct IMinigamesClientUIProvider;
struct IMinigamesFrontendAssetModel;
struct IMinigamesModel;
struct IMinigamesRegistry;
struct IViewStack;

namespace MinigamesFrontend {
// The members are in the order of the types that RegisterMinigameFrame lists for this struct;
// change both together.
struct Services {
    IViewStack& viewStack;
    IMinigamesCamera& camera;
    IMinigamesRegistry& registry;
    IMinigamesModel& minigamesModel;
    IMinigameAnalytics& analytics;
    ILevelRequirementHandler& levelRequirementHandler;
    IMinigamesClientUIProvider& clientUIProvider;
    IMinigamePreloader& preloader;
    IMinigamesFrontendAssetModel& assetModel;
};

// Goes back and forth between choosing a minigame and playing its levels.
class MainFlow final : public IFlow {
public:
    MainFlow(const Services& services, IMinigamesFrontendFlowsFactory& flowsFactory)
        : services_(services), flowsFactory_(flowsFactory) {}
    Routine Run() override;

private:
    const Services& services_;
    IMinigamesFrontendFlowsFactory& flowsFactory_;
};

// Lets the player choose a minigame. The result holds null if the view is dismissed.
class GameSelectFlow final : public IFlow {
public:
    GameSelectFlow(const Services& services, EnumeratorResult<GameSelectResult> result)
        : services_(services), result_(std::move(result)) {}
    Routine Run() override;

private:
    const Services& services_;
    EnumeratorResult<GameSelectResult> result_;
};

// Plays one level after another until the player leaves the minigame.
class LevelSelectAndPlayFlow final : public IFlow {
public:
    LevelSelectAndPlayFlow(const Services& services, IMinigame& minigame,
                           IMinigamesFrontendFlowsFactory& flowsFactory,
                           EnumeratorResult<LevelSelectAndPlayResult> result)
        : services_(services),
          minigame_(minigame),
          flowsFactory_(flowsFactory),
          result_(std::move(result)) {}
    Routine Run() override;

private:
    const Services& services_;
    IMinigame& minigame_;
    IMinigamesFrontendFlowsFactory& flowsFactory_;
    EnumeratorResult<LevelSelectAndPlayResult> result_;
};

// Lets the player choose a level, and reports it only after the requirement handler has agreed.
class LevelSelectFlow final : public IFlow {
public:
    LevelSelectFlow(const Services& services, IMinigame& minigame,
                    EnumeratorResult<LevelSelectResult> result)
        : services_(services), minigame_(minigame), result_(std::move(result)) {}
    Routine Run() override;

private:
    // Handles choices while the view is open and writes to result_. It returns once a level is
    // accepted, a negative choice comes in or the requirements ask for an exit.
    Routine Choose(Ref<ILevelSelectView> view, EnumeratorResult<std::optional<int>> choice);

    const Services& services_;
    IMinigame& minigame_;
    EnumeratorResult<LevelSelectResult> result_;
};

// Plays a level and counts a win.
class PlayLevelFlow final : public IFlow, public IPlaysMinigameLevel {
public:
    PlayLevelFlow(const Services& services, IMinigame& minigame, PlayLevelData playLevelData)
        : services_(services), minigame_(minigame), playLevelData_(std::move(playLevelData)) {}
    Routine Run() override;

private:
    void CountWin();

    const Services& services_;
    IMinigame& minigame_;
    // Const, because it holds the caller's callbacks; Run changes only a copy.
    const PlayLevelData playLevelData_;
    // Not reset by Run, so a flow object is good for one play of a level.
    bool isWon_ = false;
};
}  // namespace MinigamesFrontend

class MinigamesFrontendFlowsFactory final : public IMinigamesFrontendFlowsFactory {
public:
    explicit MinigamesFrontendFlowsFactory(const MinigamesFrontend::Services& services)
        : services_(services) {}

    std::shared_ptr<IFlow> CreateMainFlow() override;
    std::shared_ptr<IFlow> CreateLevelSelectAndPlayFlow(
        IMinigame& minigame, EnumeratorResult<LevelSelectAndPlayResult> result) override;
    std::shared_ptr<IFlow> CreateGameSelectFlow(EnumeratorResult<GameSelectResult> result) override;
    std::shared_ptr<IFlow> CreatePlayLevelFlow(IMinigame& minigame,
                                               PlayLevelData playLevelData) override;
    std::shared_ptr<IFlow> CreateLevelSelectFlow(
        IMinigame& minigame, EnumeratorResult<LevelSelectResult> result) override;

private:
    // The flows get this same reference, not a copy of the services.
    const MinigamesFrontend::Services& services_;
};
