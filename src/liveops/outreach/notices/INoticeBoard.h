// Shows notifications on the desktop at once, while the player is in another window.
#pragma once
#include "engine/notices/desktop_notices.h"
#include "foundation/events/event.h"

struct INoticeBoard {
    virtual ~INoticeBoard() = default;
    Event<const std::string&> Opened;  // the id of a clicked notification that wasn't scheduled

    // Game: nothing was shown, only the game itself was notified.
    enum class DeliveryTarget : std::uint8_t { Desktop, Game };
    virtual DeliveryTarget Show(const DesktopNotice& notice) = 0;
};
