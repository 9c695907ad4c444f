// The addresses of each store's pages. This game has its page at its own service.
#pragma once
#include "foundation/log/log.h"
#include "liveops/outreach/IStoreLauncher.h"

#include <memory>

class BaseStoreLauncher : public IStoreLauncher {
public:
    // If a store has no page for reviews, the suffix is empty, and the game's own page opens.
    BaseStoreLauncher(std::string gameId, LogCategory logCategory, std::string urlPrefix,
                      std::string reviewUrlSuffix)
        : gameId_(std::move(gameId)),
          logCategory_(logCategory),
          urlPrefix_(std::move(urlPrefix)),
          reviewUrlSuffix_(std::move(reviewUrlSuffix)) {}

    void OpenCurrentStore() override { OpenUrlPrefix(gameId_); }
    void OpenStoreForGameId(const std::string& gameId) override { OpenUrlPrefix(gameId); }
    void OpenStoreForUserReview() override;

private:
    void OpenUrlPrefix(const std::string& suffix) const;

    const std::string gameId_;
    const LogCategory logCategory_;
    const std::string urlPrefix_, reviewUrlSuffix_;
};

struct StoreLauncherService : BaseStoreLauncher {
    StoreLauncherService(std::string gameId, LogCategory logCategory)
        : BaseStoreLauncher(std::move(gameId), logCategory, "service:/store/", "/review") {}
};

struct StoreLauncherGooglePlay : BaseStoreLauncher {
    StoreLauncherGooglePlay(std::string gameId, LogCategory logCategory)
        : BaseStoreLauncher(std::move(gameId), logCategory, "market://details?id=", "") {}
};

struct StoreLauncherAmazonAppstore : BaseStoreLauncher {
    StoreLauncherAmazonAppstore(std::string gameId, LogCategory logCategory)
        : BaseStoreLauncher(std::move(gameId), logCategory, "amzn://apps/android?p=", "") {}
};

struct StoreLauncherIosAppstore : BaseStoreLauncher {
    StoreLauncherIosAppstore(std::string gameId, LogCategory logCategory)
        : BaseStoreLauncher(std::move(gameId), logCategory, "itms-apps://itunes.apple.com/app/id",
                            "?action=write-review") {}
};

struct StoreLauncherPortal : BaseStoreLauncher {
    StoreLauncherPortal(std::string gameId, LogCategory logCategory)
        : BaseStoreLauncher(std::move(gameId), logCategory, "appmarket://details?id=", "") {}
};

// For builds that aren't in any store.
class NullStoreLauncher : public IStoreLauncher {
public:
    explicit NullStoreLauncher(LogCategory logCategory) : logCategory_(logCategory) {}
    void OpenCurrentStore() override { LogMissingStore(); }
    void OpenStoreForGameId(const std::string&) override { LogMissingStore(); }
    void OpenStoreForUserReview() override { LogMissingStore(); }

private:
    void LogMissingStore() const;
    const LogCategory logCategory_;
};

struct AppStoreLauncherSystem {
    AppStoreLauncherSystem();
    const std::unique_ptr<IStoreLauncher> storeLauncher;
};
