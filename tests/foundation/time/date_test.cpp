#include "foundation/time/date.h"

#include "foundation/time/fake_calendar.h"

#include <gtest/gtest.h>

TEST(Date, IsWrittenAndReadAsDocumentsHoldIt) {
    const DateTime date = DateTime::On(2024, 3, 5, 14, 2, 9);
    EXPECT_EQ(ToText(date), "03/05/2024 14:02:09");
    DateTime read;
    ASSERT_TRUE(FromText(ToText(date), read));
    EXPECT_EQ(read, date);
}

TEST(Date, IsReadInTheFormsThatServicesWrite) {
    const TimeZone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
    const struct {
        const char *text, *expected;
    } cases[] = {
        {"3/5/2024", "03/05/2024 00:00:00"},
        {"03/05/2024 2:02:09 PM", "03/05/2024 14:02:09"},
        {"12/31/9999 12:00:00 AM", "12/31/9999 00:00:00"},
        {"2024-02-29", "02/29/2024 00:00:00"},
        {"2024-03-05 14:02:09", "03/05/2024 14:02:09"},
        {"2024-03-05T14:02:09", "03/05/2024 14:02:09"},
        {"2024-03-05T14:02:09.123456789Z", "03/05/2024 15:02:09"},
        {"2024-07-05T14:02:09Z", "07/05/2024 16:02:09"},
        {"2024-03-05T14:02:09-05:30", "03/05/2024 20:32:09"},
        {"2023-02-29", nullptr},
        {"2024-13-01", nullptr},
        {"2024-03-05T24:00:00", nullptr},
        {"2024-03-05 yesterday", nullptr},
        {"-1/5/2024", nullptr},
        {"", nullptr},
    };
    for (const auto& [text, expected] : cases) {
        DateTime read;
        EXPECT_EQ(FromText(text, read), expected != nullptr) << text;
        if (expected) EXPECT_EQ(ToText(read), expected) << text;
    }
}

TEST(Date, FollowsAPatternBothWays) {
    const struct {
        const char *pattern, *text;
    } cases[] = {
        {"yyyy-MM-dd HH:mm:ss", "2024-03-05 14:02:09"},
        {"0:d/M/yyyy HH:mm:ss", "0:5/3/2024 14:02:09"},
        {"dddd, dd MMMM yyyy h \"o'clock\" m:s tt", "Tuesday, 05 March 2024 2 o'clock 2:9 PM"},
        {"ddd MMM d HH:mm:ss 'GMT'zzz yyyy", "Tue Mar 5 14:02:09 GMT+01:00 2024"},
        {"yyyyMMddTHHmmss.fff", "20240305T140209.000"},
    };
    const TimeZone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
    const DateTime date = DateTime::On(2024, 3, 5, 14, 2, 9, DateTime::Kind::Local);
    for (const auto& [pattern, text] : cases) {
        EXPECT_EQ(ToText(date, pattern), text);
        EXPECT_EQ(ParseDate(text, pattern), date) << pattern;
    }
    EXPECT_FALSE(ParseDate("2024-3-05", "yyyy-MM-dd"));
    EXPECT_FALSE(ParseDate("2024-03-05 ", "yyyy-MM-dd"));
    EXPECT_FALSE(ParseDate("Monday, 05 March 2024", "dddd, dd MMMM yyyy"));
}

TEST(Date, ConvertsBetweenLocalAndUniversalTime) {
    const TimeZone berlin("CET-1CEST,M3.5.0,M10.5.0/3");
    for (const int month : {1, 7}) {
        const DateTime utc = DateTime::On(2024, month, 1, 12, 0, 0, DateTime::Kind::Utc);
        const DateTime local = utc.ToLocal();
        EXPECT_EQ((local - utc).TotalSeconds(), month == 1 ? 3600 : 7200);
        EXPECT_EQ(local.ToUtc(), utc);
        EXPECT_EQ(DateTime{local.ticks}.ToUtc(), utc) << "an unspecified date counts as local";
        EXPECT_EQ(utc.ToUtc(), utc);
    }
    for (const int hour : {0, 1}) {
        const DateTime utc = DateTime::On(2024, 10, 27, hour, 30, 0, DateTime::Kind::Utc);
        EXPECT_EQ(utc.ToLocal().ToUtc(), utc) << "the clock shows 2:30 twice";
    }
}

TEST(Date, NeverLeavesTheCalendar) {
    const DateTime first, last = DateTime::On(9999, 12, 31, 23, 59, 59);
    EXPECT_EQ(first - TimeSpan::FromSeconds(1), first);
    EXPECT_EQ(ToText(last + TimeSpan::FromSeconds(1e300)), "12/31/9999 23:59:59");
    EXPECT_EQ(ToText(first.ToUtc()).substr(6, 4), "0001");
}

TEST(Date, ComesFromTheReplacedClock) {
    const DateTime machine = DateTime::UtcNow();
    EXPECT_GT(machine, DateTime::On(2020, 1, 1));
    {
        FakeCalendar calendar(DateTime::On(2014, 1, 2, 12));
        EXPECT_EQ(DateTime::UtcNow(), calendar.now);
        EXPECT_EQ(KorvaneDateTime().UtcNow(), calendar.now);
    }
    EXPECT_GE(DateTime::UtcNow(), machine);
}
