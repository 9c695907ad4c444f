#include "FloorIsLavaFeatureButton.h"

#include "foundation/fibers/fiber_helper.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "social/challenges/lava/FloorIsLavaFlows.h"
#include "social/challenges/lava/FloorIsLavaReadiness.h"
#include "ui/views/widgets/ProgressBars.h"

void FloorIsLavaFeatureButton::Members(MemberList& m) { m("ring", radialProgressBar_); }

void FloorIsLavaFeatureButton::UpdateProgress(const FloorIsLavaCounterData& progress) const {
    radialProgressBar_->SetProgress(float(progress.Current), float(std::max(1, progress.Total)));
}

FloorIsLavaFeatureButtonController::FloorIsLavaFeatureButtonController(
    IFloorIsLavaAssets& assets, const IFloorIsLavaReadyQuery& readyQuery,
    const IBattleRoyaleProgression& progression, const IBattleRoyaleRewards& rewards,
    IBattleRoyaleEvents& events, IFlowStack& flowStack, const FloorIsLavaFlows& flows,
    IFeatureSideButtonsRegistry& registry)
    : assets_(assets),
      readyQuery_(readyQuery),
      progression_(progression),
      rewards_(rewards),
      flowStack_(flowStack),
      flows_(flows),
      reset_(events.SprintReset.Connect([this] { UpdateRadialBar(); })),
      failed_(events.SprintFailed.Connect([this] { UpdateRadialBar(); })),
      updated_(events.SprintUpdated.Connect([this] { UpdateRadialBar(); })) {
    registry.Register(*this);
}

bool FloorIsLavaFeatureButtonController::CanBeShown() const {
    return readyQuery_.CanShowFeature() &&
           (progression_.ProgressionState() != BattleRoyaleProgressionState::Completed ||
            !rewards_.HasClaimedRewards());
}

FeatureSideButtonInstance* FloorIsLavaFeatureButtonController::CreateInstance(Node& parent) {
    buttonInstance_ = assets_.GetAssetModel().CreateFloorIsLavaFeatureButton(parent);
    buttonInstance_->Owner().name = Id();
    pressed_ = buttonInstance_->OnPressed.Connect(
        [this] { FloorIsLavaMainFlow::Open(flowStack_, flows_); });
    UpdateRadialBar();
    return buttonInstance_.Get();
}

void FloorIsLavaFeatureButtonController::DestroyInstance(FeatureSideButtonInstance& instance) {
    instance.Owner().Destroy();
}

void FloorIsLavaFeatureButtonController::UpdateRadialBar() const {
    if (!buttonInstance_) return;
    const bool isRunning =
        progression_.ProgressionState() == BattleRoyaleProgressionState::InProgress;
    buttonInstance_->UpdateProgress(
        {isRunning ? progression_.Progress() : 0, progression_.ProgressRequiredForCompletion()});
}

// ---------------------------------------------------------------- showing and hiding the button
FloorIsLavaSideButtonRefresher::FloorIsLavaSideButtonRefresher(
    IFeatureSideButtonsRefresher& refresher, IBattleRoyaleEvents& events,
    const IFloorIsLavaReadyQuery& readyQuery)
    : paid_(events.RewardsDistributed.Connect(
          [&refresher](const auto&) { refresher.RefreshActiveContainers(); })),
      watch_(WatchService(&refresher, &readyQuery)) {}

Routine FloorIsLavaSideButtonRefresher::WatchService(IFeatureSideButtonsRefresher* refresher,
                                                     const IFloorIsLavaReadyQuery* readyQuery) {
    for (bool couldShow = false;;) {
        co_yield FiberHelper::WaitForRealtime(1);
        if (std::exchange(couldShow, readyQuery->CanShowFeature()) != couldShow)
            refresher->RefreshActiveContainers();
    }
}
