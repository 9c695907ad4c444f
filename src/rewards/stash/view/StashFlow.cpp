#include "StashFlow.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "liveops/collections/ICollectableItemsGivers.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

// ---------------------------------------------------------------- controllers
std::shared_ptr<StashViewController> StashControllerFactory::CreateStashViewController() const {
    return std::make_shared<StashViewController>(services_.viewPresentation, collections_);
}
std::shared_ptr<StashInfoViewBaseController>
StashControllerFactory::CreateStashCollectionInfoViewController() const {
    return std::make_shared<StashCollectionsInfoViewController>(services_.viewPresentation);
}
std::shared_ptr<StashCollectionsWildCardViewController>
StashControllerFactory::CreateStashCollectionsWildCardViewController() const {
    return std::make_shared<StashCollectionsWildCardViewController>(
        services_.viewPresentation, wildCards_, services_.newItemGiver);
}
std::shared_ptr<StashCollectionViewController>
StashControllerFactory::CreateStashCollectionViewController() const {
    return std::make_shared<StashCollectionViewController>(services_.viewPresentation);
}
std::shared_ptr<StashInfoViewBaseController>
StashControllerFactory::CreateStashTokensInfoViewController() const {
    return std::make_shared<StashTokensInfoViewController>(services_.viewPresentation,
                                                           services_.config);
}
std::shared_ptr<StashInfoViewBaseController>
StashControllerFactory::CreateStashWildCardInfoViewController() const {
    return std::make_shared<StashWildCardInfoViewController>(services_.viewPresentation);
}

// ---------------------------------------------------------------- the flow
// Keeps the controller alive while it runs.
template <class Controller> static Routine RunController(std::shared_ptr<Controller> controller) {
    co_yield controller->Run();
}
template <class Controller> static void Open(std::shared_ptr<Controller> controller) {
    FiberCtrl::Pool().Run(RunController(std::move(controller)));
}

Routine StashFlow::Run() {
    co_yield ::OnExit([self = shared_from_this()] { self->isOpen_ = false; });
    const auto stash = controllers_.CreateStashViewController();
    ConnectEvents(*stash);
    co_yield stash->Run();
}

void StashFlow::ConnectEvents(StashViewController& stash) {
    const StashControllerFactory& all = controllers_;
    connections_.clear();
    connections_.push_back(stash.SelectedCollectionInfo.Connect(
        [&all] { Open(all.CreateStashCollectionInfoViewController()); }));
    connections_.push_back(stash.SelectedTokensInfo.Connect(
        [&all] { Open(all.CreateStashTokensInfoViewController()); }));
    connections_.push_back(stash.SelectedWildCardInfo.Connect(
        [&all] { Open(all.CreateStashWildCardInfoViewController()); }));
    connections_.push_back(stash.SelectedWildCards.Connect(
        [&all] { Open(all.CreateStashCollectionsWildCardViewController()); }));
    connections_.push_back(stash.SelectedCollection.Connect(
        [this](const SharedPresentableCollection& one) { OnSelectedCollection(one); }));
}

// If a reward is ready, gives that first. The next press then shows the collection.
void StashFlow::OnSelectedCollection(const SharedPresentableCollection& collection) const {
    const ICollectableItemsCollection& c = collection->collectableItemsCollection;
    if (c.IsCompleted() && !c.IsCollected())
        GiveReward(*collection);
    else
        ShowCollection(collection);
}

void StashFlow::ShowCollection(SharedPresentableCollection collection) const {
    const auto run = [](const StashControllerFactory* all,
                        SharedPresentableCollection shown) -> Routine {
        const auto controller = all->CreateStashCollectionViewController();
        const Connection info = controller->ShowInfo.Connect(
            [all] { Open(all->CreateStashCollectionInfoViewController()); });
        co_yield controller->Run(std::move(shown));
    };
    FiberCtrl::Pool().Run(run(&controllers_, std::move(collection)));
}

// Creates the display first, because it counts up from what the player has now.
void StashFlow::GiveReward(const PresentableCollectableItemsCollection& collection) const {
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage = collection.collectableItemsCollection.Rewards();
    const auto reward = services_.visualRewardFactory.CreateVisualReward(package);
    collection.collectableItemsRewardGiver.Give(collection.collectableItemsCollection);
    services_.flowStack.Push(services_.rewardFlowFactory.CreateAutoOpenFlow(reward));
}
