#include "LevelRewardsTag.h"

#include "ILevelRewardsModifiers.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryKey.h"
#include "engine/assets/asset_loader.h"
#include "foundation/text/format.h"
#include "level/context/ContextVisuals.h"
#include "level/end/ILevelCompletedRewards.h"
#include "liveops/doublerewards/IDoubleRewards.h"
#include "rewards/core/RewardIcon.h"
#include "ui/languages/L.h"

#include <cmath>

// ---------------------------------------------------------------- the tag
void LevelRewardsTag::Members(MemberList& m) {
    m("activablePivot", activablePivot_);
    m("tagImage", tagImage_);
    m("rewardsVisual", rewardsVisual_);
    m("rewardsVisualsParent", rewardsVisualsParent_);
    m("rewardsMultiplierText", rewardsMultiplierText_);
    m("doubleRewardsActivablePivot", doubleRewardsActivablePivot_);
    m("normalColour", normalColour_);
    m("hardColour", hardColour_);
    m("veryHardColour", veryHardColour_);
}

void LevelRewardsTag::Inject(const LevelRewardsVisualsServices& services) {
    services_.emplace(services);
    UpdateVisualsUsingLastContext();
}

void LevelRewardsTag::UpdateVisualsUsingLastContext() {
    if (context_) UpdateVisuals(LevelPlayingContext(*context_));
}

// May be called before Inject.
void LevelRewardsTag::UpdateVisuals(const LevelPlayingContext& context) {
    context_ = context;
    const int multiplier = services_ ? services_->combinedMultiplier.Get().MultiplierRightNow() : 1;
    const bool isDoubled = services_ && services_->doubleRewards.IsActiveRightNow();
    activablePivot_->SetActive(multiplier > 1 || isDoubled);
    if (multiplier < 2 && !isDoubled) return;
    tagImage_->colour = isDoubled                                    ? normalColour_
                        : context.IsDifficultyAFullMatch("VeryHard") ? veryHardColour_
                        : context.IsDifficultyAFullMatch("Hard")     ? hardColour_
                                                                     : normalColour_;
    rewardsMultiplierText_->Set("x" + std::to_string(multiplier));
    doubleRewardsActivablePivot_->SetActive(isDoubled);
    ShowRewards(context);
    // Updates the new rows, which weren't there yet when the other visuals were updated.
    for (auto* const icon : Owner().FindAllBelow<LevelPlayingContextImageSwitcher>(Search::All))
        icon->UpdateVisuals(context);
}

// Leaves out what every level brings.
void LevelRewardsTag::ShowRewards(const LevelPlayingContext& context) {
    constexpr int fewCoins = 50;  // ordinary levels pay less (content/LevelPlayingContextRewards)
    for (const Ref<Node>& row : rows_)
        if (row) row->Destroy();
    rows_.clear();
    for (const BaseRewardAmount& reward :
         services_->levelCompletedRewards.FindRewards(context, true)) {
        if (reward.item == InventoryItem::StoryCurrency ||
            (reward.item == InventoryItem::Coin && reward.amount < fewCoins))
            continue;
        auto& row = Assets::Create<RewardIcon>(rewardsVisual_, *rewardsVisualsParent_);
        row.Owner().SetLayerRecursively(Owner().layer);
        row.Show(ItemOfKey(reward.item), "+" + std::to_string(reward.amount));
        rows_.emplace_back(row.Owner());
    }
}

LevelRewardsTagController::LevelRewardsTagController(const LevelRewardsVisualsServices& services,
                                                     IDoubleRewardsActivationEvents& events)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      services_(services),
      activated_(events.Activated.Connect([this] { UpdateAll(); })),
      deactivated_(events.Deactivated.Connect([this] { UpdateAll(); })) {}

void LevelRewardsTagController::InitializeComponent(LevelRewardsTag& tag) {
    tags_.push_back(&tag);
    tag.Inject(services_);
}

void LevelRewardsTagController::UpdateAll() const {
    for (auto* const tag : tags_) tag->UpdateVisualsUsingLastContext();
}

// ---------------------------------------------------------------- the tooltip
void LevelRewardsTooltipWidget::Members(MemberList& m) {
    m("text", text_);
    m("simpleTooltipWidget", simpleTooltipWidget_);
    m("rows", rows_);
}

LevelRewardsTooltipContentUpdater::LevelRewardsTooltipContentUpdater(
    const LevelRewardsVisualsServices& services, const LevelRewardsTagController& tags,
    IDoubleRewardsAffectedItemsVisualsBuilder& doubledItems, IDoubleRewardsActivationEvents& events)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      services_(services),
      tags_(tags),
      doubledItems_(doubledItems),
      activated_(events.Activated.Connect([this] { UpdateAll(); })),
      deactivated_(events.Deactivated.Connect([this] { UpdateAll(); })) {}

void LevelRewardsTooltipContentUpdater::InitializeComponent(LevelRewardsTooltipWidget& widget) {
    shownTooltips_[&widget] = widget.SimpleTooltipWidget().Shown.Connect(
        [this, &widget](ISimpleTooltipWidget&) { Update(widget); });
    Update(widget);
}

void LevelRewardsTooltipContentUpdater::UpdateAll() const {
    for (const auto& [widget, connection] : shownTooltips_) Update(*widget);
}

// Uses the kind of level that the first tag shows. Without a tag, there are no multipliers
// to explain.
void LevelRewardsTooltipContentUpdater::Update(LevelRewardsTooltipWidget& widget) const {
    widget.TooltipHeaderText().Set(Format(L::Get("Level Rewards tooltip"),
                                          services_.combinedMultiplier.Get().MultiplierRightNow()));
    Node& root = widget.Rows();
    for (Node* const old : root.Children()) old->Destroy();
    const LevelRewardsTag* const tag = tags_.FirstTag();
    if (tag && tag->Context())
        for (const RewardTypeMultiplier& multiplier :
             services_.levelCompletedRewards.FindMultipliers(*tag->Context(), true))
            Assets::Create<RewardIcon>(tag->RowTemplate(), root)
                .Show(ItemOfKey(multiplier.item),
                      "x" + std::to_string(int(std::nearbyint(multiplier.multiplier))));
    for (auto& item : doubledItems_.CreateVisuals()) root.Add(std::move(item));
    root.SetLayerRecursively(root.layer);
}
