#include "Installation.h"
#include "level/next/MainProgressionModel.h"

#include <gtest/gtest.h>
#include <random>

namespace {
using Progress = MainProgressionModel::PersistableState;

struct TwoInstallations : testing::Test {
    TwoInstallations() {
        SettingsSections::All().Add<Inventory::PersistableState>("in", Table::Private);
        SettingsSections::All().Add<Progress>("userProgression", Table::Private);
    }

    // Both play as Odile, who has this many coins.
    void Begin(int coins) {
        for (Installation* const each : {&one, &two}) {
            each->Start();
            each->Synchronize();
            if (each == &one) each->Win(coins);
            EXPECT_TRUE(each->LogIn("Odile"));
            each->Synchronize();
            EXPECT_EQ(each->Coins(), coins);
            each->Close();
        }
    }

    Town town;
    Installation one{town, "first"}, two{town, "second"};
};

// Synchronises until none of them has anything new for the others, and returns the coins of each.
std::vector<int> SynchroniseAndGetCoins(std::initializer_list<Installation*> all) {
    std::vector<int> coins;
    for (int i = 0; i < 2; ++i) {
        coins.clear();
        for (Installation* const each : all) {
            each->Start();
            for (int runs = 0; runs < 3; ++runs) each->Synchronize();
            coins.push_back(each->Coins());
            EXPECT_TRUE(each->Account().IsUserLoggedIn());
            each->Close();
        }
    }
    return coins;
}
}  // namespace

TEST_F(TwoInstallations, ShareProgress) {
    Begin(100);
    one.Start();
    one.Win(30);
    one.Synchronize();
    one.Close();
    two.Start();
    two.Win(-20);
    two.Document().GetSettings<Progress>()->progress = 7;
    two.Synchronize();
    EXPECT_EQ(two.Coins(), 110) << "sending a change also fetches the other one's";
    two.Close();
    one.Start();
    one.Synchronize();
    EXPECT_EQ(one.Coins(), 110);
    EXPECT_EQ(one.Document().GetSettings<Progress>()->progress, 7);
    one.Close();
}

// The service has applied the change or not, and the answer arrives or not. Then the game is
// killed, or continues.
TEST_F(TwoInstallations, SentChangesAreAppliedOnce) {
    Begin(100);
    int coins = 100;
    const std::string patch = "/game/v2/user-settings/patch ", get = "/game/v1/user-settings/get ";
    for (const std::string& fault : {patch + "lost", patch + "cut", patch + "odd", patch + "500",
                                     patch + "-18", get + "cut", get + "odd"})
        for (const bool isKilled : {false, true}) {
            one.Start();
            one.Win(7);
            one.Save();
            town.Do("Answer", fault + " 1");
            one.Synchronize();
            one.Win(5);
            coins += 7 + (isKilled ? 0 : 5);
            isKilled ? one.Kill() : one.Close();
            two.Start();
            two.Win(1);
            coins += 1;
            two.Synchronize();
            two.Close();
            ASSERT_EQ(SynchroniseAndGetCoins({&one, &two}), std::vector(2, coins)) << fault;
            town.Do("Answer", "* normal");
        }
}

TEST_F(TwoInstallations, CloudDocumentIsCreatedOnce) {
    for (const char* const how : {"lost", "cut", "odd", "500"}) {
        one.Start();
        one.Synchronize();
        one.Items().items["Coin"] = 50;
        town.Do("Answer", std::string("/game/v1/user-settings/create ") + how + " 1");
        EXPECT_TRUE(one.LogIn(std::string("New ") + how));
        one.Synchronize();
        one.Save();
        one.Win(-20);
        one.Synchronize();
        EXPECT_EQ(one.Coins(), 30);
        one.Close();
        EXPECT_EQ(SynchroniseAndGetCoins({&one}), std::vector{30}) << how;
        one.Start();
        EXPECT_TRUE(one.LogOut());
        one.Close();
    }
}

// Wins, errors and kills at random, for all endpoints. In the end, both have the right sum.
TEST_F(TwoInstallations, KeepTheRightSumDespiteRandomFailures) {
    Begin(1000);
    std::mt19937 random(5);
    const auto any = [&](int count) { return int(random() % unsigned(count)); };
    constexpr const char* hows[] = {"lost", "cut", "odd", "500", "normal"};
    int coins = 1000;
    for (int visit = 0; visit < 50; ++visit) {
        Installation& here = any(2) ? one : two;
        here.Start();
        if (any(2))
            town.Do("Answer", std::string("* ") + hows[any(5)] + " " + std::to_string(1 + any(3)));
        for (int i = any(4); i > 0; --i) {
            const int won = any(20) - 5;
            here.Win(won);
            here.Save();
            coins += won;
            if (!here.Synchronize(any(3) ? 100'000 : any(12))) break;
        }
        any(3) ? here.Kill() : here.Close();
        town.Do("Answer", "* normal");
        if (visit % 10 == 9)
            ASSERT_EQ(SynchroniseAndGetCoins({&one, &two}), std::vector(2, coins))
                << "visit " << visit;
    }
}
