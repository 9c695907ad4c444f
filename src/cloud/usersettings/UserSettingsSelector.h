// Decides what happens if a player signs in whose account has other progress in the cloud than this
// device.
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
    struct Services {
        ILocalDataCache& localData;
        IAccount& account;
        UserStore& userStore;
        UserSettingsRequests& requests;
        IUserSettingsProvider& userSettingsProvider;
        IVellumApplication& application;
        IAnalytics& analytics;
    };
    explicit UserSettingsSelector(Services needs) : services_(needs) {}

    // Lets the player choose. "Continue" quits the game, and the next start loads the other save.
    // "Cancel" leaves that in the cloud, and signs the player out.
    Routine HandleSwitchingUser(UserSettingsDTO userSettings,
                                EnumeratorResult<LoginPickResult> pick);

private:
    Routine ReplaceAndQuit(UserSettingsDTO userSettings);

    const Services services_;
};
