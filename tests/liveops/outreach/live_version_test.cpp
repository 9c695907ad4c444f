#include "level/next/IMainLevels.h"
#include "liveops/outreach/IStoreLauncher.h"
#include "liveops/outreach/LiveVersionManager.h"
#include "persistence/device/ISystemInfo.h"

#include <gtest/gtest.h>

TEST(LiveVersion, OffersUpdatesToEligiblePlayers) {
    struct : IConfigGetter<LiveVersionConfig>, ISystemInfo, IMainLevels, IStoreLauncher {
        std::shared_ptr<const LiveVersionConfig> Get() const override {
            return std::make_shared<LiveVersionConfig>(config);
        }
        std::string GetDeviceId() const override { return {}; }
        std::string GetVersionCode() const override { return "120"; }
        std::string GetVersionName() const override { return {}; }
        int GetFarthestUnlockedLevelIndex() const override { return reached; }
        int GetHumanNumberFromLevelIndex(int index) const override { return index + 1; }
        int MaxAvailableLevel() const override { return 500; }
        void OpenCurrentStore() override {}
        void OpenStoreForGameId(const std::string&) override {}
        void OpenStoreForUserReview() override {}
        LiveVersionConfig config;
        int reached = 0;
    } game;
    const LiveVersionManager versions(game, game, game, game);
    const struct {
        LiveVersionConfig config;
        int reached;
        bool isNewer, isForced, isTold;
    } cases[] = {
        {{}, 499, false, false, false},
        {{}, 500, false, false, true},
        {{.VersionNumber = 120, .ForceUpdateVersionNumber = 120, .NotifyAll = true},
         1,
         false,
         false,
         true},
        {{.VersionNumber = 121, .ForceUpdateVersionNumber = 121}, 1, true, true, false},
        {{.MaxLevelsFromEndLevelNotificationRequirement = 20}, 480, false, false, true},
        {{.MaxLevelsFromEndLevelNotificationRequirement = 20}, 479, false, false, false},
    };
    for (const auto& c : cases) {
        game.config = c.config;
        game.reached = c.reached;
        EXPECT_EQ(versions.DoesVersionNeedUpdating(), c.isNewer);
        EXPECT_EQ(versions.IsMandatoryUpdateAvailable(), c.isForced);
        EXPECT_EQ(versions.IsAllowedToNotify(), c.isTold) << c.reached;
    }
}
