// Logs analytics events when a toolkit view opens and closes, with the last pressed button and the
// time for which it was open.
#pragma once
#include "IViewPresenter.h"
#include "foundation/time/date.h"

struct IAnalytics;

namespace ZenthraUi {
// Focus events of the application. This game never raises them, so time in the background counts as
// time in the view.
struct IAppFocusChangeEvents {
    virtual ~IAppFocusChangeEvents() = default;
    Event<> ApplicationLostFocus, ApplicationGainedFocus;
};
struct ZenthraUIAppEvents : IAppFocusChangeEvents {};

struct ITime {
    virtual ~ITime() = default;
    virtual float GetSecondsSinceAppStart() const = 0;
};

// Uses the system clock, which goes on while the window is hidden. The clock may be set back.
class Time : public ITime {
public:
    float GetSecondsSinceAppStart() const override;

private:
    const DateTime startTime_ = DateTime::UtcNow();
};

class TimeTracker {
public:
    TimeTracker(IAppFocusChangeEvents& appFocusChangeEvents, const ITime& time)
        : appFocusChangeEvents_(appFocusChangeEvents), time_(time) {}
    void StartTracking();
    void StopTracking();
    float GetTrackedSeconds() const;  // at least 0
    float GetTotalTrackedSeconds() const;

private:
    IAppFocusChangeEvents& appFocusChangeEvents_;
    const ITime& time_;
    bool tracking_ = false;
    float trackingStartTimestamp_ = 0, trackingEndTimestamp_ = 0;
    float lastFocusLossTimestamp_ = 0, totalSecondsInBackground_ = 0;
    Connection lost_, gained_;
};

class ViewReporter {
public:
    ViewReporter(IUIView& uiView, IAppFocusChangeEvents& events, const ITime& time,
                 IAnalytics& analytics)
        : uiView_(uiView), timeTracker_(events, time), analytics_(analytics) {}
    const IUIView* UIView() const { return uiView_.GetEvenIfDestroyed(); }
    void ReportViewShown();
    void ReportViewClosed();

private:
    Ref<IUIView> uiView_;
    TimeTracker timeTracker_;
    IAnalytics& analytics_;
};

// Has a reporter for each open toolkit view, unless the view disables analytics.
class ViewReporterRepository {
public:
    ViewReporterRepository(IUIViewManager& uiViewManager, IAppFocusChangeEvents& events,
                           const ITime& time, IAnalytics& analytics);

private:
    void OnViewWillAppear(IUIView& view);
    void OnViewWillDisappear(const IUIView& view);

    IAppFocusChangeEvents& events_;
    const ITime& time_;
    IAnalytics& analytics_;
    std::vector<std::unique_ptr<ViewReporter>> viewReporters_;
    Connection appears_, disappears_;
};
}  // namespace ZenthraUi
