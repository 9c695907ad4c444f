#include "LoadingPerformanceAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/random/guid.h"
#include "foundation/records/members.h"

#include <stdexcept>

EventInfo LoadingViewStartEvent::Info() const { return {.name = "loadingViewStart"}; }
EventInfo LoadingViewProgressEvent::Info() const { return {.name = "loadingViewProgress"}; }
EventInfo LoadingViewEndEvent::Info() const { return {.name = "loadingViewEnd"}; }

void LoadingViewStartEvent::Members(MemberList& m) {
    m("LoadingContext", LoadingContext, "Where or why the game loads");
    m("LoadingViewSessionId", LoadingViewSessionId, "Pairs the start with its end");
}

void LoadingViewProgressEvent::Members(MemberList& m) {
    LoadingViewStartEvent::Members(m);
    m("ProgressPercent", ProgressPercent);
}

void AddLoadingEvents(EventClasses& events) {
    events.Add<LoadingViewStartEvent>();
    events.Add<LoadingViewProgressEvent>();
    events.Add<LoadingViewEndEvent>();
}

void LoadingPerformanceAnalytics::LoadingScreenShown(std::string context) {
    if (IsLoadingScreenShown())
        throw std::logic_error(
            "LoadingPerformanceAnalytics Loading Screen shown when one is already active ");
    context_ = std::move(context);
    sessionId_ = NewGuid();
    lastProgressReported_ = -1;
    analytics_.LogEvent(LoadingViewStartEvent(context_, sessionId_));
}

void LoadingPerformanceAnalytics::LoadingScreenRemoved() {
    if (!IsLoadingScreenShown())
        throw std::logic_error(
            "LoadingPerformanceAnalytics Loading Screen removed without an active session");
    analytics_.LogEvent(LoadingViewEndEvent(context_, sessionId_));
    sessionId_.clear();
}

void LoadingPerformanceAnalytics::ProgressChanged(int progressPercent) {
    if (!IsLoadingScreenShown()) return;
    const int last = lastProgressReported_;
    const bool isFull = progressPercent >= 100 && progressPercent != last;
    if (last >= 0 && progressPercent - last < progressReportFrequencyPercent && !isFull) return;
    analytics_.LogEvent(LoadingViewProgressEvent(context_, sessionId_, progressPercent));
    lastProgressReported_ = progressPercent;
}
