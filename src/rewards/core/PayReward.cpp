#include "PayReward.h"

#include "IVisualRewardFactory.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "persistence/store/KorvanePlayerPrefs.h"

// The display comes first: it counts up from what the player has before.
PaidReward PayReward(IVisualRewardFactory& visualRewardFactory, IGameItemsDistributor& distributor,
                     GameItemsPackage package, const char* origin,
                     const std::function<void()>& mark) {
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage = std::move(package);
    PaidReward paid = visualRewardFactory.CreateVisualReward(present);
    mark();
    distributor.Distribute({present->gameItemsPackage, origin});
    KorvanePlayerPrefs::WriteWithThisFrame();
    return paid;
}
