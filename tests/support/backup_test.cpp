#include "boot/constants/ConstantsProvider.h"
#include "cloud/accounts/IUserLevelProvider.h"
#include "cloud/requests/fake_web.h"
#include "diagnostics/GivenConfig.h"
#include "economy/times/RunningTime.h"
#include "engine/web/game_service.h"
#include "foundation/files/gzip.h"
#include "foundation/files/hash.h"
#include "foundation/log/recorded_log.h"
#include "foundation/text/base64.h"
#include "foundation/time/clock.h"
#include "foundation/time/date_helper.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/InstallId.h"
#include "support/UserSettingsBackup.h"
#include "support/backups/ReplacedSaves.h"

#include <gtest/gtest.h>

namespace {
struct BackupTest : testing::Test, IUserLevelProvider, ISystemInfo {
    BackupTest() {
        frameClock = {};
        webTimeFollowsFrames = true;
        constants.AddConstantRepository(build);
        *configuration.section = {
            .Enabled = true, .BackupInterval = 600, .RetryInterval = 60, .LevelRequired = 3};
        StartGame();
    }
    ~BackupTest() override { webTimeFollowsFrames = false; }

    int GetFurthestUnlockedLevelHumanNumber() const override { return level; }
    std::string GetDeviceId() const override { return "device"; }
    std::string GetVersionCode() const override { return "1"; }
    std::string GetVersionName() const override { return "1"; }

    void StartGame() {
        game.reset();
        game = std::make_unique<UserSettingsBackupSystem>(constants, player.document, configuration,
                                                          time.timers, time.lifeCycle, *this, *this,
                                                          installId, web, replaced);
    }
    void Return() { time.lifeCycle.ApplicationWillEnterForeground.Raise(); }
    void Pass(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            frameClock.step = 1;
            frameClock.unscaledTime += 1;
            calendar.Pass(1);
        }
    }
    // The number of requests since the last call.
    std::size_t Sent() { return web.sent.size() - std::exchange(seen, web.sent.size()); }

    // The part of the latest form between these two texts.
    std::string Part(std::string_view from, std::string_view to) const {
        const std::string& body = web.sent.at(web.sent.size() - 1).body.value();
        const std::size_t at = body.find(from) + from.size();
        return body.substr(at, body.find(to, at) - at);
    }
    std::string File() const { return Part("application/gzip\r\n\r\n", "\r\n--"); }

    struct {
        std::string game = "tailor", address = "http://backups", secret = "key";
        void Members(MemberList& m) {
            m("GAME_ID", game);
            m("USER_SETTINGS_BACKUP_URL", address);
            m("HMAC_SIGNATURE_SECRET", secret);
        }
    } build;
    ConstantsProvider constants;
    OwnedItems player;
    SteppedCalendar calendar;
    RunningTime time{player};
    GivenConfig<UserSettingsBackupConfiguration> configuration;
    InstallId installId;
    FakeWeb web;
    ReplacedSaves replaced;
    int level = 3;
    std::size_t seen = 0;
    std::unique_ptr<UserSettingsBackupSystem> game;
};
}  // namespace

TEST_F(BackupTest, SentBackupsCanBeRestored) {
    player.inventory.Set("Coin", 70, {});
    time.lifeCycle.BootWasCompleted();
    ASSERT_EQ(Sent(), 1u);
    EXPECT_EQ(web.sent[0].url, "http://backups/save");
    EXPECT_EQ(Part("name=\"deviceUid\"\r\n\r\n", "\r\n"), "device");
    player.inventory.Set("Coin", 0, {});
    EXPECT_TRUE(player.document.Restore(Decompress(File(), 1 << 20).value_or("")).has_value());
    EXPECT_EQ(player.inventory.GetAmount("Coin"), 70);

    installId.Set("seven");
    Pass(600);
    Return();
    ASSERT_EQ(Sent(), 1u);
    const std::string text =
        R"({"installId":"seven","game":"tailor","userSettings":")" + ToBase64(File()) + "\"}";
    EXPECT_EQ(web.sent[1].headers.back(),
              std::pair(std::string("x-korvane-backup-signature"),
                        ToHex(ComputeHmac(HashKind::Sha256, "key", text))));
}

