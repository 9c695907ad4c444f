#include "SpecialOfferView.h"

#include "engine/draw/texture.h"

void SpecialOfferView::Members(MemberList& m) {
    m("title", title_);
    m("texture", texture_);
    m("priceNewIapPivot", priceNewIapPivot_, "Above the label of a new price in money");
    m("priceNewCoinsPivot", priceNewCoinsPivot_, "… and in coins, which fly here");
    m("priceOldIapPivot", priceOldIapPivot_);
    m("priceOldCoinsPivot", priceOldCoinsPivot_);
    m("buyNow", buyNow_, "There may be none");
    m("priceReductionLabel1", priceReductionLabel1_);
    m("priceReductionLabel2", priceReductionLabel2_);
    m("timeLeft", timeLeft_);
    m("dismissButton", dismissButton_);
    m("rewardLayoutPivot", rewardLayoutPivot_);
    m("currencyWidget", currencyWidget_, "The player's coins");
}

void SpecialOfferView::Actions(ActionList& a) {
    a("AcceptButtonClicked", [this] { OnAcceptButtonClicked.Raise(); });
    a("DismissButtonClicked", [this] { OnDismissButtonClicked.Raise(); });
}

void SpecialOfferView::SetTexture(std::shared_ptr<const Texture> texture) const {
    texture_->texture = std::move(texture);
    texture_->colour = {};
}

// ---------------------------------------------------------------- labels
// What isn't asked for stays as the template has it.
static void ApplyStyle(Text& label, const LabelConfig& config) {
    constexpr float usualWidth = 4;
    TextStyle style = label.Style();
    if (config.OverrideColor) style.colour = config.LabelColor.value;
    if (config.OverrideStrokeColor) {
        style.outlineColour = config.StrokeColor.value;
        if (style.outline <= 0) style.outline = usualWidth;
    }
    if (config.EnableShadow) {
        style.shadowColour = config.ShadowColor.value;
        if (style.shadow <= 0) style.shadow = usualWidth;
    }
    label.SetStyle(style);
}

static void SetupLabel(Text& label, const LabelConfigDTO& wanted) {
    label.Owner().SetActive(wanted.showLabel);
    if (!wanted.showLabel) return;
    if (!wanted.text.empty()) label.Set(wanted.text);
    ApplyStyle(label, wanted.config);
}

// Of money and coins only one has a place.
static void SetupPrice(Node& iapPivot, Node& coinsPivot, const LabelConfigDTO& price) {
    const bool isMoney = price.offerType == SpecialOfferTypeEnum::IAP,
               isCoins = price.offerType == SpecialOfferTypeEnum::Coins;
    iapPivot.SetActive(isMoney && price.showLabel);
    coinsPivot.SetActive(isCoins && price.showLabel);
    if (isMoney || isCoins)
        SetupLabel(*(isMoney ? iapPivot : coinsPivot).FindBelow<Text>(Search::All), price);
}

void SpecialOfferView::SetupNewPrice(const LabelConfigDTO& label) const {
    SetupPrice(*priceNewIapPivot_, *priceNewCoinsPivot_, label);
    currencyWidget_->SetActive(label.offerType == SpecialOfferTypeEnum::Coins);
}

void SpecialOfferView::SetupOldPrice(const LabelConfigDTO& label) const {
    SetupPrice(*priceOldIapPivot_, *priceOldCoinsPivot_, label);
}

void SpecialOfferView::SetupReductionLabels(const LabelConfigDTO& label1,
                                            const LabelConfigDTO& label2) const {
    SetupLabel(*priceReductionLabel1_, label1);
    SetupLabel(*priceReductionLabel2_, label2);
}

void SpecialOfferView::SetupBuyNow(const LabelConfigDTO& label) const {
    if (buyNow_) SetupLabel(*buyNow_, label);
}

void SpecialOfferView::SetupTimer(const LabelConfigDTO& label) const {
    SetupLabel(*timeLeft_, label);
}
