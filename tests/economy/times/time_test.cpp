/*
 * Checks how lives come back over time and how unlimited items run out, on a calendar that the
 * tests move by hand. The items live in the fixture, while RunningTime holds the services of one
 * run and is replaced to act out a restart. After a restart Register has to be called again, and
 * it works out the time that passed. Notices of ended items wait until BootWasCompleted.
 */
#include "RunningTime.h"
#include "economy/times/UnlimitedItems.h"

#include <gtest/gtest.h>

namespace {
constexpr TimeSpan halfAnHour{1800 * TimeSpan::ticksPerSecond};

struct TimeTest : testing::Test, OwnedItems {
    // Restarts the program as if it had been closed for this long.
    void StartAgainAfter(double seconds) {
        // The old services must be gone before the clock moves, or they would handle time that is
        // meant to pass while the program is closed.
        run.reset();
        calendar.Pass(seconds);
        run.emplace(*this);
    }
    // "2 1700": the number of lives, and the seconds until the next one.
    std::string Lives() const {
        return Format("{0} {1}", inventory.GetAmount("Life"),
                      run->regeneration.GetTimeLeft("Life").Seconds());
    }

    // Declared before run, so it exists when the services are built and until they are destroyed.
    SteppedCalendar calendar;
    std::optional<RunningTime> run{std::in_place, *this};
};
}  // namespace

TEST_F(TimeTest, LivesThatCameBackAreCountedTogether) {
    // Held 1, late 100: 1900 seconds give one life and use 100 of the next 1800, leaving 1700.
    // Held 2, late 4000: 5800 seconds give three lives, which reaches the maximum of 5 and stops
    // the countdown. Late -1 ends one second before the first life.
    const struct {
        int held, late;  // late: seconds since the end of the first half hour
        const char* lives;
    } cases[] = {{1, 0, "2 1800"},   {1, 100, "2 1700"}, {1, 1800, "3 1800"}, {2, 4000, "5 0"},
                 {4, 999999, "5 0"}, {1, 9000, "5 0"},   {0, -1, "0 1"}};
    for (const bool isClosed : {false, true})
        for (const auto& [held, late, lives] : cases) {
            // Five lives end the countdown of the previous case, and the restart gives a service
            // in which Life isn't registered yet; a second Register would throw.
            inventory.Set("Life", 5, {});
            StartAgainAfter(0);
            run->lifeCycle.BootWasCompleted();
            run->regeneration.Register("Life", 5, halfAnHour);
            inventory.Set("Life", held, {});
            if (isClosed) {
                StartAgainAfter(1800 + late);
                // BootWasCompleted isn't raised in this run, so Register alone has to credit the
                // lives.
                run->regeneration.Register("Life", 5, halfAnHour);
            } else {
                calendar.Pass(1800 + late);
            }
            EXPECT_EQ(Lives(), lives) << held << " " << late << " " << isClosed;
        }
    EXPECT_EQ(analytics.Text(), "");
}

TEST_F(TimeTest, CountdownRunsBelowTheMaximum) {
    auto& regeneration = run->regeneration;
    run->lifeCycle.BootWasCompleted();
    inventory.Set("Life", 5, {});
    regeneration.Register("Life", 5, halfAnHour);
    EXPECT_EQ(Lives(), "5 0");
    inventory.Consume("Life", 1, {});
    calendar.Pass(600);
    inventory.Consume("Life", 1, {});
    EXPECT_EQ(Lives(), "3 1200") << "the countdown isn't restarted";
    regeneration.SetMaxItems("Life", 3);
    EXPECT_EQ(Lives(), "3 0");
    // Being full ended the old countdown, so this starts a whole 1800, not the 1200 that were
    // left.
    regeneration.SetMaxItems("Life", 8);
    EXPECT_EQ(Lives(), "3 1800");
    regeneration.OverrideDuration("Life", 10);

    // Listeners that are notified of a life ask for the time until the next one.
    std::string told;
    const Connection changed =
        inventory.InventoryChanged.Connect([&](const ItemChangeInfo&) { told += Lives() + ", "; });
    const Connection completed =
        regeneration.RegenerationCompleted.Connect([&](const std::string& item) { told += item; });
    // The override shortens the running countdown alone; the next is 1800 again. The listener
    // already sees that value, so the new countdown has to be in place before the inventory
    // reports its change.
    calendar.Pass(10);
    EXPECT_EQ(told, "4 1800, Life");

    // More than the maximum, as after a merge, while the countdown is ending.
    calendar.now = calendar.now + halfAnHour;
    inventory.Set("Life", 9, {});
    EXPECT_EQ(Lives(), "9 0");
    calendar.Pass(1);
    EXPECT_EQ(Lives(), "9 0");
}

