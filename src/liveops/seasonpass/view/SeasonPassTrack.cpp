#include "SeasonPassTrack.h"

#include "SeasonPassAssets.h"
#include "SeasonPassCards.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/text/format.h"
#include "liveops/seasonpass/SeasonPassRules.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "ui/views/widgets/ProgressBars.h"

#include <algorithm>

// ---------------------------------------------------------------- a stage
void SeasonPassStageProgress::Members(MemberList& m) {
    m("reached", unlockedStageNumber_);
    m("locked", lockedStageNumber_);
    m("bar", widthTransform_, "Visible if the stage isn't reached");
    m("clip", rectMask2D_);
    m("padding", paddingBase_);
}

// The first stage shows a letter instead of its number, 0.
void SeasonPassStageProgress::UpdateVisuals(int stageNumber, bool isLocked) const {
    Text& shown = isLocked ? *lockedStageNumber_ : *unlockedStageNumber_;
    shown.Set(stageNumber == 0 ? "M" : Format("{0}", stageNumber));
    lockedStageNumber_->Owner().Parent()->SetActive(isLocked);
    unlockedStageNumber_->Owner().Parent()->SetActive(!isLocked);
    widthTransform_->SetActive(isLocked);
    if (isLocked) SetProgress(1);
}

void SeasonPassStageProgress::SetProgress(float progress) const {
    const float width = widthTransform_->GetRectangle().Size().x;
    const float edge = progress <= 0 ? -paddingBase_ : progress >= 1 ? paddingBase_ : 0;
    rectMask2D_->margins = {paddingBase_, paddingBase_, width - width * progress + edge,
                            paddingBase_};
}

void SeasonPassStage::Members(MemberList& m) {
    m("content", content_);
    m("free", freeCard_);
    m("premium", premiumCard_);
    m("verticalLock", verticalLock_, "Visible on the first stage that isn't reached");
    m("progress", stageProgress_);
}

void SeasonPassStage::UpdateVisuals(const SeasonPassStageData& data) {
    Show(*freeCard_, freePressed_, data.FreeReward);
    Show(*premiumCard_, premiumPressed_, data.PremiumReward);
    stageProgress_->UpdateVisuals(data.StageNumber, data.IsLocked);
    verticalLock_->SetActive(data.ShowVerticalLock);
}

void SeasonPassStage::Show(SeasonPassRewardCard& card, Connection& pressed,
                           const SeasonPassRewardState& state) {
    card.Owner().SetActive(true);
    card.UpdateVisuals(state);
    pressed = card.OnClaimButtonPressed.Connect(
        [this](const SeasonPassRewardIdentifier& id) { RewardClaimPressed.Raise(id); });
}

void SeasonPassStage::Fit(float height) const {
    const Vector2 drawn = content_->GetRectangle().Size();
    const float scale = height / drawn.y;
    content_->scale = {scale, scale, 1};
    Owner().GetRectangle().SetSize({drawn.x * scale, height});
}

// ---------------------------------------------------------------- the vault
void SeasonPassVaultPivots::Members(MemberList& m) {
    m("shown", visualsPivot_);
    m("whenReached", showWhenReached_);
    m("whenActive", showWhenActive_, "The player has the pass");
    m("whenFull", showWhenFull_);
}

void SeasonPassVaultPivots::UpdateVisuals(const SeasonPassVaultWidgetData& data) const {
    visualsPivot_->SetActive(showWhenReached_ == data.IsReached &&
                             showWhenActive_ == data.IsActive && showWhenFull_ == data.IsFull);
}

void SeasonPassVaultWidget::Members(MemberList& m) {
    m("text", progressText_);
    m("clip", progressBarMask_);
    m("pivots", pivots_);
}

void SeasonPassVaultWidget::OnEndOfFrame() { ShowPartOfBar(*progressBarMask_, progress_); }

