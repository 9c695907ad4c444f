// The buttons of active offers at the side of the main screen. There are two places. An offer keeps
// its place until it ends. A place only gets a button if "FeatureSideButtonsPriority" in the
// configuration lists its id, such as "SpecialOffers0".
#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/offers/SpecialOfferSelection.h"

struct AssetSyncEvents;

class LumoraSpecialOfferButton : public FeatureSideButtonInstance {
public:
    static constexpr auto path = "SpecialOffers/SpecialOfferButton";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;

    void Show(const SpecialOffer& offer);  // then keeps the time up to date
    void SetTexture(std::shared_ptr<const Texture> texture) const;
    void SetTimeLeft(std::string timeLeft) const { timer_->Set(std::move(timeLeft)); }

    Event<> Clicked, Ended;
    const std::string& FeatureInstanceId() const { return offer_->FeatureInstanceId(); }

private:
    Ref<TextureImage> bg_;
    Ref<Text> timer_;
    std::optional<SpecialOffer> offer_;
};

class SpecialOfferSideButtonFactory : public IFeatureSideButtonFactory {
public:
    explicit SpecialOfferSideButtonFactory(int idNumber) : idNumber_(idNumber) {}

    std::optional<SpecialOffer> offer;  // nullopt if the place is free
    Event<const SpecialOffer&> Clicked;
    Event<> Ended;

    std::string Id() const override { return "SpecialOffers" + std::to_string(idNumber_); }
    bool CanBeShown() const override;
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override {
        instance.Owner().Destroy();
    }
    bool IsOutdated(const FeatureSideButtonInstance& instance) const override;

private:
    const int idNumber_;
    Connection clicked_, ended_;
};

class SpecialOfferSideButtons {
public:
    SpecialOfferSideButtons(const AvailableSpecialOffers& offers, IFeatureEvents& features,
                            AssetSyncEvents& pictures, IFeatureSideButtonsRegistry& registry,
                            IFeatureSideButtonsRefresher& refresher);

    Event<const SpecialOffer&> Clicked;

private:
    void AssignOffers();

    const AvailableSpecialOffers& offers_;
    IFeatureSideButtonsRefresher& refresher_;
    SpecialOfferSideButtonFactory factories_[2]{SpecialOfferSideButtonFactory(0),
                                                SpecialOfferSideButtonFactory(1)};
    std::vector<Connection> connections_;
};
