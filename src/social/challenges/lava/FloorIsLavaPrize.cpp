#include "FloorIsLavaPrize.h"

#include "foundation/flows/run_flow.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "ui/languages/L.h"

FloorIsLavaPrize::FloorIsLavaPrize(IBattleRoyaleRewards& rewards,
                                   const IBattleRoyaleProgression& progression,
                                   IBattleRoyaleActivator& activator,
                                   IVisualRewardFactory& visualRewardFactory,
                                   IRewardFlowFactory& rewardFlowFactory)
    : rewards_(rewards),
      progression_(progression),
      visualRewardFactory_(visualRewardFactory),
      rewardFlowFactory_(rewardFlowFactory),
      runEnded_(activator.FeatureWillDeactivate.Connect([this] {
          if (const Paid paid = Pay()) unclaimed_ = paid;
      })) {}

bool FloorIsLavaPrize::IsUnpaid() const {
    return progression_.ProgressionState() == BattleRoyaleProgressionState::Completed &&
           !rewards_.HasClaimedRewards();
}

// Creates the visual reward first, because it counts up from what the player had before.
FloorIsLavaPrize::Paid FloorIsLavaPrize::Pay() const {
    if (!IsUnpaid()) return {};
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage = rewards_.GetFinalReward();
    const Paid paid = visualRewardFactory_.CreateVisualReward(present);
    rewards_.UpdateRewardsClaimed();
    rewards_.GiveRewards();
    KorvanePlayerPrefs::WriteAtFrameEnd();
    return paid;
}

Routine FloorIsLavaPrize::PresentRewards(Paid paid) const {
    paid->viewSetup.showExternalWidget = true;
    return RunFlow(rewardFlowFactory_.CreateAutoOpenFlow(std::move(paid)));
}

Routine FloorIsLavaPrize::PresentUnclaimed() {
    const Paid paid = std::exchange(unclaimed_, nullptr);
    if (!paid) return {};
    paid->viewSetup = {.title = L::Get("The floor is jam"),
                       .subtitle = L::Get("Here are your unclaimed rewards!"),
                       .blurBackground = true};
    return RunFlow(rewardFlowFactory_.CreateAutoOpenClaimFlow(paid));
}
