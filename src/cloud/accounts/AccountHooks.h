// What backups and accounts need from the game. It shows players no notice when they are logged
// out.
#pragma once
#include "IUserLevelProvider.h"
#include "cloud/users/IUserNotification.h"
#include "level/next/IMainProgressionModel.h"

#include <string_view>

class UserLevelProviderImplementation : public IUserLevelProvider {
public:
    explicit UserLevelProviderImplementation(IMainProgressionModel& progression)
        : progression_(progression) {}
    int GetFurthestUnlockedLevelHumanNumber() const override {
        return progression_.GetProgress() + 1;
    }

private:
    IMainProgressionModel& progression_;
};

struct UserNotificationImplementation : IUserNotification {
    Routine NotifyUserLogoutFromUnsupportedAccountType() override { co_return; }
};

struct ILogoutNotification {
    virtual ~ILogoutNotification() = default;
    virtual void NotifyUserLoggedOutNatively(std::string_view accountType) = 0;
    virtual void NotifyUserLoggedOutFromGws(std::string_view accountType) = 0;
};

struct LogoutNotificationImplementation : ILogoutNotification {
    void NotifyUserLoggedOutNatively(std::string_view) override {}
    void NotifyUserLoggedOutFromGws(std::string_view) override {}
};
