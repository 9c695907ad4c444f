/*
 * Pays a present in one step and shows it in another. Pay returns the display, which the caller
 * hands to Unpack or Show to get a routine. An empty present travels through as null and ends in
 * an empty routine.
 */
#include "PaidPresents.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/flows/run_flow.h"
#include "persistence/settings/SynchronizationRoles.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

bool PaidPresents::CanPay() const { return !playersDocument_.IsReplaced(); }

// Creates the display first, because its counters start with what the player has without the
// present.
PaidPresents::Paid PaidPresents::Pay(const GameItemsDistributionPackage& present,
                                     const std::function<void()>& mark, Wrapping wrapping) const {
    const auto shown = std::make_shared<PresentsRewardPackage>();
    shown->gameItemsPackage = present.package;
    shown->usePresentForSingleRewardType = wrapping == Wrapping::Always;
    const bool isEmpty = present.package.items.empty();
    const Paid paid = isEmpty ? nullptr : visualRewardFactory_.CreateVisualReward(shown);
    // Runs for an empty present too, so the caller's record is made even when there is nothing to
    // grant.
    mark();
    if (!isEmpty) distributor_.Distribute(present);
    // Nothing above yields, so the mark and the grant are both done before the frame ends.
    KorvanePlayerPrefs::WriteAtFrameEnd();
    return paid;
}

Routine PaidPresents::Unpack(Paid paid, Texts words) const {
    if (!paid) return {};
    paid->viewSetup = {.title = std::move(words.title),
                       .subtitle = std::move(words.subtitle),
                       .blurBackground = true};
    return RunFlow(rewardFlowFactory_.CreateFlow(std::move(paid)));
}

Routine PaidPresents::Show(Paid paid) const {
    if (!paid) return {};
    return RunFlow(rewardFlowFactory_.CreateAutoOpenClaimFlow(std::move(paid)));
}
