// The ways to the row: a button at the side as long as it is on, and a pop-up now and then.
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
    bool IsOver() const;  // by time, or since the last box is taken

private:
    const EndlessOffer& endlessOffer_;
    const EndlessOfferAssets& assets_;
};

// What is over goes, without waiting for the next screen.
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
    // Another run may look different.
    bool IsOutdated(const FeatureSideButtonInstance&) const override {
        return assets_.Identifier().Get().Id != madeFrom_;
    }

private:
    const EndlessOfferPresentableQuery& query_;
    EndlessOfferAssets& assets_;
    std::string madeFrom_;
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
