#include "SeasonPassCards.h"

#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/records/marks.h"
#include "liveops/seasonpass/ISeasonPassPurchaser.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IRewardIconFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/RewardPackageWidget.h"
#include "story/customization/RewardCategoryWidget.h"
#include "story/customization/outfits/OutfitsDatabase.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/SimpleTooltipWidget.h"

// ---------------------------------------------------------------- the lock
void LockSkeldaIcon::Members(MemberList& m) {
    m("lock", lockSkeleton_);
    m("pivot", lockPivot_);
    m("idle", idleAnimationName_);
    m("pressed", pressedAnimationName_);
    m("unlock", unlockAnimationName_);
}

void LockSkeldaIcon::SetAnimationState(LockSkeldaIconAnimations newState) const {
    using enum LockSkeldaIconAnimations;
    lockPivot_->SetActive(true);
    const std::string& name = newState == Idle      ? idleAnimationName_
                              : newState == Pressed ? pressedAnimationName_
                                                    : unlockAnimationName_;
    lockSkeleton_->ResetPose();
    lockSkeleton_->Play(0, name, newState == Idle ? Loop::Yes : Loop::No);
    if (newState == Unlock) lockPivot_->Call("Play");  // plays its sound
}

// ---------------------------------------------------------------- the tooltip
void SeasonPassCardTooltip::Members(MemberList& m) {
    m("activatePassText", activatePassRewardText_, Mark::SourceText);
    m("lockedText", lockedRewardText_, Mark::SourceText);
    m("claimedText", alreadyClaimedRewardText_, Mark::SourceText);
    m("bubble", bubble_);
    m("lock", lockSkeldaIcon_);
    m("text", tooltipText_);
    m("items", layoutGroup_);
}

std::string SeasonPassCardTooltip::TextFor(const SeasonPassRewardState& rewardState) const {
    const bool isForBuyers =
        rewardState.Identifier.Tier == 1 && !services_->purchaser.HasPurchasedSeasonPass();
    if (rewardState.IsLocked) return isForBuyers ? activatePassRewardText_ : lockedRewardText_;
    return rewardState.IsClaimed ? alreadyClaimedRewardText_ : "";
}

void SeasonPassCardTooltip::UpdateTooltip(const SeasonPassRewardState& rewardState) {
    cachedRewardState_ = rewardState;
    const std::string text = TextFor(rewardState);
    tooltipText_->Owner().SetActive(!text.empty());
    tooltipText_->Set(text.empty() ? "" : L::Get(text));
    layoutGroup_->SetActive(rewardState.ItemsPackage->items.size() > 1);
}

// Creates the icons only when the tooltip opens, because a track has dozens of cards.
void SeasonPassCardTooltip::ShowItems(const GameItemsPackage& package) const {
    for (Node* const child : layoutGroup_->Children()) child->Destroy();
    for (const GameItemAmount& item : package.items)
        if (auto icon =
                services_->rewardIconFactory.TryCreateIcon(RewardIconContext::Tooltip, item)) {
            icon->SetLayerRecursively(layoutGroup_->layer);
            layoutGroup_->Add(std::move(icon));
        }
}

void SeasonPassCardTooltip::Show() const {
    if (!Owner().Active() || !cachedRewardState_) return;
    if (layoutGroup_->ActiveSelf()) ShowItems(*cachedRewardState_->ItemsPackage);
    bubble_->Show();
    AnimateLock();
}

void SeasonPassCardTooltip::AnimateLock() const {
    if (lockSkeldaIcon_ && cachedRewardState_ && cachedRewardState_->IsLocked)
        lockSkeldaIcon_->SetAnimationState(LockSkeldaIconAnimations::Pressed);
}

// ---------------------------------------------------------------- the card
void SeasonPassRewardCard::Members(MemberList& m) {
    m("package", rewardPackageWidget_);
    m("claimButton", claimButton_);
    m("lock", lockSkeldaIcon_);
    m("claimed", claimedVisuals_);
    m("empty", defaultVisuals_, "Visible if there is no reward");
    m("flyFrom", rewardAnimationPivot_);
    m("overlay", darkOverlay_, "Its alpha is that of a claimed card");
    m("tooltip", cardTooltip_);
    m("category", rewardCategoryWidget_);
    m("curve", animationCurve_);
    m("duration", animationDuration_);
}

void SeasonPassRewardCard::Actions(ActionList& a) {
    a("ClaimReward", [this] { ClaimReward(); });
    a("Explain", [this] { cardTooltip_->Show(); });
}

void SeasonPassRewardCard::OnDisabled() {
    ComponentLifecycleBroadcaster::OnDisabled();
    rewardState_.reset();
    previousRewardState_.reset();
}

void SeasonPassRewardCard::OnDestroyed() {
    ComponentLifecycleBroadcaster::OnDestroyed();
    animationFiber_.Terminate();
}

void SeasonPassRewardCard::ClaimReward() {
    if (!rewardState_) return;
    const SeasonPassRewardIdentifier id = rewardState_->Identifier;
    display_ = CreateVisualReward(rewardPackageWidget_->Package());
    OnClaimButtonPressed.Raise(id);
    rewardCategoryWidget_->SetCategory("");
}

