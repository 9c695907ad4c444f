// Whether there is a newer version of the program, whether the player has to have it, and who is
// told of it.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "foundation/time/date.h"

class Commands;
class MemberList;
struct IMainLevels;
struct IStoreLauncher;
struct ISystemInfo;

struct LiveVersionConfig {
    int VersionNumber = 0, ForceUpdateVersionNumber = 0;  // the lowest ones that are good enough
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
    virtual bool IsAllowedToNotify()
        const = 0;  // the player is near the last level, or all are told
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
