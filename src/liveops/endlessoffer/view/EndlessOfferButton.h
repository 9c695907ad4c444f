// The ways into the endless offer: a side button while it's on, and an occasional pop-up.
#pragma once
#include "EndlessOfferFlow.h"
#include "foundation/events/event.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/placements/IPlacementRunnable.h"

class EndlessOfferPresentableQuery {
public:
    EndlessOfferPresentableQuery(const EndlessOffer& endlessOffer, const EndlessOfferAssets& assets)
        : endlessOffer_(endlessOffer), assets_(assets) {}
    bool CanPresent() const;
    bool IsOver() const;  // also true if there is no offer

private:
    const EndlessOffer& endlessOffer_;
    const EndlessOfferAssets& assets_;
};

// Reports the end of the offer at once, so that the button doesn't stay until the screen changes.
struct EndlessOfferFeatureButton : FeatureSideButtonInstance {
    void Actions(ActionList& a) override {
        a("InvokePressed", [this] { Pressed.Raise(); });
    }
    void OnUpdate() override {
        if (query && query->IsOver()) Ended.Raise();
    }
    Event<> Pressed, Ended;
    const EndlessOfferPresentableQuery* query = nullptr;
};

class EndlessOfferFeatureSideButtonFactory : public IFeatureSideButtonFactory {
public:
    EndlessOfferFeatureSideButtonFactory(const EndlessOfferPresentableQuery& query,
                                         EndlessOfferAssets& assets)
        : query_(query), assets_(assets) {}

    Event<> Pressed, Ended;

    std::string Id() const override { return "EndlessOffer"; }
    bool CanBeShown() const override { return query_.CanPresent(); }
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override {
        instance.Owner().Destroy();
    }
    // The next run may have another theme.
    bool IsOutdated(const FeatureSideButtonInstance&) const override {
        return assets_.Identifier().Get().Id != buttonAssetId_;
    }

private:
    const EndlessOfferPresentableQuery& query_;
    EndlessOfferAssets& assets_;
    std::string buttonAssetId_;
    Connection pressed_, ended_;
};

class EndlessOfferPlacement : public IPlacementRunnableNoBreak {
public:
    using CreateFlow = std::function<std::shared_ptr<IFlow>(IViewPresentation&)>;
    EndlessOfferPlacement(EndlessOffer& endlessOffer, const EndlessOfferPresentableQuery& query,
                          CreateFlow createFlow)
        : endlessOffer_(endlessOffer), query_(query), createFlow_(std::move(createFlow)) {}

    std::string ID() const override { return "EndlessOffer"; }
    Routine Run(IPlacementViewMediator& placementViewMediator) override;

private:
    EndlessOffer& endlessOffer_;
    const EndlessOfferPresentableQuery& query_;
    const CreateFlow createFlow_;
};
