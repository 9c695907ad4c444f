// A visit to the stash. Views that are opened from it run on their own, and may stay open longer.
#pragma once
#include "StashControllers.h"
#include "foundation/flows/flow.h"

struct ICollectableItemsRewardGiver;
struct IRewardFlowFactory;
struct IVisualRewardFactory;

struct StashFlowServices {
    IViewPresentation& viewPresentation;
    ICollectableItemsNewItemGiver& newItemGiver;
    IConfigGetter<LumoraCollectableItemsConfig>& config;
    IFlowStack& flowStack;
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
};

// The caller must keep a controller alive while its routine runs.
class StashControllerFactory final {
public:
    StashControllerFactory(const StashFlowServices& services,
                           CollectableItemsPresentationModel& collections,
                           WildCardCollectionsPresentationModel& wildCards)
        : services_(services), collections_(collections), wildCards_(wildCards) {}

    std::shared_ptr<StashViewController> CreateStashViewController() const;
    std::shared_ptr<StashInfoViewBaseController> CreateStashCollectionInfoViewController() const;
    std::shared_ptr<StashCollectionsWildCardViewController>
    CreateStashCollectionsWildCardViewController() const;
    std::shared_ptr<StashCollectionViewController> CreateStashCollectionViewController() const;
    std::shared_ptr<StashInfoViewBaseController> CreateStashTokensInfoViewController() const;
    std::shared_ptr<StashInfoViewBaseController> CreateStashWildCardInfoViewController() const;

private:
    const StashFlowServices& services_;
    CollectableItemsPresentationModel& collections_;
    WildCardCollectionsPresentationModel& wildCards_;
};

class StashFlow final : public IFlow, public std::enable_shared_from_this<StashFlow> {
public:
    StashFlow(const StashControllerFactory& controllers, const StashFlowServices& services)
        : controllers_(controllers), services_(services) {}
    Routine Run() override;
    bool IsOpen() const { return isOpen_; }

private:
    void ConnectEvents(StashViewController& stash);
    void OnSelectedCollection(const SharedPresentableCollection& collection) const;
    void ShowCollection(SharedPresentableCollection collection) const;
    void GiveReward(const PresentableCollectableItemsCollection& collection) const;

    const StashControllerFactory& controllers_;
    const StashFlowServices& services_;
    std::vector<Connection> connections_;
    bool isOpen_ = true;
};
