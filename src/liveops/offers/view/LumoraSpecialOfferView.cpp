/*
 * Fills the game's own offer screen with a picture, goods, prices and other labels. Members binds
 * the parts of the template to the fields, and Actions turns the two button clicks into the events
 * that the selling code listens to. Labels go through OfferLabels, which shows or hides them and
 * calls WriteText only for visible ones; WriteText sets the text and then the style.
 */
#include "LumoraSpecialOfferView.h"

#include "OfferLabels.h"
#include "RewardLayouts.h"
#include "engine/draw/texture.h"

void LumoraSpecialOfferView::Members(MemberList& m) {
    m("title", title_);
    m("texture", texture_);
    m("priceNewIapPivot", priceNewIapPivot_, "Parent of the label for a new price in money");
    m("priceNewCoinsPivot", priceNewCoinsPivot_, "The same for a price in coins, which fly here");
    m("priceOldIapPivot", priceOldIapPivot_);
    m("priceOldCoinsPivot", priceOldCoinsPivot_);
    m("buyNow", buyNow_, "Optional");
    m("priceReductionLabel1", priceReductionLabel1_);
    m("priceReductionLabel2", priceReductionLabel2_);
    m("timeLeft", timeLeft_);
    m("dismissButton", dismissButton_);
    m("rewardLayoutPivot", rewardLayoutPivot_);
    m("currencyWidget", currencyWidget_, "The player's coins");
}

void LumoraSpecialOfferView::Actions(ActionList& a) {
    a("AcceptButtonClicked", [this] { OnAcceptButtonClicked.Raise(); });
    a("DismissButtonClicked", [this] { OnDismissButtonClicked.Raise(); });
}

void LumoraSpecialOfferView::SetTexture(std::shared_ptr<const Texture> texture) const {
    texture_->texture = std::move(texture);
    texture_->colour = {};
}

void LumoraSpecialOfferView::SetRewardContent(const std::vector<GameItemAmount>& rewards) const {
    // Each call adds another layout below the pivot and removes none, so a screen should get its
    // goods once.
    RewardLayouts::Create(rewards, *rewardLayoutPivot_);
}

// ---------------------------------------------------------------- labels
// Everything that isn't overridden stays as it is in the template.
static void ApplyStyle(Text& label, const LabelConfig& config) {
    constexpr float usualWidth = 4;
    TextStyle style = label.Style();
    if (config.OverrideColor) style.colour = config.LabelColor.value;
    if (config.OverrideStrokeColor) {
        style.outlineColour = config.StrokeColor.value;
        // If the template's label has no outline, a colour alone wouldn't be visible, so it gets a
        // width of 4. A width that the template sets, such as 2, is kept. The shadow below follows
        // the same rule.
        if (style.outline <= 0) style.outline = usualWidth;
    }
    if (config.EnableShadow) {
        style.shadowColour = config.ShadowColor.value;
        if (style.shadow <= 0) style.shadow = usualWidth;
    }
    label.SetStyle(style);
}

static void WriteText(Text& label, const LabelConfigDTO& wanted) {
    if (!wanted.text.empty()) label.Set(wanted.text);
    // The style is applied even if the text is empty and the template's own text stays.
    ApplyStyle(label, wanted.config);
}

void LumoraSpecialOfferView::SetupNewPrice(const LabelConfigDTO& label) const {
    OfferLabels::SetupPrice(*priceNewIapPivot_, *priceNewCoinsPivot_, label, WriteText);
    // Depends only on the type of offer, not on showLabel: the player's coins are visible even if
    // the label of a coin price is hidden.
    currencyWidget_->SetActive(label.offerType == SpecialOfferTypeEnum::Coins);
}

void LumoraSpecialOfferView::SetupOldPrice(const LabelConfigDTO& label) const {
    OfferLabels::SetupPrice(*priceOldIapPivot_, *priceOldCoinsPivot_, label, WriteText);
}

void LumoraSpecialOfferView::SetupReductionLabels(const LabelConfigDTO& label1,
                                                  const LabelConfigDTO& label2) const {
    OfferLabels::Setup(*priceReductionLabel1_, label1, WriteText);
    OfferLabels::Setup(*priceReductionLabel2_, label2, WriteText);
}

void LumoraSpecialOfferView::SetupBuyNow(const LabelConfigDTO& label) const {
    // The only label that may be null. The others are dereferenced without a check, so a template
    // has to contain them.
    if (buyNow_) OfferLabels::Setup(*buyNow_, label, WriteText);
}

void LumoraSpecialOfferView::SetupTimer(const LabelConfigDTO& label) const {
    OfferLabels::Setup(*timeLeft_, label, WriteText);
}
