// The screen of an offer, as the code that sells the offer sees it: picture, contents, price and
// the time that is left.
#pragma once
#include "foundation/events/event.h"
#include "liveops/offers/SpecialOfferRecords.h"
#include "ui/views/stack/IView.h"

#include <memory>

class Texture;

// How a label should look. If the text is empty, the template's text stays.
struct LabelConfigDTO {
    LabelConfigDTO(const LabelConfig& config, bool showLabel, std::string text,
                   SpecialOfferTypeEnum offerType)
        : config(config), showLabel(showLabel), text(std::move(text)), offerType(offerType) {}

    LabelConfig config;
    bool showLabel;
    std::string text;
    SpecialOfferTypeEnum offerType;
};

struct ISpecialOfferView {
    virtual ~ISpecialOfferView() = default;
    Event<> OnAcceptButtonClicked, OnDismissButtonClicked;
    bool isBusy = false;  // the player has paid, so the view doesn't wait for an answer

    virtual IView& AsView() = 0;
    virtual void SetTitle(std::string title) const = 0;
    virtual void SetTexture(std::shared_ptr<const Texture> texture) const = 0;
    virtual void SetTimeLeft(std::string time) const = 0;
    virtual void SetRewardContent(const std::vector<GameItemAmount>& rewards) const = 0;
    virtual void SetVisibilityOnDismissButton(bool visible) const = 0;

    virtual void SetupNewPrice(const LabelConfigDTO& label) const = 0;
    virtual void SetupOldPrice(const LabelConfigDTO& label) const = 0;
    virtual void SetupReductionLabels(const LabelConfigDTO& label1,
                                      const LabelConfigDTO& label2) const = 0;
    virtual void SetupBuyNow(const LabelConfigDTO& label) const = 0;
    virtual void SetupTimer(const LabelConfigDTO& label) const = 0;
    // How often the offer can still be bought. The game's own screen doesn't show this.
    virtual void SetupPurchaseCount(const LabelConfigDTO&) const {}
    virtual void SetPurchasesLeft(int) const {}

    virtual Node& PriceNewCoinsPivot() const = 0;  // where coins fly to
    // Call this after the purchase, so that the goods fly to the counters of other views.
    virtual void RemoveCurrencyWidget() const {}
};
