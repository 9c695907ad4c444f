// The switch for notifications in the settings. It also takes the place of the system's permission:
// on means that the player allows notifications, off means that none are shown.
#pragma once
#include "mainflow/settings/IToggleDataProvider.h"

class AskedForNotifications;
class NoticePermission;
struct IScheduler;

class NotificationsToggleDataProvider final : public IToggleDataProvider {
public:
    NotificationsToggleDataProvider(IScheduler& scheduler, NoticePermission& permission,
                                    const AskedForNotifications& asked,
                                    IToggleDataProviderRegistry& toggles);
    bool IsActive() const override;
    void SetActive(bool active) override;

private:
    IScheduler& scheduler_;
    NoticePermission& permission_;
    const AskedForNotifications& asked_;
    const Connection permissionChanged_;
};
