#include "PaidPresents.h"

#include "foundation/flows/run_flow.h"
#include "persistence/settings/SynchronizationRoles.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/PayReward.h"

bool PaidPresents::CanPay() const { return !playersDocument_.IsReplaced(); }

PaidPresents::Paid PaidPresents::Pay(std::vector<GameItemAmount> items, const std::string& origin,
                                     const std::function<void()>& mark, Wrapping wrapping) const {
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage.items = std::move(items);
    present->usePresentForSingleRewardType = wrapping == Wrapping::Always;
    if (!present->gameItemsPackage.items.empty())
        return PayReward(visualRewardFactory_, distributor_, present, origin, mark);
    mark();
    KorvanePlayerPrefs::WriteWithThisFrame();
    return nullptr;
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
