#include "SeasonPassSideButton.h"

#include "SeasonPassAssets.h"
#include "engine/canvas/text.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "liveops/seasonpass/SeasonPassRules.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "ui/views/widgets/ProgressBars.h"

// ---------------------------------------------------------------- the button
void SeasonPassFeatureButton::Members(MemberList& m) {
    m("badge", unclaimedRewardsBadge_);
    m("badgeText", unclaimedRewardsText_);
    m("ring", radialProgressBar_);
    m("tokens", flyAnimator_);
    m("bounce", bounceAnimator_);
    m("fillCurve", fillAnimationCurve_);
    m("fillDuration", fillAnimationDuration_, "Seconds for each stage");
    m("badgeCurve", badgeScaleAnimationCurve_);
    m("badgeDuration", badgeScaleAnimationDuration_,
      "Seconds to grow; it shrinks in half that time");
}

void SeasonPassFeatureButton::UpdateClaimableRewards(int claimableRewards) const {
    unclaimedRewardsBadge_->SetActive(claimableRewards > 0);
    if (claimableRewards > 0) unclaimedRewardsText_->Set(std::to_string(claimableRewards));
}

void SeasonPassFeatureButton::UpdateProgress(const SeasonPassProgressData& data) const {
    radialProgressBar_->SetFill(data.Part());
}

Routine SeasonPassFeatureButton::AnimateProgress(
    SeasonPassFeatureButtonAnimationData animationData) const {
    flyAnimator_->Animate(animationData.PointsGiven);
    bounceAnimator_->Animate();
    return FiberHelper::RunSerial(
        {FillStages(*this, animationData.StagesUnlocked, animationData.NewProgress.Part()),
         PopBadge(*this, animationData.ClaimableRewards)});
}

// Fills the ring once for each new stage, then up to the progress towards the next one.
Routine SeasonPassFeatureButton::FillStages(Self self, int stagesUnlocked, float target) {
    float from = self->radialProgressBar_->CurrentFill();
    for (int i = 0; i < stagesUnlocked && self; ++i) {
        co_yield Fill(self, from, 1);
        from = 0;
    }
    if (self) co_yield Fill(self, from, target);
}

Routine SeasonPassFeatureButton::Fill(Self self, float from, float to) {
    return FiberAnimation::Animate(
        self->fillAnimationDuration_, self->fillAnimationCurve_, [self, from, to](float part) {
            if (self)
                self->radialProgressBar_->SetFill(from +
                                                  (to - from) * std::clamp(part, 0.0f, 1.0f));
        });
}

Routine SeasonPassFeatureButton::PopBadge(Self self, int claimableRewards) {
    if (!self || claimableRewards == 0) co_return;
    const std::string text = std::to_string(claimableRewards);
    const bool isShown = self->unclaimedRewardsBadge_->ActiveSelf();
    if (isShown && self->unclaimedRewardsText_->Get() == text) co_return;
    co_yield OnExit([self, text] {
        if (!self) return;
        self->unclaimedRewardsBadge_->scale = {1, 1, 1};
        self->unclaimedRewardsText_->Set(text);
    });
    if (isShown) co_yield self->ScaleBadge(1, 0, self->badgeScaleAnimationDuration_ / 2);
    if (!self) co_return;
    self->unclaimedRewardsText_->Set(text);
    self->unclaimedRewardsBadge_->SetActive(true);
    co_yield self->ScaleBadge(0, 1, self->badgeScaleAnimationDuration_);
}

Routine SeasonPassFeatureButton::ScaleBadge(float from, float to, float duration) const {
    return FiberAnimation::ScaleTransform(unclaimedRewardsBadge_, {from, from, 1}, {to, to, 1},
                                          badgeScaleAnimationCurve_, duration);
}

// ---------------------------------------------------------------- a press
Routine SeasonPassButtonFlow::Run() {
    if (!end_.IsDue())
        co_yield RunFlow(
            std::make_shared<SeasonPassMainFlow>(services_, services_.views.viewPresentation));
    co_yield end_.Run();  // the time may have run out while the track was open
}

