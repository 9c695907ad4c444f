#include "service/People.h"

#include "engine/files/roots.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <random>
#include <set>

namespace {
constexpr std::int64_t hour = 3600, day = 24 * hour, week = 7 * day;
constexpr std::int64_t monday = 1'767'571'200;  // 5 January 2026

struct People : testing::Test {
    People() { fileRoots.content = SOURCE_FOLDER "/content"; }
};
}  // namespace

TEST_F(People, AreTheSameForEverAndDifferFromEachOther) {
    std::set<std::string> names, ids, faces, countries;
    std::set<std::pair<std::string, std::string>> namesWithFaces;
    for (std::uint32_t seed = 4'000'000'000; seed < 4'000'001'000; ++seed) {
        const Person person = PersonAt(seed);
        EXPECT_EQ(person.name, PersonAt(seed).name);
        EXPECT_GE(person.level, 1);
        ids.insert(person.id);
        faces.insert(person.avatar);
        countries.insert(person.country);
        namesWithFaces.emplace(person.name, person.avatar);
        if (seed < 4'000'000'100) names.insert(person.name);
    }
    EXPECT_EQ(ids.size(), 1000u);
    EXPECT_EQ(names.size(), 100u) << "names in a team must differ";
    EXPECT_EQ(faces.size(), 12u);
    EXPECT_TRUE(faces.contains("tailor") && faces.contains("grandmother"));
    EXPECT_GT(countries.size(), 5u);
    EXPECT_GT(namesWithFaces.size(), 600u) << "a name can have several faces";
    for (const char* const beard : {"baker", "captain", "fisherman"})
        for (const char* const name : {"Heidi", "Matilda", "Paula"})
            EXPECT_FALSE(namesWithFaces.contains({name, beard})) << name << ' ' << beard;
    EXPECT_FALSE(namesWithFaces.contains({"Paul", "schoolgirl"}));
}

TEST_F(People, WonLevelsOfASpanAreTheSumOfItsParts) {
    std::mt19937 random(1);
    const auto moment = [&] { return monday + std::int64_t(random() % (8 * week)); };
    for (std::uint32_t seed = 0; seed < 300; ++seed) {
        const Person person = PersonAt(seed);
        for (int i = 0; i < 30; ++i) {
            std::int64_t times[] = {moment(), moment(), moment()};
            if (i % 2) times[1] = times[0] + std::int64_t(random() % hour);
            std::ranges::sort(times);
            const auto [from, between, until] = times;
            const int first = CountWonLevels(person, from, between),
                      second = CountWonLevels(person, between, until);
            EXPECT_GE(first, 0);
            EXPECT_GE(second, 0);
            EXPECT_EQ(first + second, CountWonLevels(person, from, until)) << seed << ' ' << from;
            EXPECT_EQ(CountWonLevels(person, until, from), 0) << "the clock was set back";
        }
    }
}

TEST_F(People, PlayAtDifferentTimesOfTheDayAndWeek) {
    int atLunch = 0, atNight = 0, onSundays = 0;
    for (std::uint32_t seed = 0; seed < 300; ++seed) {
        const Person person = PersonAt(seed);
        int all = 0, lunches = 0, nights = 0, sundays = 0, hours = 0, mostHours = 0;
        for (std::int64_t from = monday; from < monday + 8 * week; from += hour) {
            const int won = CountWonLevels(person, from, from + hour);
            const std::int64_t clock = from % day / hour;
            all += won;
            if (clock >= 12 && clock < 14) lunches += won;
            if (clock < 5) nights += won;
            if ((from - monday) % week >= 6 * day) sundays += won;
            EXPECT_LE(won, 15) << "nobody is that fast";
            hours = won ? hours + 1 : 0;  // without a pause
            mostHours = std::max(mostHours, hours);
        }
        EXPECT_GT(all, 0) << seed;
        EXPECT_LT(all, 56 * 20) << seed;
        EXPECT_LT(mostHours, 6) << "everybody sleeps";
        atLunch += lunches == all;
        atNight += nights == all;
        onSundays += sundays == all;
    }
    for (const int some : {atLunch, atNight, onSundays}) {
        EXPECT_GT(some, 20);
        EXPECT_LT(some, 100);
    }
}
