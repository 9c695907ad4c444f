/*
 * Fills the offer screen of the older toolkit and its list of rewards. Each label of the offer
 * goes through OfferLabels, which gets WriteToolkitLabel as the way to write text and style into a
 * label of this toolkit. ApplyStyle then lays the offer's overrides over the look of the template.
 * Rewards take a separate path: ToolkitRewardLayout shows coins as a number and copies a template
 * for each other item.
 */
#include "SpecialOfferView.h"

#include "OfferLabels.h"
#include "RewardLayouts.h"
#include "economy/items/UnlimitedItemsProvider.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"
#include "ui/toolkit/widgets/UISprite.h"

// ---------------------------------------------------------------- contents
void ToolkitRewardLayout::Members(MemberList& m) {
    m("grid", grid_, "Everything except coins");
    m("coins", coins_);
    m("rewardItem", rewardItem_);
}

void ToolkitRewardLayout::Initialize(const std::vector<GameItemAmount>& rewards) {
    const OfferedGoods goods(rewards);
    // Switches the parent instead of the label, so that whatever else sits beside the number
    // disappears too.
    coins_->Owner().Parent()->SetActive(goods.coins.has_value());
    if (goods.coins) coins_->SetText(L::FormatNumber(*goods.coins));
    const auto others = goods.otherItems.items.size();
    // Up to 2 items use 2 columns, 3 to 6 use 3, and 7 or more use 4. Five items, for example, get
    // 3 columns.
    grid_->numColums = others < 3 ? 2 : others < 7 ? 3 : 4;
    // Items are added without clearing the grid, so a second call would add to the first.
    for (const GameItemAmount& reward : goods.otherItems.items) AddItem(reward);
}

// The icons of items are made for canvases, so this takes the first picture in the icon.
static const Picture* FindIcon(IGameItemVisualsFactory& visuals, const GameItemId& id) {
    const auto icon = visuals.TryCreateVisuals(id);
    const Image* const image = icon ? icon->FindBelow<Image>(Search::All) : nullptr;
    // Null if there is no icon or no image in it. AddItem then keeps the template's sprite.
    return image ? image->picture : nullptr;
}

// The template must contain a sprite and a label, because both are used without a check.
void ToolkitRewardLayout::AddItem(const GameItemAmount& reward) const {
    Node& item = *rewardItem_.Copy(grid_->Owner());
    item.SetLayerRecursively(grid_->Owner().layer);
    UISprite& image = *item.FindBelow<UISprite>();
    const Picture* const icon = visuals ? FindIcon(*visuals, reward.id) : nullptr;
    // The sprite is looked up by the name of the picture. If the atlas has none of that name, the
    // template's sprite stays.
    if (icon && image.Atlas()->GetSprite(icon->name)) image.SetSpriteName(icon->name);
    item.FindBelow<UILabel>()->SetText(
        UnlimitedItemsProvider::IsUnlimitedType(reward.id)
            ? TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(reward.amount)
            : std::to_string(reward.amount));
}

// ---------------------------------------------------------------- the offer
void SpecialOfferView::Members(MemberList& m) {
    UIView::Members(m);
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
    m("rewardLayout", rewardLayout_);
    m("purchaseCounterPivot", purchaseCounterPivot_);
    m("purchasesLeftCounter", purchasesLeftCounter_);
    m("purchasesLeftLabel", purchasesLeftLabel_);
}

void SpecialOfferView::Actions(ActionList& a) {
    // The view only passes clicks on. SpecialOfferFlow::Sell listens while it runs and decides
    // what they do.
    a("AcceptButtonClicked", [this] { OnAcceptButtonClicked.Raise(); });
    a("DismissButtonClicked", [this] { OnDismissButtonClicked.Raise(); });
    UIView::Actions(a);
}

// ---------------------------------------------------------------- labels
static UILabelEffect EffectOf(bool hasStroke, bool hasShadow) {
    using enum UILabelEffect;
    // Outline and shadow share one enum value, so they have to be worked out together.
    return hasStroke && hasShadow ? ShadowAndOutline
           : hasStroke            ? Outline
           : hasShadow            ? Shadow
                                  : None;
}

// Everything that isn't overridden stays as it is in the template, except gradients, which are
// removed. Shadows that the offer enables are black.
void SpecialOfferView::ApplyStyle(UILabel& label, const LabelConfig& config) {
    using enum UILabelEffect;
    // Read first, because the effects of the template are merged with those of the offer below.
    const UILabelEffect before = label.EffectStyle();
    label.SetUseGradient(false);
    if (config.OverrideColor) label.SetColor(config.LabelColor.value);
    if (config.OverrideStrokeColor) {
        label.SetStrokeColor(config.StrokeColor.value);
        label.strokeSize = {4, 4};
    }
    if (config.EnableShadow) {
        label.SetEffectColor({0, 0, 0, 1});
        label.effectSize = {5, 5};
    }
    // An offer can add effects but not take them away. A template with a shadow and an offer that
    // overrides the stroke give ShadowAndOutline.
    label.SetEffectStyle(
        EffectOf(config.OverrideStrokeColor || before == Outline || before == ShadowAndOutline,
                 config.EnableShadow || before == Shadow || before == ShadowAndOutline));
    // Comes last, because the sizes above are plain fields and are set without a call to the
    // label.
    label.MarkAsChanged();
}

static void WriteToolkitLabel(UILabel& label, const LabelConfigDTO& wanted) {
    // An empty text keeps what the label already says. The second reduction label and the purchase
    // count rely on this.
    if (!wanted.text.empty()) label.SetText(wanted.text);
    SpecialOfferView::ApplyStyle(label, wanted.config);
}

void SpecialOfferView::SetupNewPrice(const LabelConfigDTO& label) const {
    // Both pivots are passed, because a price has one place for money and another for coins.
    OfferLabels::SetupPrice(*priceNewIapPivot_, *priceNewCoinsPivot_, label, WriteToolkitLabel);
}

void SpecialOfferView::SetupOldPrice(const LabelConfigDTO& label) const {
    OfferLabels::SetupPrice(*priceOldIapPivot_, *priceOldCoinsPivot_, label, WriteToolkitLabel);
}

void SpecialOfferView::SetupReductionLabels(const LabelConfigDTO& label1,
                                            const LabelConfigDTO& label2) const {
    OfferLabels::Setup(*priceReductionLabel1_, label1, WriteToolkitLabel);
    OfferLabels::Setup(*priceReductionLabel2_, label2, WriteToolkitLabel);
}

void SpecialOfferView::SetupBuyNow(const LabelConfigDTO& label) const {
    // The only label that a template may leave out.
    if (buyNow_) OfferLabels::Setup(*buyNow_, label, WriteToolkitLabel);
}

void SpecialOfferView::SetupTimer(const LabelConfigDTO& label) const {
    OfferLabels::Setup(*timeLeft_, label, WriteToolkitLabel);
}

void SpecialOfferView::SetupPurchaseCount(const LabelConfigDTO& label) const {
    OfferLabels::Setup(*purchasesLeftLabel_, label, WriteToolkitLabel);
    // Hides the surroundings of the counter along with the label when there is nothing to count.
    purchaseCounterPivot_->SetActive(label.showLabel);
}