// ---------------------------------------------------------------- what it shows
SeasonPassFeatureButtonController::SeasonPassFeatureButtonController(
    const SeasonPassButtonServices& services, SeasonPassFeatureButton& button)
    : services_(services), button_(button), theme_(services.flows.views.assets.ShownTheme()) {
    UpdateVisuals();
    SeasonPassSystemComposer& season = services_.flows.views.season;
    const auto update = [this](const auto&...) { UpdateVisuals(); };
    connections_.push_back(button.Pressed.Connect([this] { OnButtonPressed(); }));
    connections_.push_back(season.featureEvents.FeatureActivated.Connect(update));
    connections_.push_back(season.featureEvents.FeatureDeactivated.Connect(update));
    // Raised with each synchronisation, even while the points of a level wait for their animation.
    connections_.push_back(season.featureEvents.SeasonMerged.Connect([this] {
        if (!waitingToUpdate_) UpdateVisuals();
    }));
    connections_.push_back(season.rewardClaimer.RewardClaimed.Connect(update));
    connections_.push_back(season.seasonPassPurchaser.SeasonPassPurchased.Connect(update));
    connections_.push_back(
        season.pointsStorage.PointsAdded.Connect([this] { waitingToUpdate_ = true; }));
    services_.animators.Register(*this);
}

float SeasonPassFeatureButtonController::GetVerticalPosition() const {
    return button_ ? button_->Owner().WorldPosition().y : 0;
}

bool SeasonPassFeatureButtonController::IsOutdated() const {
    return services_.flows.views.assets.ShownTheme() != theme_;
}

SeasonPassProgressData SeasonPassFeatureButtonController::Progress() const {
    const SeasonPassProgress now =
        services_.flows.views.rules.progressResolver.GetCurrentProgress();
    return {float(now.CurrentStagePoints), float(now.RequiredPointsForNextStage)};
}

int SeasonPassFeatureButtonController::CountClaimable() const {
    return int(
        services_.flows.views.season.rewardModelFactory.Create()->GetClaimableRewards().size());
}

void SeasonPassFeatureButtonController::UpdateVisuals() {
    if (!button_) return;
    const bool isOn = services_.flows.views.season.activeFeatureQuerier.HasActiveFeature();
    button_->Owner().SetActive(isOn);
    if (!isOn) return;
    button_->UpdateClaimableRewards(CountClaimable());
    button_->UpdateProgress(Progress());
    latestStage_ = services_.flows.views.season.stageResolver.GetCurrentStageNumber();
    latestPoints_ = services_.flows.views.season.pointsStorage.GetPoints();
    waitingToUpdate_ = false;
}

Routine SeasonPassFeatureButtonController::PlayAnimations() {
    const SeasonPassSystemComposer& season = services_.flows.views.season;
    const SeasonPassFeatureButtonAnimationData data{
        season.pointsStorage.GetPoints() - latestPoints_, CountClaimable(),
        season.stageResolver.GetCurrentStageNumber() - latestStage_, Progress()};
    if (data.PointsGiven == 0 || !button_) co_return;
    co_yield button_->AnimateProgress(data);
    UpdateVisuals();
}

void SeasonPassFeatureButtonController::OnButtonPressed() const {
    if (services_.flows.views.season.activeFeatureQuerier.HasActiveFeature() &&
        !services_.flowStack.IsFlowInStack<SeasonPassButtonFlow>())
        services_.flowStack.Push(
            std::make_shared<SeasonPassButtonFlow>(services_.flows, services_.end));
}

// ---------------------------------------------------------------- the factory
bool SeasonPassFeatureSideButtonFactory::CanBeShown() const {
    return services_.flows.views.season.activeFeatureQuerier.HasActiveFeature() &&
           services_.flows.views.assets.AreAssetsReady();
}

FeatureSideButtonInstance* SeasonPassFeatureSideButtonFactory::CreateInstance(Node& parent) {
    SeasonPassFeatureButton& button =
        services_.flows.views.assets.GetAssetModel().CreateSeasonPassFeatureButton(parent);
    controllers_[&button] = std::make_unique<SeasonPassFeatureButtonController>(services_, button);
    return &button;
}

void SeasonPassFeatureSideButtonFactory::DestroyInstance(FeatureSideButtonInstance& instance) {
    controllers_.erase(&instance);
    instance.Owner().Destroy();
}

bool SeasonPassFeatureSideButtonFactory::IsOutdated(
    const FeatureSideButtonInstance& instance) const {
    const auto found = controllers_.find(&instance);
    return found != controllers_.end() && found->second->IsOutdated();
}
