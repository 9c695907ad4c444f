#include "PayReward.h"

#include "IVisualRewardFactory.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "persistence/store/KorvanePlayerPrefs.h"

PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     GameItemsPackage package, std::string origin,
                     const std::function<void()>& mark) {
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage = std::move(package);
    return PayReward(visualRewardFactory, distributor, present, std::move(origin), mark);
}

// The display comes first: it counts up from what the player has before.
PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     std::shared_ptr<const PresentsRewardPackage> present, std::string origin,
                     const std::function<void()>& mark) {
    PaidReward paid = visualRewardFactory.CreateVisualReward(present);
    mark();
    distributor.Distribute({present->gameItemsPackage, std::move(origin)});
    KorvanePlayerPrefs::WriteWithThisFrame();
    return paid;
}
