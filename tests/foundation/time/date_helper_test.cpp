#include "foundation/time/date_helper.h"

#include "foundation/log/recorded_log.h"
#include "foundation/time/fake_calendar.h"
#include "foundation/time/stop_watch.h"

#include <climits>
#include <gtest/gtest.h>

namespace {
constexpr const char* central = "CET-1CEST,M3.5.0,M10.5.0/3";
}

TEST(DateHelper, CountsDaysInLocalTime) {
    const TimeZone zone(central);
    const struct {
        DateTime utc;
        int day, hour;
    } cases[] = {
        {DateTime::On(2014, 1, 2, 11), 1, 36},
        {DateTime::On(2014, 7, 1, 21, 59), 181, 181 * 24 + 23},  // a minute to midnight, in summer
        {DateTime::On(2014, 7, 1, 22, 0), 182, 182 * 24},
        {DateTime::On(2013, 12, 30, 11), -1, -36},
    };
    for (const auto& [utc, day, hour] : cases) {
        const FakeCalendar calendar(utc);
        EXPECT_EQ(DateHelper::GetDayID(), day) << ToText(utc);
        EXPECT_EQ(DateHelper::GetHourID(), hour) << ToText(utc);
    }
    EXPECT_EQ(ToText(DateHelper::DateTimeFromDayId(182)), "07/02/2014 00:00:00");
    const DateTime today = DateTime::On(2024, 3, 5), later = DateTime::On(2024, 3, 7, 23);
    EXPECT_EQ(DateHelper::DifferenceInDays(later, today, false), -2);
    EXPECT_EQ(DateHelper::DifferenceInDays(later, today, true), 2);
}

TEST(DateHelper, ConvertsUnixTime) {
    const TimeZone zone(central);
    const DateTime date = DateHelper::GetDateTimeFromUnixTimestamp(2000000000);
    EXPECT_EQ(ToText(date), "05/18/2033 03:33:20");
    EXPECT_EQ(DateHelper::GetUnixTimestampFromDateTime(date), 2000000000);
    EXPECT_EQ(DateHelper::GetUnixTimestampFromDateTime(date.ToLocal()), 2000000000);
    EXPECT_EQ(DateTimeExtensions::ToUtcEpoch(date.ToLocal()), 2000007200);
    EXPECT_EQ(ToText(DateHelper::GetDateTimeFromUnixTimestamp(LLONG_MAX)), "12/31/9999 23:59:59");
}

TEST(DateHelper, TakesAnySeparators) {
    const struct {
        const char *text, *pattern, *expected;
    } cases[] = {
        {"07.05.2023", "dd.MM.yyyy", "05/07/2023 00:00:00"},
        {"2023/05/07 14.02.09", "yyyy-MM-dd HH:mm:ss", "05/07/2023 14:02:09"},
        {"0:5/3/2024 14:02:09", "0:d/M/yyyy HH:mm:ss", "03/05/2024 14:02:09"},
        {"2023-05", "yyyy-MM-dd", nullptr},
        {"", "yyyy-MM-dd", nullptr},
    };
    for (const auto& [text, pattern, expected] : cases) {
        const auto date = DateHelper::ParseDateTimeCultureSafe(text, pattern);
        ASSERT_EQ(date.has_value(), expected != nullptr) << text;
        if (date) EXPECT_EQ(ToText(*date), expected);
    }
    EXPECT_EQ(DateHelper::GetDateTimeFromString("soon", "yyyy-MM-dd"), DateTime());
}

TEST(PrettyDate, SaysHowLongAgo) {
    const TimeZone zone(central);
    const FakeCalendar calendar(DateTime::On(2024, 3, 5, 12));
    constexpr double hour = 3600, day = 24 * hour;
    const struct {
        double secondsAgo;
        const char* expected;
    } cases[] = {
        {-day + 1, "just now"},    {59, "just now"},          {60, "1 minute ago"},
        {119, "1 minute ago"},     {120, "2 minutes ago"},    {3599, "59 minutes ago"},
        {hour, "1 hour ago"},      {2 * hour, "2 hours ago"}, {36 * hour, "yesterday"},
        {6 * day, "6 days ago"},   {7 * day, "1 week ago"},   {8 * day, "2 weeks ago"},
        {30 * day, "5 weeks ago"}, {31 * day, nullptr},       {-day, nullptr},
    };
    for (const auto& [secondsAgo, expected] : cases) {
        const auto text =
            PrettyDate::GetPrettyDate(DateTime::Now() - TimeSpan::FromSeconds(secondsAgo));
        EXPECT_EQ(text.value_or("nothing"), expected ? expected : "nothing") << secondsAgo;
    }
}

TEST(JoinableEvent, EndsForAllAtItsEnd) {
    constexpr int hour = 3600, day = 24 * hour;
    FakeCalendar calendar(DateTime::On(2024, 3, 7, 23));
    // One hour before the end of a three-day event that began on 5 March.
    const DateTime joined = calendar.now;
    const auto left = [&](const char* start) {
        return JoinableEventHelper::SecondsLeft(joined, 3 * day, 2 * hour, start);
    };
    EXPECT_EQ(left("2024-03-05"), hour);
    EXPECT_EQ(left("2024-03-06"), 2 * hour);
    EXPECT_LT(left("unreadable"), 0);
    EXPECT_TRUE(JoinableEventHelper::JoinWindowOpen(3 * day, "2024-03-05"));
    EXPECT_FALSE(JoinableEventHelper::JoinWindowOpen(2 * day, "2024-03-05"));
    EXPECT_FALSE(JoinableEventHelper::JoinWindowOpen(2 * day, "2024-03-08"));
    EXPECT_FALSE(JoinableEventHelper::JoinWindowOpen(2 * day, "unreadable"));
    calendar.now = calendar.now + TimeSpan::FromSeconds(hour + 1);
    EXPECT_EQ(left("2024-03-05"), -1);
}

TEST(StopWatch, LogsMilliseconds) {
    RecordedLog log;
    KorvaneStopWatch watch = KorvaneStopWatch::StartNew("boot");
    watch.End();
    const std::string line = log.Take(), start = "info Foundation: StopWatch: boot ";
    ASSERT_TRUE(line.starts_with(start)) << line;
    EXPECT_GE(std::stod(line.substr(start.size())), 0);
}
