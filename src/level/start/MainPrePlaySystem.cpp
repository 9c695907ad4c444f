/*
 * Decides between the booster view and a flow that reports at once that the level wasn't
 * abandoned. The progress and the config are read anew at each Create, so a change counts from the
 * next attempt on.
 */
#include "MainPrePlaySystem.h"

#include "level/next/IMainProgressionModel.h"
#include "level/session/LevelPlayingContext.h"

namespace {
struct SkipPreAttemptViewFlow : ILevelFlowPreAttempt {
    Routine Run(PreAttemptData&, ILevelSessionDataWriter&,
                EnumeratorResult<bool> wasAbandoned) override {
        return Begin(std::move(wasAbandoned));
    }
    static Routine Begin(EnumeratorResult<bool> wasAbandoned) {
        wasAbandoned.value = false;
        co_return;
    }
};
}  // namespace

bool MainPrePlayViewControllerFactory::SupportsContext(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context);
}

std::unique_ptr<ILevelFlowPreAttempt> MainPrePlayViewControllerFactory::Create(
    const LevelPlayingContext& context) {
    if (!SupportsContext(context)) return nullptr;
    const auto config = playflowConfig_.Get();
    // Without a config the view is shown. With the default of 2, progress 1 skips it and progress
    // 2 doesn't.
    if (config && mainProgressionModel_.GetProgress() < config->firstPreGameViewLevel)
        return std::make_unique<SkipPreAttemptViewFlow>();
    return std::make_unique<MainPreGameViewController>(services_);
}
