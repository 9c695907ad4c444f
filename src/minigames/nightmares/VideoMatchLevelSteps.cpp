/*
 * Plugs dreams into the general level flow. The constructor of VideoMatchLevelSteps builds one
 * object for each step and registers it, and the flow then calls them through their interfaces.
 * The steps that are given a level compare its context first, so other levels are left alone.
 */
#include "VideoMatchLevelSteps.h"

#include "level/next/ILevelInfo.h"

namespace {
// A coroutine that ends at once, for a step that must return a routine but has no work.
Routine DoNothing() { co_return; }

struct Runner final : IPreAttemptRunner {
    Routine Run(ILevelInfo&, const PreAttemptData&, IGameboardFacade&, IGameViewController&,
                IGameboardViewController&, const LevelPlayConfig&) override {
        return DoNothing();
    }
};
}  // namespace

bool VideoMatchLevelPreAttemptRunnerFactory::IsValid(const ILevelInfo& playFlowInfo) const {
    return FlowContextMatching::IsNightmareLevel(playFlowInfo.Context());
}

std::unique_ptr<IPreAttemptRunner> VideoMatchLevelPreAttemptRunnerFactory::Create(
    const ILevelInfo&) {
    return std::make_unique<Runner>();
}

// The id is copied because the listeners to this event clear the available id. A reference to it
// would turn empty before the later listeners read it.
void VideoMatchLevelsProgressionWriter::ChangeProgressionOnLevelCompleted(const ILevelInfo& level) {
    if (FlowContextMatching::IsNightmareLevel(level.Context()))
        events_.InvokeVideoMatchLevelWithIdCompleted(std::string(levels_.AvailableLevelId()));
}

VideoMatchLevelSteps::VideoMatchLevelSteps(
    const VideoMatchLevelPrePlayServices& services,
    ILevelCompletedSequencesFactory& completedSequencesFactory,
    const VideoMatchLevelStepsRegistries& registries)
    : completedFlows_(services.levels, completedSequencesFactory, completedControllerRegister),
      preAttempts_(services),
      playButtons_(services.assets),
      progressionWriter_(services.levels, services.events) {
    // Registration waits for the constructor body, when all the members have been built.
    registries.runners.Register(runners_);
    registries.completedFlows.Register(completedFlows_);
    registries.preAttempts.Register(preAttempts_);
    registries.playButtons.Register(playButtons_);
    registries.progressionWriters.Register(progressionWriter_);
}
