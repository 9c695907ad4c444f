/*
 * Puts the rewards of a win into grids, shows the buttons and reports taps as events; what follows
 * a tap is up to the listeners. Inject must come before rewards are shown, because SetUp and
 * AnimateRewardToGrid need the services. The rows passed to AddRewardsAndCollectItemsInLayoutGrid
 * are kept, so that UpdateVisualAdsReward can work out a new amount from them. That animation has
 * a fiber of its own, which a tap ends through HandleSequenceProgress.
 */
#include "LevelCompletedView.h"

#include "LevelRewardItem.h"
#include "economy/items/InventoryItem.h"
#include "engine/canvas/button.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "liveops/ads/rewarded/view/AttachAdsWidget.h"
#include "liveops/events/CollectEventReminders.h"
#include "rewards/core/IRewardIconFactory.h"
#include "rewards/effects/LayoutGridCellAnimations.h"
#include "ui/views/effects/UIFadeUtility.h"

#include <algorithm>

void LevelCompletedView::Members(MemberList& m) {
    m("mainRewardsGroup", mainRewardsGroup_);
    m("secondaryRewardsGroup", secondaryRewardsGroup_);
    m("collectionEventsRewardsGroup", collectionEventsRewardsGroup_);
    m("rewardElement", rewardElement_);
    m("background", background_);
    m("fadeInDuration", fadeInDuration_);
    m("maxBackgroundAlpha", maxBackgroundAlpha_);
    m("rewardGroupAddDirection", rewardGroupAddDirection_);
    m("tapToContinue", tapToContinue_);
    m("tapToContinueText", tapToContinueText_);
    m("tapToGoHome", tapToGoHome_);
    m("tapToGoHomeText", tapToGoHomeText_);
    m("tapToGoHomeIcon", tapToGoHomeIcon_);
    m("taskButton", taskButton_);
    m("wayOn", continueNode_);
    m("besideTasks", continuePivot_);
    m("adsPivot", adsPivot_, "The place for a button that starts a video");
}

void LevelCompletedView::SetTasksCanBePaid(bool canBePaid) {
    taskButton_->SetActive(canBePaid);
    // Works in one direction: a later call with false hides the task button, but leaves this node
    // beside it.
    if (canBePaid) continueNode_->SetParent(*continuePivot_);
}

void LevelCompletedView::OnUpdate() {
    // The fiber is in the manual bucket, so the view has to step it itself.
    if (!animationFiber_.IsTerminated()) animationFiber_.Step();
}

Routine LevelCompletedView::FadeIn() {
    return UIFadeUtility::FadeAlpha(background_, 0, maxBackgroundAlpha_, fadeInDuration_);
}

// ---------------------------------------------------------------- the player's input
void LevelCompletedView::Actions(ActionList& a) {
    a("ClickedContinue", [this] {
        HandleSequenceProgress();
        // Set before the event, so that AwaitsAnswer no longer counts this button while listeners
        // run. SetTapToContinueState resets it for the next sequence.
        isTouched_ = true;
        ContinueClicked.Raise();
    });
    a("ClickedPlayNext", [this] { Choose(LevelEndAction::NextLevel); });
    a("ClickedGoHome", [this] { Choose(LevelEndAction::Home); });
    a("ClickedGoToTasks", [this] { Choose(LevelEndAction::GoToTasks); });
}

void LevelCompletedView::Choose(LevelEndAction action) {
    HandleSequenceProgress();
    // One choice counts for each view, because hasChosen_ is never reset. Choices also don't count
    // while the home button is hidden, which is the case until the last sequence asks for input.
    // The tap has ended a running animation by then, even if it's ignored here.
    if (hasChosen_ || !tapToGoHome_->ActiveSelf()) return;
    hasChosen_ = true;
    LevelEndActionReturnedFromInput.Raise(action);
}

bool LevelCompletedView::AwaitsAnswer() const {
    // While the home button fades in, it's active but not usable, so the view isn't waiting for an
    // answer yet.
    const bool offersWays = tapToGoHome_->ActiveSelf() && tapToGoHome_->Find<Button>()->IsUsable();
    return !hasChosen_ && (offersWays || (tapToContinue_->ActiveSelf() &&
                                          !continuesAutomatically_ && !isTouched_));
}

// A button disappears at once, so that it can't be pressed any more.
static Routine AnimateButton(Node& element, const std::vector<Ref<Graphic>>& graphics,
                             bool active) {
    constexpr float seconds = 0.3f;
    // Must be read before SetActive changes it. An element that is already visible doesn't fade in
    // again.
    const bool appears = active && !element.ActiveSelf();
    // This function isn't a coroutine, so the element changes during the call and not when the
    // returned routine runs. That also makes it fine to pass `graphics` as a temporary.
    element.SetActive(active);
    std::vector<Routine> fades;
    if (appears)
        for (const Ref<Graphic>& graphic : graphics)
            fades.push_back(UIFadeUtility::FadeAlpha(graphic, 0, 1, seconds));
    return FiberHelper::RunParallel(std::move(fades));
}

Routine LevelCompletedView::SetTapToContinueState(bool active) {
    isTouched_ = false;
    return AnimateButton(*tapToContinue_, {Ref<Graphic>(*tapToContinueText_)}, active);
}

// Can't be pressed before it's fully visible, because players have just tapped there to continue.
static Routine ShowHomeButton(Ref<Button> button, Routine animation) {
    button->SetUsable(false);
    co_yield std::move(animation);
    // The view may have been destroyed during the animation, which leaves the reference empty.
    if (button) button->SetUsable(true);
}

