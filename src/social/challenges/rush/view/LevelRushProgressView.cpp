/*
 * Builds the track and passes on what the player presses. Initialize works out an x for each
 * stage, copies the street template for each reward, and then creates the animation controller
 * from the finished positions and streets. A letter box raises ClaimPressed with its tier, the
 * view repeats it as ClaimReward, and new states come back through RefreshRewards. UpdateProgress
 * and ShowNextReward do nothing until Initialize has run with at least one reward.
 */
#include "LevelRushProgressView.h"

#include "LevelRushQuay.h"
#include "engine/canvas/text.h"
#include "engine/motion/skelda_extensions.h"
#include "engine/node/rectangle.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardIconFactory.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

// ---------------------------------------------------------------- a letter box
void LevelRushRewardButton::Members(MemberList& m) {
    m("box", box_, "Plays \"Locked\", \"Unlocked\" and \"Claimed\"");
    m("stageMarker", stageMarker_);
    m("rewardIconsAnchor", rewardIconsAnchor_, "The contents fly up from here");
    m("tooltip", tooltip_, "May be missing");
    m("iconSize", iconSize_);
    m("opens", openSound_, "Sound of opening it");
}

void LevelRushRewardButton::Actions(ActionList& a) {
    a("InvokeClaimPressed", [this] { OnPressed(); });
}

// Goes by the state on the screen. A claimed box ignores the press, and a locked one without a
// tooltip does, too.
void LevelRushRewardButton::OnPressed() {
    if (shownState_ == State::Claimable)
        ClaimPressed.Raise(tier_);
    else if (shownState_ == State::Locked && tooltip_)
        tooltip_->Show();
}

void LevelRushRewardButton::Initialize(IRewardIconFactory& icons, const ViewReward& reward) {
    tier_ = reward.TierIndex;
    stageMarker_->Set(std::to_string(reward.CumulativeSuccessesToUnlock));
    if (tooltip_) ShowItems(icons, reward.Items, tooltip_->ContentRoot());
    shownState_ = reward.Availability;
    // A box that was opened earlier starts at the end of its clip, without the sound. The others
    // loop until SetState changes them.
    if (shownState_ == State::Claimed)
        SkeldaExtensions::SetToAnimationEndTimeInstantly(*box_, 0, "Claimed");
    else
        box_->Play(0, shownState_ == State::Locked ? "Locked" : "Waiting", Loop::Yes);
}

// Skips items that get no icon. It adds to the content without clearing it, so a second call for
// the same tooltip would show everything twice.
void LevelRushRewardButton::ShowItems(IRewardIconFactory& icons, const GameItemsPackage& package,
                                      Node& content) const {
    for (const GameItemAmount& item : package.items)
        if (auto icon = icons.TryCreateIcon(RewardIconContext::Collect, item)) {
            icon->GetRectangle().SetSize({iconSize_, iconSize_});
            content.Add(std::move(icon)).SetLayerRecursively(content.layer);
        }
}

void LevelRushRewardButton::SetState(State state) {
    // RefreshRewards calls this for every box, changed or not, so an equal state must return
    // before a clip or the sound starts again. From here on, shownState_ is the new state.
    if (std::exchange(shownState_, state) == state) return;
    if (shownState_ == State::Claimed) {
        box_->Play(0, "Claimed", Loop::No);
        openSound_.Run(Owner());
    } else {
        box_->Play(0, shownState_ == State::Locked ? "Locked" : "Unlocked", Loop::No);
        if (shownState_ == State::Claimable) box_->Queue(0, "Waiting", Loop::Yes);
    }
}

// ---------------------------------------------------------------- the view
void LevelRushProgressView::Members(MemberList& m) {
    m("claimAll", claimAllPivot_);
    m("track", track_);
    m("tier", tierTemplate_, "Copied for each street");
    m("landmark", landmark_, "Placed at the end of the last street");
    m("quay", quay_);
    m("start", startPosition_);
    m("stageWidth", stageWidth_);
    m("shortestStreet", minStreetLength_);
    m("behindTheEnd", lengthAfterEnd_);
}

void LevelRushProgressView::Actions(ActionList& a) {
    a("InvokeClose", [this] {
        // There is no animation if Initialize got no rewards, but closing must still work.
        if (animation_) animation_->Stop();
        Dismiss.Raise();
    });
    a("InvokeClaimAllPressed", [this] { ClaimOutstandingRewards.Raise(); });
}

