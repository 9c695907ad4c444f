// Whether the game may show notifications on the desktop. Phones have a system permission for that.
// Here, the player's answer takes its place, which the switch in the settings can change.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"

// Saved as a number, so new values must be added at the end.
NAMED_ENUM(NoticePermissionState, NotDetermined, Denied, Authorized)

class NoticePermission {
public:
    Event<NoticePermissionState, NoticePermissionState> Changed;  // new value, old value

    NoticePermissionState Get() const { return state_; }
    bool IsGranted() const { return state_ == NoticePermissionState::Authorized; }

    void Set(NoticePermissionState may) {
        const NoticePermissionState before = std::exchange(state_, may);
        if (before == may) return;
        KorvanePlayerPrefs::SetInt(key, int(may));
        KorvanePlayerPrefs::WriteAtFrameEnd();
        Changed.Raise(may, before);
    }

private:
    static constexpr auto key = "Notices|MayRing";
    // Set for players who said yes in versions without notifications.
    static constexpr auto acceptedKey = "PushNotification|Wished";

    static NoticePermissionState ReadStored() {
        const auto otherwise = KorvanePlayerPrefs::GetBool(acceptedKey)
                                   ? NoticePermissionState::Authorized
                                   : NoticePermissionState::NotDetermined;
        const int stored = KorvanePlayerPrefs::GetInt(key, int(otherwise));
        return stored == int(NoticePermissionState::Authorized) ? NoticePermissionState::Authorized
               : stored == int(NoticePermissionState::Denied)
                   ? NoticePermissionState::Denied
                   : NoticePermissionState::NotDetermined;
    }
    NoticePermissionState state_ = ReadStored();
};
