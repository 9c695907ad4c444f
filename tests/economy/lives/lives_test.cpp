#include "economy/lives/OwnedLives.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>

namespace {
struct LivesTest : testing::Test, OwnedLives {
    // "3/5 1800": the number of lives, their maximum, and the seconds until the next one.
    std::string Lives() const {
        return Format("{0}/{1} {2}", lives.Lives(), lives.LifeRegenerationMaxCount(),
                      lives.GetRegenerationTimeLeft());
    }
    std::string Give(const char* item, int amount) {
        const auto taken = consumers.TryGetConsumer("LivesManager")
                               ->TryConsumeGameItem({{"LivesManager", item}, amount}, "Gift");
        return taken ? "taken" : taken.error();
    }
};
}  // namespace

TEST_F(LivesTest, FirstTimeOutOfLivesIsRemembered) {
    inventory.Set("Life", 2, {});
    EXPECT_EQ(Lives(), "2/0 0") << "boot isn't completed";
    Boot();
    EXPECT_EQ(Lives(), "2/5 1800");
    std::string told;
    const Connection changed = lives.LivesChanged.Connect([&](const LivesChangedInfo& info) {
        told +=
            Format("{0}/{1} {2}, ", info.currentLives, info.maxLives, info.lifeRegenerationTime);
    });
    for (int i = 0; i < 3; ++i) lives.UseLife();
    EXPECT_EQ(told, "1/5 1800, 0/5 1800, ");
    EXPECT_TRUE(lives.IsOutOfLives());
    EXPECT_TRUE(lives.IsFirstTimeOutOfLives());
    calendar.Pass(1800);
    EXPECT_EQ(Lives(), "1/5 1800");
    EXPECT_FALSE(lives.IsFirstTimeOutOfLives());
    lives.UseLifeIfNotUnlimited("");
    EXPECT_TRUE(lives.IsOutOfLives());
    EXPECT_FALSE(lives.IsFirstTimeOutOfLives());
    EXPECT_EQ(analytics.Text(), "");
}

TEST_F(LivesTest, UnlimitedLivesRefillNormalOnes) {
    Boot();
    inventory.Set("Life", 0, {});
    time.unlimited.Add("BoosterBomb_Unlimited", TimeSpan::FromSeconds(60), {}, "", "");
    EXPECT_TRUE(lives.IsOutOfLives());
    for (int i = 0; i < 2; ++i) {
        inventory.Set("Life", 3, {});
        time.unlimited.Add("UnlimitedLives", TimeSpan::FromSeconds(60), {}, "", "");
        EXPECT_EQ(Lives(), "5/5 0");
    }
    lives.UseLife();
    EXPECT_EQ(Lives(), "5/5 0");
    EXPECT_EQ(lives.GetTimeLeftForInfiniteLives(), 120);
    inventory.Set("Life", 0, {});
    EXPECT_FALSE(lives.IsOutOfLives());
    calendar.Pass(120);
    EXPECT_TRUE(lives.IsOutOfLives());
}

TEST_F(LivesTest, FirstLoginRefillsLives) {
    config.values.loggedInMaxlives = 8;
    for (const bool isBooted : {false, true}) {
        KorvanePlayerPrefs::DeleteKey("livesManagerHasConnectedFacebookPrev");
        inventory.Set("Life", 2, {});
        account.LogIn("u1");
        if (!isBooted) {
            EXPECT_EQ(Lives(), "2/0 0");
            Boot();
        }
        EXPECT_EQ(Lives(), "8/8 0");
        account.LogOut();
        EXPECT_EQ(Lives(), "8/5 0") << "existing lives are kept";
        inventory.Set("Life", 2, {});
        account.LogIn("u1");
        EXPECT_EQ(Lives(), "2/8 1800");
        account.LogOut();
    }
    EXPECT_EQ(KorvanePlayerPrefs::GetSignedString("livesManagerHasConnectedFacebookPrev"),
              R"({"hcp":true})");
}

TEST_F(LivesTest, RegenerateWithTheCurrentSettings) {
    Boot();
    inventory.Set("Life", 2, {});
    config.values.lifeRegenerationTime = 60;
    system.maxLives.Refresh();
    EXPECT_EQ(Lives(), "2/5 60");
    calendar.Pass(60);
    EXPECT_EQ(Lives(), "3/5 60");
    calendar.now = calendar.now + TimeSpan::FromSeconds(120);
    config.values.lifeRegenerationTime = 1800;
    system.maxLives.Refresh();
    EXPECT_EQ(Lives(), "5/5 0") << "lives that were due used the old time";
}

TEST_F(LivesTest, AConfigurationOfZerosLeavesOneLife) {
    RecordedLog log;
    config.values = *JsonSerializer::Decode<LivesConfig>(
        R"({"LifeRegenerationTime":0,"NotLoggedInMaxlives":0,"LoggedInMaxlives":0})");
    EXPECT_NE(log.Take().find("LifeRegenerationTime"), std::string::npos);
    inventory.Set("Life", 0, {});
    Boot();
    EXPECT_EQ(Lives(), "0/1 1800");
}

TEST_F(LivesTest, AreGrantedInTheirOwnDomain) {
    Boot();
    inventory.Set("Life", 2, {});
    EXPECT_EQ(Give("Life", 1), "there is no such item");
    EXPECT_EQ(Give("UnlimitedLives", -1), "its amount is below 0");
    EXPECT_EQ(Lives(), "2/5 1800");
    EXPECT_EQ(Give("ExtraLives", 0), "taken");
    EXPECT_EQ(Lives(), "5/5 0");
    inventory.Set("Life", 9, {});
    EXPECT_EQ(Give("ExtraLives", 1), "taken");
    EXPECT_EQ(Lives(), "9/5 0");
    EXPECT_EQ(Give("UnlimitedLives", 3600), "taken");
    EXPECT_EQ(inventory.GetAmount("UnlimitedLives"), 3600) << "boosters turn them into time";
    std::string known;
    for (const GameItemIdInfo& info : GameItemIdInfoExtractor::Extract(infos))
        known += ToText(info.id) + " ";
    EXPECT_EQ(known, "LivesManager.UnlimitedLives LivesManager.ExtraLives ");
}

TEST(LivesState, CloudCountWinsAfterTheFirstMerge) {
    const LivesPersistableState newest{7}, last{3};
    LivesPersistableState state{2};
    state.MergeFromOther(newest, nullptr);
    EXPECT_EQ(state.noLivesCount, 2);
    state.MergeFromOther(newest, &last);
    EXPECT_EQ(state.noLivesCount, 7);
}
