// The switch "Notifications" in the settings. It stands for the system's own permission: switched
// on, the player has said yes; switched off, nothing rings any more.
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