TEST_F(BackupTest, ReplacedSaveIsSentUntilItArrives) {
    level = 1;  // too low for a backup, so only the replaced save is sent
    replaced.Add("what was before");
    web.answer = [](const WebCall&) { return WebAnswer{.error = "No route"}; };
    time.lifeCycle.BootWasCompleted();
    EXPECT_EQ(Sent(), 1u);
    Pass(59);
    EXPECT_EQ(Sent(), 0u);
    web.answer = [](const WebCall&) {
        return WebAnswer{.status = 200, .body = R"({"returnCode":0})"};
    };
    Pass(2);
    EXPECT_EQ(Sent(), 1u);
    EXPECT_EQ(Decompress(File(), 1 << 20).value_or(""), "what was before");
    EXPECT_EQ(Part("name=\"replacedAt\"\r\n\r\n", "\r\n"),
              std::to_string(DateHelper::UnixNow() - 61));
    Pass(600);
    Return();
    EXPECT_EQ(Sent(), 0u) << "once";

    web.answer = [](const WebCall&) { return WebAnswer{.error = "No route"}; };
    replaced.Add("what was before");
    configuration->RetryInterval = 0;
    Return();
    Pass(3);
    EXPECT_EQ(Sent(), 4u) << "at most once a second";
}

TEST_F(BackupTest, IsSentOncePerInterval) {
    level = 2;
    time.lifeCycle.BootWasCompleted();
    EXPECT_EQ(Sent(), 0u) << "the level is too low";
    level = 3;
    Return();
    Return();
    EXPECT_EQ(Sent(), 1u);
    Pass(599);
    Return();
    EXPECT_EQ(Sent(), 0u);
    Pass(1);
    Return();
    EXPECT_EQ(Sent(), 1u);
    calendar.Pass(-86400);
    Return();
    EXPECT_EQ(Sent(), 1u) << "the clock was set back";
    configuration->Enabled = false;
    Pass(6000);
    Return();
    EXPECT_EQ(Sent(), 0u);
}

TEST_F(BackupTest, IsRetriedAfterAFailure) {
    constexpr const char* failed = "warning Configuration: Uploading failed : ";
    const struct {
        WebAnswer answer;
        std::string told;
        bool comesAgain = true;
    } cases[] = {
        {{.status = 200, .body = R"({"returnCode":0})"},
         "info Configuration: Uploading success",
         false},
        {{.status = 200, .body = R"({"returnCode":5})"},
         "warning Configuration: Backup returnCode 5 is not being handled",
         false},
        {{.status = 200, .body = R"({"returnCode":10})"}, failed + std::string("{\"returnCode\"")},
        {{.status = 200, .body = R"({"returnCode":-7})"}, failed + std::string("{\"returnCode\"")},
        {{.status = 200, .body = "{}"}, failed + std::string("{}")},
        {{.status = 200}, failed + std::string("Invalid response body with status code 200")},
        {{.status = 500, .body = "broken"}, failed + std::string("broken")},
        {{.error = "No route"}, failed + std::string("Connection seems to be unstable")},
    };
    for (const auto& c : cases) {
        web.answer = [&](const WebCall&) { return c.answer; };
        StartGame();
        const RecordedLog log;
        Return();
        EXPECT_EQ(Sent(), 1u);
        const std::string told = const_cast<RecordedLog&>(log).Take();
        EXPECT_NE(told.find(c.told), told.npos) << told;
        Pass(598);
        EXPECT_EQ(Sent(), 0u);
        Pass(70);
        EXPECT_EQ(Sent(), c.comesAgain) << c.told;
        if (const auto timer = time.timers.GetTimer("backupRetry")) time.timers.RemoveTimer(*timer);
    }
}

TEST_F(BackupTest, RequestsTimeOutAfterAMinute) {
    web.answer = [](const WebCall&) { return std::nullopt; };
    VellumHttpWebClient client(web);
    std::string heard;
    const auto hear = [&](const WebAnswer& answer) { heard += answer.error + ". "; };
    client.Send({.url = "a"}, hear);
    client.Send({.url = "b"}, hear);
    Pass(59);
    EXPECT_EQ(heard, "Another request is in progress. ");
    Pass(2);
    EXPECT_EQ(heard, "Another request is in progress. There was no answer in time. ");
    EXPECT_EQ(web.running, 0);
}
