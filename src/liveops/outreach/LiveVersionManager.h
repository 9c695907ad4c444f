// Decides whether there is a newer version of the game, whether the player must install it, and
// whether to tell the player about it.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/time/date.h"

class Commands;
class MemberList;
struct IMainLevels;
struct IStoreLauncher;
struct ISystemInfo;

struct LiveVersionConfig {
    // The newest version, and the oldest one that can still be played. Both are compared with
    // Program::versionNumber in main.cpp, not with GAME_VERSION.
    int VersionNumber = 0, ForceUpdateVersionNumber = 0;
    DateTime ExpectedUtcDate;
    bool NotifyAll = false;
    int MaxLevelsFromEndLevelNotificationRequirement = 0;

    void Members(MemberList& m);
};

struct ILiveVersionManager {
    virtual ~ILiveVersionManager() = default;
    virtual bool DoesVersionNeedUpdating() const = 0;
    virtual bool IsMandatoryUpdateAvailable() const = 0;
    virtual void OpenStorePage() = 0;
    // True near the last level, and for everybody if NotifyAll is set.
    virtual bool IsAllowedToNotify() const = 0;
    virtual DateTime GetExpectedUtcUpdateDate() const = 0;
};

class LiveVersionManager : public ILiveVersionManager {
public:
    LiveVersionManager(IConfigGetter<LiveVersionConfig>& configuration, ISystemInfo& systemInfo,
                       IMainLevels& mainLevels, IStoreLauncher& storeLauncher)
        : configuration_(configuration),
          systemInfo_(systemInfo),
          mainLevels_(mainLevels),
          storeLauncher_(storeLauncher) {}

    bool DoesVersionNeedUpdating() const override;
    bool IsMandatoryUpdateAvailable() const override;
    void OpenStorePage() override;
    bool IsAllowedToNotify() const override;
    DateTime GetExpectedUtcUpdateDate() const override;

private:
    int Version() const;

    IConfigGetter<LiveVersionConfig>& configuration_;
    const ISystemInfo& systemInfo_;
    const IMainLevels& mainLevels_;
    IStoreLauncher& storeLauncher_;
};

struct LiveVersionCommands {
    LiveVersionCommands(Commands& commands, ILiveVersionManager& manager,
                        IConfigGetter<LiveVersionConfig>& configuration);
};
