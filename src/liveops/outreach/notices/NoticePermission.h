// Whether the game may ring on the desktop. Phones have a permission of the system for that; here
// the player's own "yes" stands for it, and the switch in the settings takes it back.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"

NAMED_ENUM(MayRing, NotDetermined, Denied, Authorized)

class NoticePermission {
public:
    Event<MayRing, MayRing> Changed;  // now, and before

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
    // So said players who were asked before there were any notices.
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
