#include "SeasonPassWidgets.h"

#include "SeasonPassFlows.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "liveops/seasonpass/SeasonPassRules.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"
#include "ui/views/widgets/ProgressBars.h"

#include <limits>

// ---------------------------------------------------------------- the next stage
void SeasonPassProgressWidget::Members(MemberList& m) {
    m("shown", content_, "Visible while the player has a season");
    m("text", progressText_);
    m("stage", nextStageText_);
    m("clip", progressBarMask_);
    m("vault", vaultVisualsPivot_, "Visible while the vault fills");
    m("normal", normalVisualsPivot_);
    m("completed", completedText_, Mark::SourceText);
}

void SeasonPassProgressWidget::OnEndOfFrame() { ShowPartOfBar(*progressBarMask_, progress_); }

void SeasonPassProgressWidget::Inject(SeasonPassSystemComposer& season, SeasonPassRules& rules) {
    season_ = &season;
    rules_ = &rules;
    changed_.clear();
    for (Event<>* const event :
         {&season.featureEvents.FeatureActivated, &season.featureEvents.FeatureDeactivated,
          &season.featureEvents.SeasonMerged, &season.pointsStorage.PointsAdded})
        changed_.push_back(event->Connect([this] { UpdateVisuals(); }));
    UpdateVisuals();
}

void SeasonPassProgressWidget::UpdateVisuals() {
    const bool isOn = season_->activeFeatureQuerier.HasActiveFeature();
    if (content_) content_->SetActive(isOn && season_->introShownStorage.HasShowIntro());
    if (!isOn) return;
    const int current = season_->stageResolver.GetCurrentStageNumber();
    const bool isLast = !season_->stageResolver.GetStageSetup(current + 1);
    const SeasonPassProgress now = rules_->progressResolver.GetCurrentProgress();
    const bool isComplete = isLast && !now.ShowVaultProgress;
    progressText_->Set(
        isComplete ? L::Get(completedText_)
                   : Format("{0}/{1}", now.CurrentStagePoints, now.RequiredPointsForNextStage));
    nextStageText_->Set(Format("{0}", current + 1));
    progress_ = isComplete || now.RequiredPointsForNextStage < 1
                    ? 1
                    : float(now.CurrentStagePoints) / float(now.RequiredPointsForNextStage);
    ShowPartOfBar(*progressBarMask_, progress_);
    vaultVisualsPivot_->SetActive(now.ShowVaultProgress);
    normalVisualsPivot_->SetActive(!now.ShowVaultProgress);
    nextStageText_->Owner().SetActive(!now.ShowVaultProgress);
}

// ---------------------------------------------------------------- the time left
void SeasonPassTimer::Members(MemberList& m) {
    m("text", timerText_);
    m("shown", content_, "Hidden if the season has no end");
}

void SeasonPassTimer::Inject(SeasonPassSystemComposer& season) {
    querier_ = &season.activeFeatureQuerier;
    UpdateVisuals();
}

void SeasonPassTimer::UpdateVisuals() {
    if (!querier_) return;
    const int seconds =
        querier_->HasActiveFeature() ? std::max(0, querier_->GetActiveFeatureSecondsLeft()) : 0;
    if (seconds == shownSeconds_) return;
    shownSeconds_ = seconds;
    Node& node = content_ ? *content_ : timerText_->Owner();
    node.SetActive(seconds < std::numeric_limits<int>::max());
    timerText_->Set(seconds > 0 ? TimeFormattingUtility::GetSignificantShorthandTime(seconds)
                                : L::Get("Ended"));
}

void SeasonPassInfoViewButton::Actions(ActionList& a) {
    a("InvokePressed", [this] { info_->ShowInfoView(); });
}