// Spaces the stages evenly along each street.
StagePositions LevelRushProgressView::CalculateStagePositions(
    const std::vector<ViewReward>& rewards) const {
    // Index 0 is the start, and index n is the place after n successes. With a start of 300, a
    // stage width of 260 and a minimum of 600, a street of 2 levels is stretched from 520 to 600
    // and gives 600 and 900. A following street of 3 levels is 780 long and gives 1160, 1420 and
    // 1680.
    StagePositions positions{startPosition_};
    for (const ViewReward& reward : rewards) {
        const float from = positions.back(), levels = float(reward.SuccessesForCompletion);
        const float length = std::max(minStreetLength_, stageWidth_ * levels);
        for (int i = 1; i <= reward.SuccessesForCompletion; ++i)
            positions.push_back(from + length * float(i) / levels);
    }
    return positions;
}

void LevelRushProgressView::AddTier(IRewardIconFactory& icons, const ViewReward& reward, float x) {
    Node& tier = tierTemplate_->Parent()->Add(tierTemplate_->Copy(), tierTemplate_->Index());
    tier.SetActive(true);
    SetTrackPosition(tier, x);
    // The template must have a LevelRushRewardButton below it. RefreshRewards and
    // RewardIconsAnchor find it in the same way.
    auto& button = *tier.FindBelow<LevelRushRewardButton>();
    button.Owner().name = Format("Claim{0}", reward.TierIndex + 1);
    button.Initialize(icons, reward);
    connections_.push_back(
        button.ClaimPressed.Connect([this](int pressed) { ClaimReward.Raise(pressed); }));
    // The order of the rewards becomes the index here, and RewardIconsAnchor looks streets up by
    // tier, so TierIndex has to match the place in the list.
    tiers_.emplace_back(tier);
}

void LevelRushProgressView::Initialize(IRewardIconFactory& icons, const ViewProgress& progress,
                                       const std::vector<ViewReward>& rewards) {
    if (rewards.empty()) return;
    const StagePositions positions = CalculateStagePositions(rewards);
    std::vector<float> streetEnds;
    for (const ViewReward& reward : rewards) {
        // The cumulative count is used as an index, so it must equal the sum of
        // SuccessesForCompletion up to this street. For streets of 2 and 3 levels, these are
        // indexes 2 and 5.
        streetEnds.push_back(positions[std::size_t(reward.CumulativeSuccessesToUnlock)]);
        AddTier(icons, reward, streetEnds.back());
    }
    Rectangle& track = track_->GetRectangle();
    track.SetSize({streetEnds.back() + lengthAfterEnd_, track.GetPlacement().difference.y});
    SetTrackPosition(*landmark_, streetEnds.back());
    quay_->Build(streetEnds);
    claimAllPivot_->SetActive(false);
    // Comes after the loop, because the controller needs the complete list of streets.
    animation_ = std::make_unique<LevelRushAnimationController>(Owner(), positions, tiers_);
    animation_->Initialize(progress);
}

// Does nothing if a merge has replaced the run with one that has more or fewer streets.
void LevelRushProgressView::RefreshRewards(const std::vector<ViewReward>& rewards,
                                           bool showClaimAll) {
    if (rewards.size() != tiers_.size()) return;
    for (std::size_t i = 0; i < tiers_.size(); ++i)
        tiers_[i]->FindBelow<LevelRushRewardButton>()->SetState(
            showClaimAll ? ViewReward::ClaimState::Claimed : rewards[i].Availability);
    claimAllPivot_->SetActive(showClaimAll);
}

void LevelRushProgressView::UpdateProgress(const ViewProgress& progress,
                                           std::vector<ViewReward> rewards) {
    if (animation_) animation_->Animate(progress, std::move(rewards));
}

void LevelRushProgressView::ShowNextReward(const std::vector<ViewReward>& rewards) {
    if (animation_) animation_->ShowNextReward(rewards);
}

// A tier outside the list throws, because at() checks the index.
Node& LevelRushProgressView::RewardIconsAnchor(int tier) const {
    return tiers_.at(std::size_t(tier))->FindBelow<LevelRushRewardButton>()->RewardIconsAnchor();
}
