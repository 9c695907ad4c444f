/*
 * Measures how long toolkit views stay open and logs one event when a view appears and another
 * when it goes. The repository listens to two signals of the view manager: the first adds a
 * reporter to its list, the second finds that reporter by the view's address and removes it. Each
 * reporter owns a time tracker, which must start before it stops, as the closing event reads the
 * span between the two timestamps.
 */
#include "ViewReporters.h"

#include "ViewAnalytics.h"
#include "analytics/events/IAnalytics.h"
#include "ui/toolkit/input/UIButton.h"

#include <algorithm>
#include <cmath>

namespace ZenthraUi {
float Time::GetSecondsSinceAppStart() const {
    return float((DateTime::UtcNow() - startTime_).TotalSeconds());
}

// ---------------------------------------------------------------- time
void TimeTracker::StartTracking() {
    tracking_ = true;
    trackingStartTimestamp_ = time_.GetSecondsSinceAppStart();
    lost_ = appFocusChangeEvents_.ApplicationLostFocus.Connect(
        [this] { lastFocusLossTimestamp_ = time_.GetSecondsSinceAppStart(); });
    gained_ = appFocusChangeEvents_.ApplicationGainedFocus.Connect([this] {
        totalSecondsInBackground_ += time_.GetSecondsSinceAppStart() - lastFocusLossTimestamp_;
    });
}

void TimeTracker::StopTracking() {
    tracking_ = false;
    lost_ = {};
    gained_ = {};
    trackingEndTimestamp_ = time_.GetSecondsSinceAppStart();
}

float TimeTracker::GetTrackedSeconds() const {
    // A clock that was set back could give a negative span, so the result stops at 0. A view open
    // from 10 to 70 with 15 seconds in the background gives 45.
    return std::max(GetTotalTrackedSeconds() - totalSecondsInBackground_, 0.0f);
}

float TimeTracker::GetTotalTrackedSeconds() const {
    return (tracking_ ? time_.GetSecondsSinceAppStart() : trackingEndTimestamp_) -
           trackingStartTimestamp_;
}

// ---------------------------------------------------------------- events
static std::string JoinParameters(const ViewParameters& parameters) {
    std::string all;
    for (const std::any& one : parameters) all += PayloadText(one) + ",";
    // Each text brings its own comma, so the last one has to go. Without parameters the string
    // stays empty, and pop_back mustn't run on it.
    if (!all.empty()) all.pop_back();
    return all;
}

void ViewReporter::ReportViewShown() {
    ViewShownEvent event;
    event.ViewName = uiView_->Root().name;
    event.ViewParams = JoinParameters(uiView_->Parameters());
    analytics_.LogEvent(event);
    timeTracker_.StartTracking();
}

void ViewReporter::ReportViewClosed() {
    timeTracker_.StopTracking();
    ViewClosedEvent event;
    event.ViewName = uiView_->Root().name;
    const std::string& button = UIButton::LastActivatedMethod;
    event.ViewButton = button.empty() ? std::string("Close") : button;
    event.ViewParams = JoinParameters(uiView_->Parameters());
    // By default, halves round to the even second: 2.5 becomes 2, and 3.5 becomes 4.
    event.SecondsOpen = int(std::nearbyint(timeTracker_.GetTrackedSeconds()));
    analytics_.LogEvent(event);
}

// The connections are declared after the list, so the list exists before a handler can run and is
// destroyed after them.
ViewReporterRepository::ViewReporterRepository(IUIViewManager& uiViewManager,
                                               IAppFocusChangeEvents& events, const ITime& time,
                                               IAnalytics& analytics)
    : events_(events),
      time_(time),
      analytics_(analytics),
      appears_(
          uiViewManager.ViewWillAppear.Connect([this](IUIView& view) { OnViewWillAppear(view); })),
      disappears_(uiViewManager.ViewWillDisappear.Connect(
          [this](const IUIView& view) { OnViewWillDisappear(view); })) {}

void ViewReporterRepository::OnViewWillAppear(IUIView& view) {
    if (view.DisableViewAnalytics()) return;
    viewReporters_.push_back(std::make_unique<ViewReporter>(view, events_, time_, analytics_));
    viewReporters_.back()->ReportViewShown();
}

void ViewReporterRepository::OnViewWillDisappear(const IUIView& view) {
    if (view.DisableViewAnalytics()) return;
    const auto found =
        std::ranges::find(viewReporters_, &view, [](const auto& one) { return one->UIView(); });
    if (found == viewReporters_.end()) return;
    // Takes ownership before the erase, which would otherwise delete the reporter that still has
    // to log the closing event.
    const auto reporter = std::move(*found);
    viewReporters_.erase(found);
    reporter->ReportViewClosed();
}
}  // namespace ZenthraUi
