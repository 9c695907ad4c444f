// Reports how long loading screens are shown, and how they progress.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;

struct LoadingViewStartEvent : AnalyticsEvent {
    LoadingViewStartEvent() = default;
    LoadingViewStartEvent(std::string context, std::string sessionId)
        : LoadingContext(std::move(context)), LoadingViewSessionId(std::move(sessionId)) {}
    RequiredParam<std::string> LoadingContext, LoadingViewSessionId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct LoadingViewProgressEvent : LoadingViewStartEvent {
    LoadingViewProgressEvent() = default;
    LoadingViewProgressEvent(std::string context, std::string sessionId, int percent)
        : LoadingViewStartEvent(std::move(context), std::move(sessionId)),
          ProgressPercent(percent) {}
    RequiredParam<int> ProgressPercent;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct LoadingViewEndEvent : LoadingViewStartEvent {
    using LoadingViewStartEvent::LoadingViewStartEvent;
    EventInfo Info() const override;
};

struct ILoadingPerformanceAnalytics {
    virtual ~ILoadingPerformanceAnalytics() = default;
    // There can only be one screen at a time: both functions throw if they're called in the wrong
    // order. Make sure that every code path removes the screen.
    virtual void LoadingScreenShown(std::string context) = 0;
    virtual void LoadingScreenRemoved() = 0;
    virtual bool IsLoadingScreenShown() const = 0;
    virtual void ProgressChanged(int progressPercent) = 0;
};

class LoadingPerformanceAnalytics : public ILoadingPerformanceAnalytics {
public:
    explicit LoadingPerformanceAnalytics(IAnalytics& analytics) : analytics_(analytics) {}

    void LoadingScreenShown(std::string context) override;
    void LoadingScreenRemoved() override;
    bool IsLoadingScreenShown() const override { return !sessionId_.empty(); }
    void ProgressChanged(int progressPercent) override;

private:
    static constexpr int progressReportFrequencyPercent = 10;

    IAnalytics& analytics_;
    std::string sessionId_, context_;
    int lastProgressReported_ = -1;
};

void AddLoadingEvents(EventClasses& events);
