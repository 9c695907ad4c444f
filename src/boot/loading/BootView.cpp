#include "BootView.h"

#include "LoadingPerformanceAnalytics.h"
#include "LoadingProgress.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "story/widgets/CutsceneWidget.h"
#include "ui/views/widgets/WidgetProgressBar.h"

#include <cmath>

void BootView::Members(MemberList& m) {
    m("loadingProgressBar", loadingProgressBar_);
    m("loadingPivot", loadingPivot_);
    m("playPivot", playPivot_);
    m("loadingBarText", loadingBarText_);
    m("settingsButton", settingsButton_);
    m("cutsceneWidget", cutsceneWidget_);
    m("defaultCutscene", defaultCutscene_);
    m("animator", animator_);
    m("playstateAnimation", playstateAnimation_);
}

void BootView::Actions(ActionList& a) {
    a("InvokeStartClicked", [this] { StartClicked.Raise(); });
}

void BootView::Initialize(const ILoadingProgressTrackerRegistry& progress,
                          ILoadingPerformanceAnalytics& analytics, bool showSettingsButton) {
    progress_ = &progress;
    analytics_ = &analytics;
    loadingPivot_->SetActive(true);
    playPivot_->SetActive(false);
    if (settingsButton_) settingsButton_->SetActive(showSettingsButton);
    SetProgress(0);
    ShowProgress();
}

void BootView::ShowProgress() {
    if (!progress_) return;
    if (progress_->IsComplete()) return SetProgress(1);
    loadingBarText_->Set(progress_->GetProgressText());
    SetProgress(progress_->CalculateProgress());
}

void BootView::SetProgress(float progress) {
    if (!(progress > displayedProgress_)) return;
    displayedProgress_ = progress;
    loadingProgressBar_->SetProgress(progress);
    analytics_->ProgressChanged(int(std::nearbyint(double(progress * 100))));
}

void BootView::OnFirstRun() {
    if (!progress_) ShowPlayButton();
}

void BootView::ShowPlayButton(const std::string& viewCutscene) {
    loadingPivot_->SetActive(false);
    playPivot_->SetActive(true);
    StartCutsceneWidget(viewCutscene);
    if (animator_) animator_->Play(playstateAnimation_);
}

// Starts the scene. The button doesn't wait for it.
void BootView::StartCutsceneWidget(const std::string& viewCutscene) const {
    if (!cutsceneWidget_) return;
    cutsceneWidget_->Owner().SetActive(true);
    cutsceneWidget_->SetCutsceneAsset(viewCutscene.empty() ? defaultCutscene_ : viewCutscene);
    cutsceneWidget_->ReadyToPlay = true;
}

void BootView::LoadingFinished(PlayButton playButton, const std::string& viewCutscene) {
    SetProgress(1);
    if (playButton == PlayButton::Yes) ShowPlayButton(viewCutscene);
}