void SeasonPassVaultWidget::Inject(SeasonPassSystemComposer& season, SeasonPassRules& rules) {
    rules_ = &rules;
    changed_.clear();
    for (Event<>* const event :
         {&season.pointsStorage.PointsAdded, &season.seasonPassPurchaser.SeasonPassPurchased,
          &season.featureEvents.SeasonMerged})
        changed_.push_back(event->Connect([this] { UpdateComponent(); }));
    UpdateComponent();
}

void SeasonPassVaultWidget::UpdateComponent() {
    const SeasonPassVault& vault = rules_->vault;
    const SeasonPassVaultWidgetData data{
        vault.Setup(),  vault.CanClaim(),           vault.IsReached(),
        vault.IsFull(), vault.GetVaultFillAmount(), vault.GetCurrentStageProgress()};
    progress_ = data.Setup.IsUsable() ? float(data.FillAmount) / float(data.Setup.Capacity()) : 0;
    ShowPartOfBar(*progressBarMask_, progress_);
    for (const Ref<SeasonPassVaultPivots>& one : pivots_) one->UpdateVisuals(data);
    progressText_->Set(Format("{0} / {1}", data.FillAmount, data.Setup.Capacity()));
}

// ---------------------------------------------------------------- the screen
void SeasonPassMainView::Members(MemberList& m) {
    m("stages", horizontalLayoutGroup_);
    m("list", scrollRect_);
    m("vault", vaultWidget_);
    m("padding", seasonPassStagesPadding_, "How much higher the track is than its stages");
}

void SeasonPassMainView::Actions(ActionList& a) {
    a("OnDismissPressed", [this] { Dismissed.Raise(); });
}

void SeasonPassMainView::UpdateVisuals(const ISeasonPassRewardModel::States& rewards,
                                       int currentStage) {
    shownStage_ = currentStage;
    if (instantiatedStages_.size() != rewards.size()) Rebuild(rewards.size());
    for (int i = 0; i < int(rewards.size()); ++i) {
        const auto& row = rewards[std::size_t(i)];
        if (row.size() < 2) continue;
        instantiatedStages_[std::size_t(i)]->UpdateVisuals(
            {row[0], row[1], i, currentStage < i, i == currentStage + 1});
    }
}

void SeasonPassMainView::Rebuild(std::size_t stages) {
    pressed_.clear();
    for (const Ref<SeasonPassStage>& stage : std::exchange(instantiatedStages_, {}))
        if (stage) stage->Owner().Destroy();
    for (std::size_t i = 0; i < stages; ++i) {
        SeasonPassStage& stage =
            assets_->GetAssetModel().CreateSeasonPassRewardStage(*horizontalLayoutGroup_);
        stage.Owner().name = Format("Stage{0}", i);
        stage.Owner().SetLayerRecursively(Owner().layer);
        pressed_.push_back(stage.RewardClaimPressed.Connect(
            [this](const SeasonPassRewardIdentifier& id) { RewardClaimPressed.Raise(id); }));
        instantiatedStages_.emplace_back(stage);
    }
    vaultWidget_->SetIndex(-1);
    fittedHeight_ = 0;
    mustScroll_ = true;
}

void SeasonPassMainView::OnEndOfFrame() {
    const float height = horizontalLayoutGroup_->GetRectangle().Size().y - seasonPassStagesPadding_;
    if (height != fittedHeight_ && height > 0)
        for (const Ref<SeasonPassStage>& stage : instantiatedStages_) stage->Fit(height);
    fittedHeight_ = height;
    if (std::exchange(mustScroll_, false)) ScrollTo(shownStage_);
}

// Scrolls no further than needed to show the next stage, so that rewards to take stay visible. The
// vault is after the last stage.
void SeasonPassMainView::ScrollTo(int stage) const {
    if (const std::size_t next = std::size_t(stage) + 1; next < instantiatedStages_.size())
        scrollRect_->Show(instantiatedStages_[next]->Owner());
    else
        scrollRect_->SetScrollPosition({1, scrollRect_->ScrollPosition().y});
}
