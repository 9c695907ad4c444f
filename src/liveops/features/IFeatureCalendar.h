// Decides whether live features may begin automatically. For players, they always may. If the game
// runs for commands, they may only after "Service.Calendar on", so that older scripts still work.
#pragma once

struct IFeatureCalendar {
    virtual ~IFeatureCalendar() = default;
    virtual bool IsCalendarOn() const = 0;
};
