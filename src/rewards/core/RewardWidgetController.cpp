/*
 * Shows a reward from the closed package to the moment when its items have flown to their
 * counters. Initialize sets the counters back to their start amounts, creates the icons and
 * prepares a flight for each one that has a target and an effect. AddReward can append the flights
 * of further rewards. Nothing moves until RunClaimFlow hands all collected flights to a runner.
 * When that flow ends, ShowCurrentAmounts replaces the animated numbers with the owned amounts.
 */
#include "RewardWidgetController.h"

#include "IVisualReward.h"
#include "RewardIcon.h"
#include "RewardPackage.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "engine/assets/asset_loader.h"
#include "rewards/effects/GameItemTransactionEffect.h"

static constexpr float secondsBetweenItems = 0.15f;
static constexpr int maxPieces = 5;                 // for one item
static constexpr float secondsForAllPieces = 0.4f;  // from the first piece to the last

// ---------------------------------------------------------------- targets
// Returns all targets of the item. Icons fly to the first, but none may show the new amount early.
std::vector<IRewardTransactionTarget*> RewardWidgetController::TargetsOf(
    const GameItemId& id) const {
    std::vector<IRewardTransactionTarget*> found;
    for (const Ref<IRewardTransactionTarget>& target : transactionTargets_)
        if (target && target->GetGameItemId() == id) found.push_back(target.Get());
    return found;
}

void RewardWidgetController::ShowStartAmounts(const VisualReward& reward) {
    for (const VisualRewardItem& item : reward.items)
        for (IRewardTransactionTarget* const target : TargetsOf(item.itemAmount.id)) {
            // A target that follows the whole count learns its range before it gets the first
            // amount.
            if (auto* const lifetime = dynamic_cast<IRewardTransactionTargetLifetime*>(target))
                lifetime->Started(item.startAmount, item.endAmount);
            target->SetAmount(item.startAmount);
        }
}

void RewardWidgetController::ShowCurrentAmounts() {
    std::vector<VisualRewardItem> all = reward_->items;
    for (const auto& more : addedRewards_)
        all.insert(all.end(), more->items.begin(), more->items.end());
    for (const VisualRewardItem& item : all)
        for (IRewardTransactionTarget* const target : TargetsOf(item.itemAmount.id)) {
            // The owned amount takes precedence over the calculated one, so the counters end up
            // right even if an item had no flight. The end amount is used only if no owned amount
            // is available.
            const int held =
                services_.held.TryGetAmount(item.itemAmount.id).value_or(item.endAmount);
            auto* const lifetime = dynamic_cast<IRewardTransactionTargetLifetime*>(target);
            // The range starts and ends at the same number and is closed at once, because nothing
            // is left to count.
            if (lifetime) lifetime->Started(held, held);
            target->SetAmount(held);
            if (lifetime) lifetime->Ended();
        }
}

// ---------------------------------------------------------------- the widget
void RewardWidgetController::Initialize(
    Node& anchor, std::vector<Ref<IRewardTransactionTarget>> transactionTargets) {
    // A second call changes nothing, so the targets of the first call stay in use.
    if (widget_) return;
    transactionTargets_ = std::move(transactionTargets);
    widget_ = Assets::Create<RewardWidget>(RewardWidget::path, anchor);
    widget_->AnchorWidget(anchor);
    // Needs transactionTargets_, which TargetsOf searches, so the targets are stored before this.
    ShowStartAmounts(*reward_);
    widget_->SetupVisualRewards(*reward_);
    CreateFlights(CreateIcons(*reward_, widget_->ItemAnchor()));
    // The icons stay hidden until ShowItems, which RunOpen calls after the opening and
    // RunClaimFlow at its start.
    widget_->ItemAnchor().SetActive(false);
}

std::vector<RewardWidgetController::FlyingIcon> RewardWidgetController::CreateIcons(
    const VisualReward& reward, Node& anchor) {
    std::vector<FlyingIcon> icons;
    // The delay falls from icon to icon: three items that all get icons wait 0.3, 0.15 and 0
    // seconds. Items without an icon are left out.
    float delay = float(reward.items.size()) * secondsBetweenItems;
    for (const VisualRewardItem& item : reward.items)
        if (auto icon = services_.icons.TryCreateIcon(RewardIconContext::Collect, item.itemAmount))
            icons.push_back({&item, anchor.Add(std::move(icon)), delay -= secondsBetweenItems});
    return icons;
}

