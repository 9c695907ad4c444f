#include "PayReward.h"

#include "IVisualRewardFactory.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "persistence/store/KorvanePlayerPrefs.h"

PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     const std::vector<GameItemsDistributionPackage>& prizes,
                     const std::function<void()>& mark) {
    GameItemAmountBag all;
    for (const GameItemsDistributionPackage& prize : prizes) all.AddRange(prize.package.items);
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage.items = all.Items();
    PaidReward paid = visualRewardFactory.CreateVisualReward(present);
    mark();
    for (const GameItemsDistributionPackage& prize : prizes) distributor.Distribute(prize);
    KorvanePlayerPrefs::WriteAtFrameEnd();
    return paid;
}
