#include "analytics/events/RecordingAnalytics.h"
#include "boot/loading/LoadingPerformanceAnalytics.h"

#include <algorithm>
#include <gtest/gtest.h>

TEST(LoadingPerformanceAnalytics, LogsProgressInSteps) {
    RecordingAnalytics analytics{AddLoadingEvents};
    LoadingPerformanceAnalytics loading(analytics);
    loading.ProgressChanged(50);
    EXPECT_EQ(analytics.Text(), "");  // no loading screen is shown
    std::string reported;
    const Connection logged = analytics.EventLogged.Connect([&](const analytics::Event& event) {
        const auto& last = event.EncodedParameters.back();
        reported += last.Id == "ProgressPercent" ? ToText(last.Value) + " " : event.Name + " ";
    });
    loading.LoadingScreenShown("Boot");
    for (const int percent : {0, 5, 9, 10, 20, 25, 31, 30, 95, 100, 100})
        loading.ProgressChanged(percent);
    EXPECT_THROW(loading.LoadingScreenShown("Boot"), std::logic_error);
    loading.LoadingScreenRemoved();
    EXPECT_THROW(loading.LoadingScreenRemoved(), std::logic_error);
    EXPECT_EQ(reported, "loadingViewStart 0 10 20 31 95 100 loadingViewEnd ");
}
