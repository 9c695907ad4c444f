#include "NotificationsToggle.h"

#include "NoticePermission.h"
#include "liveops/outreach/AskForNotifications.h"
#include "liveops/outreach/IScheduler.h"

NotificationsToggleDataProvider::NotificationsToggleDataProvider(
    IScheduler& scheduler, NoticePermission& permission, const AskedForNotifications& asked,
    IToggleDataProviderRegistry& toggles)
    : scheduler_(scheduler),
      permission_(permission),
      asked_(asked),
      permissionChanged_(permission.Changed.Connect(
          [this](NoticePermissionState, NoticePermissionState) { IsActiveChanged.Raise(); })) {
    toggles.AddDataProvider(*this);
}

bool NotificationsToggleDataProvider::IsActive() const {
    return permission_.IsGranted() && scheduler_.AreNotificationsEnabled();
}

// Players who turn notifications on here aren't asked for permission any more.
void NotificationsToggleDataProvider::SetActive(bool active) {
    if (active) {
        scheduler_.EnableNotifications();
        asked_.Accept();
    } else {
        scheduler_.DisableNotifications();
    }
    permission_.Set(active ? NoticePermissionState::Authorized : NoticePermissionState::Denied);
}
