#pragma once
#include "Hiders.h"
#include "ILumoraMinigamesFlowsFactory.h"
#include "foundation/flows/flow.h"

struct ILocationCamera;
struct IMinigameFlowEvents;

struct MinigameFlowRunnerServices {
    ILocationCamera& locationCamera;
    const IViewStack& viewStack;
    const ISceneLoaderCache& sceneLoaders;
    IMinigameFlowEvents& events;
};

// Hides the location and the views behind a flow while it runs.
class MinigameFlowRunner final : public IFlow {
public:
    MinigameFlowRunner(const MinigameFlowRunnerServices& services,
                       std::shared_ptr<IFlow> minigameFlow)
        : services_(services),
          minigameFlow_(std::move(minigameFlow)),
          views_(services.viewStack),
          places_(services.sceneLoaders) {}

    Routine Run() override;
    const IFlow& Inside() const { return *minigameFlow_; }

private:
    void Hide();
    void Restore();

    const MinigameFlowRunnerServices& services_;
    const std::shared_ptr<IFlow> minigameFlow_;
    ViewStackHider views_;
    LocationSceneHider places_;
    bool hidCamera_ = false;
};

class LumoraMinigamesFlowsFactory final : public ILumoraMinigamesFlowsFactory {
public:
    LumoraMinigamesFlowsFactory(IMinigamesFrontendFlowsFactory& frontend,
                                const MinigameFlowRunnerServices& runnerServices)
        : frontend_(frontend), runnerServices_(runnerServices) {}

    std::shared_ptr<IFlow> CreateMainFlow() override {
        return CreateFlow(frontend_.CreateMainFlow());
    }
    std::shared_ptr<IFlow> CreateLevelSelectAndPlayFlow(
        IMinigame& minigame, EnumeratorResult<LevelSelectAndPlayResult> result) override {
        return CreateFlow(frontend_.CreateLevelSelectAndPlayFlow(minigame, result));
    }
    std::shared_ptr<IFlow> CreateGameSelectFlow(
        EnumeratorResult<GameSelectResult> result) override {
        return CreateFlow(frontend_.CreateGameSelectFlow(result));
    }
    std::shared_ptr<IFlow> CreatePlayLevelFlow(IMinigame& minigame,
                                               PlayLevelData playLevelData) override {
        return CreateFlow(frontend_.CreatePlayLevelFlow(minigame, std::move(playLevelData)));
    }
    std::shared_ptr<IFlow> CreateLevelSelectFlow(
        IMinigame& minigame, EnumeratorResult<LevelSelectResult> result) override {
        return CreateFlow(frontend_.CreateLevelSelectFlow(minigame, result));
    }

    std::shared_ptr<IFlow> CreateFlow(std::shared_ptr<IFlow> minigameFlow) {
        return std::make_shared<MinigameFlowRunner>(runnerServices_, std::move(minigameFlow));
    }

private:
    IMinigamesFrontendFlowsFactory& frontend_;
    const MinigameFlowRunnerServices& runnerServices_;
};
