#include "StoreLaunchers.h"

#include "engine/host/host.h"
#include "persistence/device/SystemInfoHelper.h"

void BaseStoreLauncher::OpenUrlPrefix(const std::string& suffix) const {
    if (urlPrefix_.empty())
        return Log::Warning(logCategory_,
                            "Can not launch store page for game {0} due to missing url path: {1}",
                            gameId_, suffix);
    Host::Current().OpenOwnAddress(urlPrefix_ + suffix);
}

void BaseStoreLauncher::OpenStoreForUserReview() {
    if (reviewUrlSuffix_.empty())
        Log::Warning(logCategory_,
                     "Can not open store page for review do to missing reviewUrlSuffix parameter. "
                     "Opening store page instead");
    OpenUrlPrefix(gameId_ + reviewUrlSuffix_);
}

void NullStoreLauncher::LogMissingStore() const {
    Log::Info(logCategory_,
              "No store was launched, since no store launcher was available for the current "
              "application.");
}

AppStoreLauncherSystem::AppStoreLauncherSystem()
    : storeLauncher(std::make_unique<StoreLauncherService>(SystemInfoHelper::BundleIdentifier(),
                                                           LogCategory{"AppStoreLauncher"})) {}
