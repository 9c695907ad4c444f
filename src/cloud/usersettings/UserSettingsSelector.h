// What happens when whoever has signed in has another player's progress in the cloud than the one
// on this device.
#pragma once
#include "IUserSettingsProvider.h"
#include "cloud/requests/UserSettingsDTO.h"

class UserSettingsRequests;
class UserStore;
struct IAccount;
struct IAnalytics;
struct ILocalDataCache;

struct IVellumApplication {
    virtual ~IVellumApplication() = default;
    virtual void Quit() = 0;
};

class UserSettingsSelector {
public:
    struct Needs {
        ILocalDataCache& localData;
        IAccount& account;
        UserStore& userStore;
        UserSettingsRequests& requests;
        IUserSettingsProvider& userSettingsProvider;
        IVellumApplication& application;
        IAnalytics& analytics;
    };
    explicit UserSettingsSelector(Needs needs) : needs_(needs) {}

    // The player chooses. "Continue": the other progress is here with the next start, and the
    // program ends. "Cancel": it stays where it is, and the player is signed out.
    Routine HandleSwitchingUser(UserSettingsDTO userSettings,
                                EnumeratorResult<LoginPickResult> pick);

private:
    Routine TakeOver(UserSettingsDTO userSettings);

    const Needs needs_;
};
