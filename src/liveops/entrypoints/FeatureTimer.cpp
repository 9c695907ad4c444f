#include "FeatureTimer.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"

#include <stdexcept>

void FeatureTimerRegistry::RegisterFeatureTimer(IFeatureTimer& featureTimer) {
    const std::string type = featureTimer.FeatureType();
    if (!featureTimers_.emplace(type, &featureTimer).second)
        throw std::invalid_argument(Format("There is already a timer for \"{0}\"", type));
}

IFeatureTimer* FeatureTimerRegistry::GetFeatureTimer(std::string_view featureType) const {
    const auto found = featureTimers_.find(featureType);
    return found == featureTimers_.end() ? nullptr : found->second;
}

void FeatureTimer::Members(MemberList& m) {
    m("text", timerText_);
    m("featureType", featureType_);
}

void FeatureTimer::Initialize(IFeatureTimer* featureTimer) {
    featureTimer_ = featureTimer;
    UpdateTimer();
}

void FeatureTimer::UpdateTimer() {
    if (!featureTimer_) return;
    const int seconds = featureTimer_->GetSecondsLeft();
    if (seconds > 0 && seconds == lastSecondsLeft_) return;
    // The custom label may change while the time stays at 0, so it's read each time.
    std::string text = seconds > 0 ? TimeFormattingUtility::GetSignificantShorthandTime(seconds)
                                   : featureTimer_->CustomLabel();
    if (text.empty()) text = L::Get("Ended");
    timerText_->Set(std::move(text));
    lastSecondsLeft_ = seconds;
}
