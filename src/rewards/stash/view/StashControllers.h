// Each of these shows one screen of the stash until the player dismisses it.
#pragma once
#include "StashViews.h"
#include "WildCardView.h"
#include "boot/configuration/IConfigGetter.h"

class StashInfoView;
struct ICollectableItemsNewItemGiver;
struct IViewPresentation;
struct LumoraCollectableItemsConfig;

class StashViewController final {
public:
    StashViewController(IViewPresentation& viewPresentation,
                        CollectableItemsPresentationModel& model)
        : viewPresentation_(viewPresentation), model_(model) {}
    Routine Run();

    Event<> SelectedCollectionInfo, SelectedTokensInfo, SelectedWildCardInfo, SelectedWildCards;
    Event<const SharedPresentableCollection&> SelectedCollection;

private:
    IViewPresentation& viewPresentation_;
    CollectableItemsPresentationModel& model_;
    std::vector<Connection> connections_;
};

class StashCollectionViewController final {
public:
    explicit StashCollectionViewController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    Routine Run(SharedPresentableCollection collection);

    Event<> ShowInfo;

private:
    IViewPresentation& viewPresentation_;
    Connection showInfo_;
};

class StashCollectionsWildCardViewController final {
public:
    StashCollectionsWildCardViewController(IViewPresentation& viewPresentation,
                                           WildCardCollectionsPresentationModel& model,
                                           ICollectableItemsNewItemGiver& newItemGiver)
        : viewPresentation_(viewPresentation), model_(model), newItemGiver_(newItemGiver) {}
    Routine Run();

private:
    IViewPresentation& viewPresentation_;
    WildCardCollectionsPresentationModel& model_;
    ICollectableItemsNewItemGiver& newItemGiver_;
    std::vector<Connection> connections_;
};

class StashInfoViewBaseController {
public:
    explicit StashInfoViewBaseController(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}
    virtual ~StashInfoViewBaseController() = default;
    Routine Run();

protected:
    virtual StashInfoView& CreateView() const = 0;

private:
    IViewPresentation& viewPresentation_;
};

struct StashCollectionsInfoViewController final : StashInfoViewBaseController {
    using StashInfoViewBaseController::StashInfoViewBaseController;
    StashInfoView& CreateView() const override;
};

struct StashWildCardInfoViewController final : StashInfoViewBaseController {
    using StashInfoViewBaseController::StashInfoViewBaseController;
    StashInfoView& CreateView() const override;
};

class StashTokensInfoViewController final : public StashInfoViewBaseController {
public:
    StashTokensInfoViewController(IViewPresentation& viewPresentation,
                                  const IConfigGetter<LumoraCollectableItemsConfig>& configGetter)
        : StashInfoViewBaseController(viewPresentation), configGetter_(configGetter) {}
    StashInfoView& CreateView() const override;

private:
    const IConfigGetter<LumoraCollectableItemsConfig>& configGetter_;
};
