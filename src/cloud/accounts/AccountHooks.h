// What the account code needs from the game: the player's level, and notices about logouts. This
// game shows no such notices.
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
