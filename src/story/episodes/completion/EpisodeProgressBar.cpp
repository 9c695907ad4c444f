#include "EpisodeProgressBar.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/WidgetProgressBar.h"

#include <cmath>

void EpisodeProgressBar::Members(MemberList& m) {
    m("progressBar", progressBar_);
    m("progressText", progressText_);
    m("rewardPackageWidget", rewardPackageWidget_);
}

void EpisodeProgressBar::SetProgress(float progress) {
    progressBar_->SetProgress(progress);
    progressText_->Set(Format(L::Get("{0}%"), int(std::round(progress * 100))));
}

void EpisodeProgressBar::SetRewardPackage(std::shared_ptr<const RewardPackage> rewardPackage) {
    rewardPackageWidget_->SetPackage(std::move(rewardPackage));
}
