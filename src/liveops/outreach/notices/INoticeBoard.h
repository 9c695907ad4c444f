// Rings on the desktop at once, while the player is elsewhere.
#pragma once
#include "engine/notices/desktop_notices.h"
#include "foundation/events/event.h"

struct INoticeBoard {
    virtual ~INoticeBoard() = default;
    Event<const std::string&> Opened;  // the player has pressed it: its id

    enum class Went : std::uint8_t { Desktop, Game };  // the second: nobody but the game heard it
    virtual Went Ring(const DesktopNotice& notice) = 0;
};