TEST_F(TimeTest, SettingTheClockBackRestartsTheCountdown) {
    run->lifeCycle.BootWasCompleted();
    run->regeneration.Register("Life", 5, halfAnHour);
    calendar.Pass(600);
    EXPECT_EQ(Lives(), "0 1200");
    calendar.Pass(-100000);
    // Measured against the old end, the wait would now be 1200 + 100000 seconds; returning to the
    // foreground starts a full countdown instead.
    run->lifeCycle.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(Lives(), "0 1800");
    calendar.Pass(1800);
    EXPECT_EQ(Lives(), "1 1800");
    StartAgainAfter(-100000);
    run->regeneration.Register("Life", 5, halfAnHour);
    EXPECT_EQ(Lives(), "1 1800");
}

TEST_F(TimeTest, RefusesInvalidRegenerationSettings) {
    RegeneratingItemService& regeneration = run->regeneration;
    EXPECT_THROW(regeneration.Register("Unheard", 5, halfAnHour), std::invalid_argument);
    EXPECT_THROW(regeneration.Register("Life", 5, TimeSpan::FromSeconds(0.5)),
                 std::invalid_argument);
    EXPECT_THROW(regeneration.Register("Life", 0, halfAnHour), std::invalid_argument);
    EXPECT_THROW(regeneration.SetMaxItems("Life", 5), std::invalid_argument);
    regeneration.Register("Life", 5, halfAnHour);
    EXPECT_THROW(regeneration.Register("Life", 5, halfAnHour), std::invalid_argument);
}

TEST_F(TimeTest, UnlimitedItemsAddUpAndEnd) {
    // A pointer, since the restart below destroys this service and the variable has to be aimed at
    // the new one.
    UnlimitedItemsService* unlimited = &run->unlimited;
    unlimited->Add("UnlimitedLives", TimeSpan::FromSeconds(1200), "Gift", "", "");
    // The fraction is cut off, so the total is 1200 + 3600 = 4800, and 4799 seconds later 1 is
    // left.
    unlimited->Add("UnlimitedLives", TimeSpan::FromSeconds(3600.9), "Shop", "", "");
    EXPECT_EQ(analytics.Text(),
              "unlimitedItemActivated ItemType=UnlimitedLives TimeUnlimited=1200 "
              "CurrentlyActive=false TotalTimeUnlimited=1200 ShopItemProduct=Gift\n"
              "unlimitedItemActivated ItemType=UnlimitedLives TimeUnlimited=3600 "
              "CurrentlyActive=true TotalTimeUnlimited=4800 ShopItemProduct=Shop\n");
    unlimited->Add("BoosterBomb_Unlimited", TimeSpan::FromSeconds(9000), {}, "", "");
    EXPECT_THROW(unlimited->Add("UnlimitedLives", TimeSpan{-1}, "", "", ""), std::invalid_argument);
    EXPECT_THROW(unlimited->Add("Unheard", halfAnHour, "", "", ""), std::invalid_argument);

    StartAgainAfter(4799);
    unlimited = &run->unlimited;
    UnlimitedItems face(*unlimited);
    std::string told;
    const Connection expired =
        face.TimeExpired.Connect([&](const std::string& item) { told += item + " is over, "; });
    const Connection activated = face.UnlimitedItemActivated.Connect(
        [&](const std::string& item) { told += item + " begins, "; });
    EXPECT_EQ(face.GetTimeLeftInSeconds("UnlimitedLives"), 1);
    calendar.Pass(1);
    EXPECT_FALSE(face.HasUnlimitedTime("UnlimitedLives"));
    // The time is over but not yet reported. Removing the item doesn't cancel the notice, which
    // comes with the first Step after the boot.
    unlimited->Remove("UnlimitedLives");
    run->lifeCycle.BootWasCompleted();
    EXPECT_EQ(told, "");
    calendar.Pass(1);
    EXPECT_EQ(std::exchange(told, ""), "UnlimitedLives is over, ");
    calendar.Pass(1);
    // 4802 of its 9000 seconds have passed. Adding zero time still raises the activation, and once
    // the item is removed its end isn't reported.
    unlimited->Add("BoosterBomb_Unlimited", TimeSpan(), {}, "", "");
    unlimited->Remove("BoosterBomb_Unlimited");
    calendar.Pass(9000);
    EXPECT_EQ(told, "BoosterBomb_Unlimited begins, ");
}
