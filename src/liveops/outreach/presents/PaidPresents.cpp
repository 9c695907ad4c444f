#include "PaidPresents.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/flows/run_flow.h"
#include "persistence/settings/SynchronizationRoles.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

bool PaidPresents::CanPay() const { return !playersDocument_.IsReplaced(); }

// The display comes first: it counts up from what the player has before.
PaidPresents::Paid PaidPresents::Pay(std::vector<GameItemAmount> items, const std::string& origin,
                                     const std::function<void()>& mark, Wrapping wrapping) const {
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage.items = std::move(items);
    present->usePresentForSingleRewardType = wrapping == Wrapping::Always;
    const bool isEmpty = present->gameItemsPackage.items.empty();
    const Paid paid = isEmpty ? nullptr : visualRewardFactory_.CreateVisualReward(present);
    mark();
    if (!isEmpty) distributor_.Distribute({present->gameItemsPackage, origin});
    KorvanePlayerPrefs::WriteWithThisFrame();
    return paid;
}

Routine PaidPresents::Unpack(Paid paid, Words words) const {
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
