// Whether the server wants a newer version of the program.
#pragma once
#include "boot/configuration/IConfigGetter.h"

class MemberList;
struct ISystemInfo;

struct LiveVersionConfig {
    int VersionNumber = 0, ForceUpdateVersionNumber = 0;  // the lowest ones that are good enough
    void Members(MemberList& m);
};

struct ILiveVersionManager {
    virtual ~ILiveVersionManager() = default;
    virtual bool IsMandatoryUpdateAvailable() const = 0;
    virtual bool DoesVersionNeedUpdating() const = 0;
};

class LiveVersionManager : public ILiveVersionManager {
public:
    LiveVersionManager(IConfigGetter<LiveVersionConfig>& configuration, ISystemInfo& systemInfo)
        : configuration_(configuration), systemInfo_(systemInfo) {}

    bool IsMandatoryUpdateAvailable() const override;
    bool DoesVersionNeedUpdating() const override;

private:
    int Version() const;
    IConfigGetter<LiveVersionConfig>& configuration_;
    ISystemInfo& systemInfo_;
};
