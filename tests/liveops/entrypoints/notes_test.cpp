#include "analytics/events/RecordingAnalytics.h"
#include "liveops/entrypoints/TooltipListener.h"
#include "liveops/entrypoints/VisualReminders.h"

#include <gtest/gtest.h>

TEST(VisualReminders, AreKeptByTheTypeThatIsNamed) {
    struct Won {
        int stars;
    };
    struct WonTwice : Won {};
    VisualReminders all;
    IVisualReminders& reminders = all;
    const auto first = std::make_shared<Won>(1), second = std::make_shared<Won>(2);
    EXPECT_FALSE(reminders.GetReminder<Won>());
    reminders.ClearReminder<Won>(first);
    for (const auto& won : {first, second, first}) reminders.AddReminder<Won>(won);
    reminders.AddReminder<Won>(std::make_shared<WonTwice>());

    EXPECT_EQ(reminders.GetReminders<Won>().size(), 3u);
    EXPECT_FALSE(reminders.HasAnyReminders<WonTwice>());
    EXPECT_EQ(reminders.ClaimNextReminder<Won>(), first);
    EXPECT_FALSE(reminders.HasReminder<Won>(first));
    EXPECT_EQ(reminders.GetReminder<Won>(), second);
    reminders.ClearReminders<Won>();
    EXPECT_FALSE(reminders.HasAnyReminders<Won>());
    EXPECT_FALSE(reminders.ClaimNextReminder<Won>());
}

TEST(TooltipListener, LogsTheRewardWhoseTooltipWasShown) {
    RecordingAnalytics analytics{[](EventClasses& events) { events.Add<TooltipEvent>(); }};
    TooltipListener listener(analytics);
    listener.TooltipShown(TooltipShownDTO::Builder("tournament", 3, 10).Build());
    EXPECT_EQ(analytics.Text(), "Tooltip FeatureType=tournament RewardID=3 RewardQuantity=10\n");
    listener.TooltipShown(TooltipShownDTO::Builder("tournament", 1, 5)
                              .SetFeatureInstanceID("t7")
                              .SetSubFeatureName(TooltipListenerConstants::SUB_FEATURE_GOALS)
                              .SetRewardContext("chest")
                              .Build());
    EXPECT_EQ(analytics.Text(),
              "Tooltip FeatureInstanceID=t7 FeatureType=tournament SubFeatureName=Goals RewardID=1 "
              "RewardQuantity=5 RewardContext=chest\n");
}