// The last icon leaves first. If an item is there twice, its second icon waits for the first one
// and continues its count, so that the number never runs backwards.
void RewardWidgetController::CreateFlights(const std::vector<FlyingIcon>& icons) {
    for (auto leaving = icons.rbegin(); leaving != icons.rend(); ++leaving) {
        const VisualRewardItem& item = *leaving->item;
        const GameItemId& id = item.itemAmount.id;
        auto targets = TargetsOf(id);
        // Items without a target of their own fly to a target that has the default id, if there is
        // one.
        if (targets.empty()) targets = TargetsOf({});
        const TemplatePath* const effect = services_.effects.TryGetEffect(id);
        // Without a target or an effect the icon stays where it is, and the item's entry in
        // counters_ isn't touched.
        if (targets.empty() || !effect) continue;

        // Both entries of a repeated item start at the same owned amount, so only their increases
        // are added up. With 10 owned and entries of +5 and +3, the last entry counts from 10 to
        // 13 and leaves at 0 seconds. The first then counts from 13 to 18 and leaves at 0.4
        // instead of 0.15.
        Counted& before = counters_.try_emplace(ToText(id), item.startAmount, 0.0f).first->second;
        GameItemTransactionData data;
        data.effect = *effect;
        data.delay = std::max(leaving->delay, before.nextDeparture);
        data.startValue = before.amount;
        data.endValue = before.amount + item.endAmount - item.startAmount;
        before = {data.endValue, data.delay + secondsForAllPieces};
        data.itemId = id;
        data.target = *targets.front();
        const RewardIcon* const parts = leaving->icon->Find<RewardIcon>();
        data.spawnLocation = parts ? parts->itemWidget->Anchor() : *leaving->icon;
        // Each piece of a split item calls this, so it may run several times for one icon. Only
        // the children are hidden; the icon's own node stays active.
        data.effectStarted = [icon = leaving->icon] {
            if (!icon) return;
            for (Node* const part : icon->Children()) part->SetActive(false);
        };
        // Raised once for each piece, so up to maxPieces times for an item. It captures the
        // controller, which therefore has to outlive the flights.
        data.effectEnded = [this, id] { RewardIconEffectEnded.Raise(id); };
        for (auto& piece : data.Split(maxPieces, secondsForAllPieces))
            transactionEffectRunnerData_.effects.push_back(std::move(piece));
    }
}

// Counters that are already about to change continue from their new amounts.
void RewardWidgetController::AddReward(std::shared_ptr<VisualReward> more, Node& anchor) {
    VisualReward others = *more;
    // Setting these counters back to the start would contradict flights that are already prepared.
    // CreateFlights continues them from the amounts in counters_.
    std::erase_if(others.items, [this](const VisualRewardItem& item) {
        return counters_.contains(ToText(item.itemAmount.id));
    });
    ShowStartAmounts(others);
    // Stored before the icons are created, because they point to its items and ShowCurrentAmounts
    // needs the reward at the end.
    addedRewards_.push_back(std::move(more));
    CreateFlights(CreateIcons(*addedRewards_.back(), anchor));
}

RewardWidget& RewardWidgetController::GetWidget() const {
    if (!widget_)
        throw std::logic_error(
            "No IRewardWidget was found. Call Initialize through the IRewardWidgetController.");
    return *widget_;
}

void RewardWidgetController::HidePackage() {
    if (widget_) widget_->HideRewardPackage();
}

void RewardWidgetController::ShowItems() {
    if (widget_) widget_->ItemAnchor().SetActive(true);
}

// ---------------------------------------------------------------- opening and claiming
Routine RewardWidgetController::RunOpenFlow(RewardStateWriter state) {
    co_yield VisualRewardRunner::RunRewardsFromTransform(GetWidget().Root(),
                                                         &IVisualReward::ReadyToOpen);
    while (state.value != RewardState::Open) co_yield NextStep;
    co_yield RunOpen();
}

Routine RewardWidgetController::RunOpen() {
    co_yield VisualRewardRunner::RunRewardsFromTransform(GetWidget().Root(), &IVisualReward::Open);
    ShowItems();
}

Routine RewardWidgetController::RunClaimFlow() {
    GetWidget();  // throws if Initialize wasn't called
    ShowItems();
    const auto runner = services_.runners.CreateRunner();
    // Registered before the flights start, so that the final amounts are set when the routine
    // exits.
    co_yield OnExit([this] { ShowCurrentAmounts(); });
    // The collected flights are given away here, so rewards that should fly along have to be added
    // before.
    co_yield runner->Run(std::move(transactionEffectRunnerData_));
}

std::unique_ptr<IRewardWidgetController>
RewardWidgetControllerFactory::CreateRewardWidgetController(std::shared_ptr<VisualReward> reward) {
    // The controller keeps only a reference to this database, as it does with the other services.
    const auto& effects = Templates::Current().GetData<RewardTransactionEffectDatabase>(
        RewardTransactionEffectDatabase::path);
    return std::make_unique<RewardWidgetController>(
        RewardWidgetController::Services{icons_, runners_, ownedAmounts_, effects},
        std::move(reward));
}
