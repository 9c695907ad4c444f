// Whether the game may show notifications on the desktop. Phones have a system permission for that.
// Here, the player's "yes" takes its place, and the switch in the settings withdraws it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"

NAMED_ENUM(MayRing, NotDetermined, Denied, Authorized)

class NoticePermission {
public:
    Event<MayRing, MayRing> Changed;  // new value, old value

    MayRing Get() const { return may_; }
    bool IsGranted() const { return may_ == MayRing::Authorized; }

    void Set(MayRing may) {
        const MayRing before = std::exchange(may_, may);
        if (before == may) return;
        KorvanePlayerPrefs::SetInt(key, int(may));
        KorvanePlayerPrefs::WriteWithThisFrame();
        Changed.Raise(may, before);
    }

private:
    static constexpr auto key = "Notices|MayRing";
    // Set for players who said yes in versions without notifications.
    static constexpr auto wished = "PushNotification|Wished";

    static MayRing Stored() {
        const auto otherwise =
            KorvanePlayerPrefs::GetBool(wished) ? MayRing::Authorized : MayRing::NotDetermined;
        const int stored = KorvanePlayerPrefs::GetInt(key, int(otherwise));
        return stored == int(MayRing::Authorized) ? MayRing::Authorized
               : stored == int(MayRing::Denied)   ? MayRing::Denied
                                                  : MayRing::NotDetermined;
    }
    MayRing may_ = Stored();
};