Routine LevelCompletedView::SetTapToGoHomeState(bool active) {
    Routine animation = AnimateButton(
        *tapToGoHome_, {Ref<Graphic>(*tapToGoHomeText_), Ref<Graphic>(*tapToGoHomeIcon_)}, active);
    return active ? ShowHomeButton(*tapToGoHome_->Find<Button>(), std::move(animation))
                  : std::move(animation);
}

// ---------------------------------------------------------------- rewards
void LevelCompletedView::SetUp(LevelRewardItem& reward, const LevelCompletedRewardData& data,
                               int adsMultiplier) const {
    // A video multiplies the final amount of the win, and its multiplier replaces the one shown
    // before. A row with 40 added, 20 at the start and multiplier 2 shows 40 from 20. With
    // adsMultiplier 3 it shows 120 from 40.
    const bool byVideo = adsMultiplier > 0;
    reward.Setup(
        services_->unlimitedItems, data.item,
        {.fullAddedAmount = byVideo ? data.addedAmount * adsMultiplier : data.addedAmount,
         .addedAmountPreMultiplier = byVideo ? data.addedAmount : data.AmountPreMultiplier(),
         .multiplier = byVideo ? adsMultiplier : data.multiplier,
         .useSpecialColor = services_->affectedItems.IsAffected(data.item)});
}

static Routine RunInOrder(std::vector<Routine> arriving, std::vector<Routine> multiplying) {
    // Multipliers wait until the rewards in both rows have arrived. The vectors are passed by
    // value because the coroutine needs them across its steps.
    co_yield FiberHelper::RunParallel(std::move(arriving));
    co_yield FiberHelper::RunParallel(std::move(multiplying));
}

Routine LevelCompletedView::AddRewardsAndCollectItemsInLayoutGrid(
    std::vector<LevelCompletedRewardData> rewardAmounts) {
    rewardAmounts_ = std::move(rewardAmounts);
    // Raised during the call, before an element exists, so listeners get the plain rows even if
    // the routine is never run.
    RewardsAdded.Raise(rewardAmounts_);
    std::vector<ElementWithAnimation> main, secondary;
    std::vector<Routine> multiplying;
    for (const LevelCompletedRewardData& data : rewardAmounts_) {
        const bool isMain =
            data.item == InventoryItem::StoryCurrency || data.item == "AttemptTournamentPoint";
        LayoutGrid& grid = isMain ? *mainRewardsGroup_ : *secondaryRewardsGroup_;
        auto& reward = Assets::Create<LevelRewardItem>(rewardElement_, grid.Owner());
        reward.Owner().SetLayerRecursively(Owner().layer);
        SetUp(reward, data);
        // The routine is only collected here; RunInOrder starts it later, together with those of
        // the other rewards.
        multiplying.push_back(reward.AnimateMultiplier());
        (isMain ? main : secondary)
            .push_back({reward.Owner(), data.item, std::make_shared<ScaleIntoGridAnimation>()});
    }
    std::vector<Routine> arriving;
    arriving.push_back(secondaryRewardsGroup_->AddAndWaitForAnimate(std::move(secondary),
                                                                    rewardGroupAddDirection_));
    arriving.push_back(
        mainRewardsGroup_->AddAndWaitForAnimate(std::move(main), rewardGroupAddDirection_));
    return RunInOrder(std::move(arriving), std::move(multiplying));
}

Node* LevelCompletedView::FindAndRemoveGridElementById(std::string_view id) {
    // The order matters if an id is in more than one grid: the first hit is removed and the others
    // stay. The result is null if no grid has the id.
    for (const auto& grid :
         {mainRewardsGroup_, secondaryRewardsGroup_, collectionEventsRewardsGroup_})
        if (Node* const element = grid->RemoveInstantly(id, false)) return element;
    return nullptr;
}

Routine LevelCompletedView::AnimateRewardToGrid(
    std::shared_ptr<const CollectEventRewardReminder> reward,
    std::shared_ptr<ILayoutGridCellAnimation> animation) {
    auto icon =
        services_->rewardIcons.TryCreateIcon(RewardIconContext::Collect, reward->Item().itemAmount);
    // Without an icon there is nothing to add, and the caller gets an empty routine.
    if (!icon) return {};
    Node& element = collectionEventsRewardsGroup_->Owner().Add(std::move(icon));
    element.SetLayerRecursively(Owner().layer);
    // Relative to the icon's own size: a scale of 1 becomes 1.2, and 0.5 becomes 0.6.
    element.scale = element.scale * 1.2f;
    return collectionEventsRewardsGroup_->AddAndWaitForAnimate(
        {{element, reward->ItemId(), std::move(animation)}}, rewardGroupAddDirection_);
}

// ---------------------------------------------------------------- videos
void LevelCompletedView::PositionAdsWidget(IRewardedAdsWidget& widget) {
    AttachAdsWidget(*adsPivot_, widget);
    widget.AnimateFadeIn();
}

// Only looks in the second row, because AftermathAds.cpp only multiplies coins, which are there.
void LevelCompletedView::UpdateVisualAdsReward(const std::string& itemType, int multiplier) {
    // A call during a running multiplier animation changes nothing, so the animation isn't started
    // over.
    if (!animationFiber_.IsTerminated()) return;
    const auto data = std::ranges::find(rewardAmounts_, itemType, &LevelCompletedRewardData::item);
    if (data == rewardAmounts_.end()) return;
    for (auto* const reward : secondaryRewardsGroup_->Owner().FindAllBelow<LevelRewardItem>()) {
        if (reward->ItemId() != itemType) continue;
        // Starts from the stored row, not from the amount on display. For a row with 40, a call
        // with 2 shows 80 and a later one with 3 shows 120, not 240.
        SetUp(*reward, *data, multiplier);
        return animationFiber_.Start(reward->AnimateMultiplier());
    }
}
