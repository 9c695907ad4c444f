// The screen of an offer: its picture, what is in it, what it costs and how long it is there.
#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "liveops/offers/SpecialOfferRecords.h"
#include "ui/views/stack/GenericView.h"

class RewardLayout;

// What a label shall look like; an empty text leaves what the template says.
struct LabelConfigDTO {
    LabelConfigDTO(const LabelConfig& config, bool showLabel, std::string text,
                   SpecialOfferTypeEnum offerType)
        : config(config), showLabel(showLabel), text(std::move(text)), offerType(offerType) {}

    LabelConfig config;
    bool showLabel;
    std::string text;
    SpecialOfferTypeEnum offerType;
};

class SpecialOfferView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    Event<> OnAcceptButtonClicked, OnDismissButtonClicked;

    void SetTitle(std::string title) const { title_->Set(std::move(title)); }
    void SetTexture(std::shared_ptr<const Texture> texture) const;
    void SetTimeLeft(std::string time) const { timeLeft_->Set(std::move(time)); }
    Node& RewardLayoutPivot() const { return *rewardLayoutPivot_; }
    void SetVisibilityOnDismissButton(bool visible) const { dismissButton_->SetActive(visible); }

    void SetupNewPrice(const LabelConfigDTO& label) const;
    void SetupOldPrice(const LabelConfigDTO& label) const;
    void SetupReductionLabels(const LabelConfigDTO& label1, const LabelConfigDTO& label2) const;
    void SetupBuyNow(const LabelConfigDTO& label) const;
    void SetupTimer(const LabelConfigDTO& label) const;

    Node& PriceNewCoinsPivot() const { return *priceNewCoinsPivot_; }  // where coins fly to
    // From now on what has been bought flies to the counters of other views.
    void RemoveCurrencyWidget() const { currencyWidget_->Destroy(); }

    bool isBusy = false;  // with a purchase: it doesn't wait for the player
    bool AwaitsAnswer() const override { return !isBusy; }

private:
    Ref<Text> title_, buyNow_, priceReductionLabel1_, priceReductionLabel2_, timeLeft_;
    Ref<TextureImage> texture_;
    Ref<Node> priceNewIapPivot_, priceNewCoinsPivot_, priceOldIapPivot_, priceOldCoinsPivot_;
    Ref<Node> dismissButton_, rewardLayoutPivot_, currencyWidget_;
};
