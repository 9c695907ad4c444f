/*
 * Times the gap between two steps of a fiber and sends a client error event if the gap exceeds the
 * configured threshold. The fiber starts when the boot is completed. Pauses and changes of focus
 * only set a flag, which leaves the next gap unmeasured.
 */
#include "ANRDetector.h"

#include "analytics/events/AnalyticsEvent.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "persistence/device/IActivityEvents.h"

ANRDetector::ANRDetector(const IConfigGetter<LiveProfilerConfig>& configGetter,
                         IAnalytics& analytics, IApplicationLifeCycleEvents& lifeCycleEvents,
                         IActivityEvents& activityEvents)
    : configGetter_(configGetter), analytics_(analytics), lastTime_(RealTime()) {
    const auto skipNext = [this] { skipsNext_ = true; };
    connections_.push_back(lifeCycleEvents.BootCompleted.Connect([this] { fiber_.Start(Run()); }));
    connections_.push_back(lifeCycleEvents.ApplicationWillEnterForeground.Connect(skipNext));
    connections_.push_back(activityEvents.FocusChanged.Connect([=](bool) { skipNext(); }));
    connections_.push_back(activityEvents.Resumed.Connect(skipNext));
}

Routine ANRDetector::Run() {
    // The constructor set this before the boot was over, so without a new start the first gap
    // would include the rest of the boot.
    lastTime_ = RealTime();
    // Read once: if the feature is off here, the routine ends and doesn't look again.
    if (!configGetter_.Get()->FeatureEnabled) co_return;
    while (true) {
        // The time moves on even if the gap is skipped, so a pause of 30 seconds doesn't count in
        // the gap after it either.
        const double now = RealTime(), gap = now - std::exchange(lastTime_, now);
        if (!std::exchange(skipsNext_, false)) Measure(gap);
        co_yield NextStep;
    }
}

void ANRDetector::Measure(double gap) const {
    const auto config = configGetter_.Get();
    constexpr float usualThreshold = 5;
    // Zero or less in the configuration means 5 seconds. A gap of exactly the threshold isn't
    // reported.
    const float threshold =
        config->ANRThresholdSeconds > 0 ? config->ANRThresholdSeconds : usualThreshold;
    if (!config->ReportANRErrors || float(gap) <= threshold) return;
    analytics_.LogEvent(ClientErrorEvent("ANR Detected", CallStack(), nullptr,
                                         {Format("Frame Time {0} > {1}", float(gap), threshold)}));
}