// If the calendar has changed the reward, shows the new one without an animation.
void SeasonPassRewardCard::UpdateVisuals(SeasonPassRewardState rewardState) {
    using enum LockSkeldaIconAnimations;
    if (rewardState_ && rewardState_->ItemsPackage->items != rewardState.ItemsPackage->items) {
        rewardPackageWidget_->SetPackage(nullptr);
        rewardState_.reset();
    }
    previousRewardState_ = std::exchange(rewardState_, std::move(rewardState));
    ShowTooltip();
    ShowPackage();
    if (!previousRewardState_) {
        ShowCurrentState();
    } else if (!previousRewardState_->IsClaimed && rewardState_->IsClaimed) {
        if (animationFiber_.IsTerminated()) animationFiber_.Start(AnimateClaim());
    } else if (previousRewardState_->IsLocked && !rewardState_->IsLocked) {
        lockSkeldaIcon_->SetAnimationState(Unlock);
        claimButton_->Owner().SetActive(rewardState_->CanClaim());
    }
}

void SeasonPassRewardCard::ShowTooltip() const {
    const SeasonPassRewardState& shown = *rewardState_;
    const bool isFirstPremium = shown.Identifier.Tier == 1 && shown.Identifier.Stage == 0;
    const bool isPlain = shown.CanClaim() && shown.ItemsPackage->items.size() < 2;
    cardTooltip_->Owner().SetActive(!isFirstPremium && !isPlain);
    if (!isFirstPremium && !isPlain) cardTooltip_->UpdateTooltip(shown);
}

void SeasonPassRewardCard::ShowPackage() const {
    if (!rewardState_->HasRewards()) return;
    if (!rewardPackageWidget_->Package()) {
        const auto package = std::make_shared<PresentsRewardPackage>();
        package->gameItemsPackage = *rewardState_->ItemsPackage;
        rewardPackageWidget_->SetPackage(package);
    }
    rewardPackageWidget_->SetClaimed(rewardState_->IsClaimed);
}

void SeasonPassRewardCard::ShowCurrentState() const {
    const SeasonPassRewardState& shown = *rewardState_;
    claimButton_->Owner().SetActive(shown.CanClaim());
    claimedVisuals_->SetActive(shown.IsClaimed);
    darkOverlay_->Owner().SetActive(shown.IsClaimed);
    defaultVisuals_->SetActive(!shown.HasRewards());
    rewardPackageWidget_->Anchor().SetActive(shown.HasRewards());
    rewardCategoryWidget_->SetCategory(GetRewardCategory());
    if (shown.IsLocked)
        lockSkeldaIcon_->SetAnimationState(LockSkeldaIconAnimations::Idle);
    else
        lockSkeldaIcon_->HideLock();
}

std::string SeasonPassRewardCard::GetRewardCategory() const {
    const auto* const outfits =
        Templates::Current().FindData<OutfitsDatabase>(OutfitsDatabase::path);
    if (!outfits || rewardState_->IsClaimed || !rewardState_->HasRewards()) return "";
    const auto* const outfit =
        outfits->GetOutfitById(rewardState_->ItemsPackage->items.front().id.item);
    return outfit ? outfit->category : "";
}

// ---------------------------------------------------------------- claiming
std::shared_ptr<VisualReward> SeasonPassRewardCard::CreateVisualReward(
    std::shared_ptr<const RewardPackage> package) const {
    return package ? services_->visualRewardFactory.CreateVisualReward(std::move(package))
                   : nullptr;
}

// If other code has claimed the reward, such as a command, there is no display yet.
Routine SeasonPassRewardCard::AnimateClaim() {
    auto display = std::exchange(display_, nullptr);
    if (!display) display = CreateVisualReward(rewardPackageWidget_->Package());
    std::vector<Routine> all;
    if (display)
        all.push_back(RunFlow(services_->rewardFlowFactory.CreateFloatAwayFlow(
            std::move(display), rewardAnimationPivot_)));
    all.push_back(ShrinkButton());
    all.push_back(Darken());
    all.push_back(GrowCheckmark(claimedVisuals_, animationCurve_, animationDuration_));
    return FiberHelper::RunParallel(std::move(all));
}

Routine SeasonPassRewardCard::ShrinkButton() const {
    claimButton_->SetEnabled(false);
    const Ref<Node> node = claimButton_->Owner();
    return FiberAnimation::ScaleTransform(node, node->scale, {}, animationCurve_,
                                          animationDuration_);
}

Routine SeasonPassRewardCard::Darken() const {
    const float target = darkOverlay_->colour.a;
    darkOverlay_->Owner().SetActive(true);
    return FiberAnimation::Animate(
        animationDuration_, animationCurve_, [overlay = darkOverlay_, target](float part) {
            if (overlay) overlay->colour.a = target * std::clamp(part, 0.0f, 1.0f);
        });
}

Routine SeasonPassRewardCard::GrowCheckmark(Ref<Node> checkmark, Curve curve, float duration) {
    const Vector3 target = checkmark->scale;
    co_yield OnExit([checkmark, target] {
        if (checkmark) checkmark->scale = target;
    });
    checkmark->scale = {};
    checkmark->SetActive(true);
    co_yield FiberAnimation::ScaleTransform(checkmark, {}, target, curve, duration);
}
