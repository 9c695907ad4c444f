#include "RewardedAdsWidgets.h"

#include "economy/items/InventoryItem.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "liveops/ads/rewarded/IRewardedAdsSequence.h"
#include "rewards/core/IRewardIconFactory.h"
#include "rewards/core/RewardIcon.h"
#include "ui/views/effects/UIFadeUtility.h"

// ---------------------------------------------------------------- all buttons
void BaseRewardedAdsWidget::Members(MemberList& m) {
    m("supportedAdContext", supportedAdContext_, "The places that may use this button");
}

void BaseRewardedAdsWidget::Actions(ActionList& a) {
    a("RegisterWidgetClicked", [this] { Clicked.Raise(); });
}

bool BaseRewardedAdsWidget::SupportsContext(std::string_view context) const {
    return Contains(supportedAdContext_, context);
}

// ---------------------------------------------------------------- a single video
void RewardedAdsWidget::Members(MemberList& m) {
    BaseRewardedAdsWidget::Members(m);
    m("elementsToFade", elementsToFade_);
    m("button", button_);
}

// If the view has already called AnimateFadeIn, the button fades in as planned. Otherwise it's
// deactivated, because an invisible button would catch the touches for what is behind it.
void RewardedAdsWidget::OnFirstRun() {
    button_->SetUsable(false);
    button_->Owner().SetActive(!animationFiber_.IsTerminated());
    visible_ = false;
    SetUp();
}

void RewardedAdsWidget::OnUpdate() {
    if (!animationFiber_.IsTerminated()) animationFiber_.Step();
}

void RewardedAdsWidget::SetUp() {
    elementsToFadeInitialAlpha_.clear();
    for (const Ref<Graphic>& element : elementsToFade_) {
        elementsToFadeInitialAlpha_.push_back(element->colour.a);
        element->colour.a = 0;
    }
}

static constexpr float widgetFadeSeconds = 0.5f;

static Routine FadeAll(std::vector<Routine> fades, std::function<void()> then) {
    co_yield FiberHelper::RunParallel(std::move(fades));
    then();
}

void RewardedAdsWidget::AnimateFadeIn() {
    if (visible_) return;
    if (elementsToFadeInitialAlpha_.empty()) SetUp();
    button_->Owner().SetActive(true);
    std::vector<Routine> fades;
    for (std::size_t i = 0; i < elementsToFade_.size(); ++i)
        fades.push_back(UIFadeUtility::FadeAlpha(
            elementsToFade_[i], 0, elementsToFadeInitialAlpha_[i], widgetFadeSeconds));
    animationFiber_.Start(FadeAll(std::move(fades), [this] {
        visible_ = true;
        button_->SetUsable(true);
    }));
}

void RewardedAdsWidget::AnimateFadeOut() {
    if (!visible_) return;
    button_->SetUsable(false);
    std::vector<Routine> fades;
    for (const Ref<Graphic>& element : elementsToFade_)
        fades.push_back(UIFadeUtility::FadeAlpha(element, element->colour.a, 0, widgetFadeSeconds));
    animationFiber_.Start(FadeAll(std::move(fades), [this] {
        visible_ = false;
        button_->Owner().SetActive(false);
    }));
}

static Routine WaitForFade(Ref<RewardedAdsWidget> widget, const Fiber* fade) {
    while (widget && !fade->IsTerminated()) co_yield NextStep;
}

Routine RewardedAdsWidget::WaitForAnimationToFinish() {
    return WaitForFade(*this, &animationFiber_);
}

// ---------------------------------------------------------------- several videos
Node* AddAdRewardIcon(IRewardIconFactory& icons, const std::vector<GameItemAmount>& rewards,
                      Node& place) {
    constexpr float roomOfAmount = 30;
    for (const GameItemAmount& reward : rewards) {
        auto made = icons.TryCreateIcon(RewardIconContext::Tooltip, reward);
        if (!made) continue;
        const bool isMoves = reward.id.item == InventoryItem::Moves;
        made->Find<RewardIcon>()->amountLabel->Set(isMoves ? "+" + std::to_string(reward.amount)
                                                           : "");
        Node& icon = place.Add(std::move(made));
        icon.SetLayerRecursively(place.layer);
        if (!isMoves) icon.position.y = -roomOfAmount / 2;
        return &icon;
    }
    return nullptr;
}

void SequenceRewardedAdsWidget::Members(MemberList& m) {
    BaseRewardedAdsWidget::Members(m);
    m("skipFinalRewardsVisualizationForContext", skipFinalRewardsVisualizationForContext_);
    m("playVideoButton", playVideoButton_);
    m("firstReward", firstReward_, "Where the button shows what the next video pays");
    m("earned", earned_, "Shown instead of the button at the end");
    m("earnedRewards", earnedRewards_, "In earned: where each video gets an icon");
}

void SequenceRewardedAdsWidget::VisualizeInitialRewards(
    const std::vector<GameItemAmount>& initialRewards) {
    earned_->SetActive(false);
    firstReward_->SetActive(AddAdRewardIcon(*icons_, initialRewards, *firstReward_));
}

void SequenceRewardedAdsWidget::VisualizeFinalSequenceRewards(
    const std::string& context, const IRewardedAdsSequence& sequence) {
    if (Contains(skipFinalRewardsVisualizationForContext_, context) ||
        sequence.CurrentSequenceTerm() <= 0 || earned_->ActiveSelf())
        return;
    playVideoButton_->SetActive(false);
    earned_->SetActive(true);
    int term = 0;
    for (const AdRewards& rewards : sequence.GetRewardsForAllTerms())
        if (++term < sequence.CurrentSequenceTerm())
            AddAdRewardIcon(*icons_, rewards.Rewards(), *earnedRewards_);
}
