// Decides whether live features may begin automatically. For players, they may from the start. If a
// script runs the game, they may only after the command "Service.Calendar on", so that older
// scripts still work.
#pragma once

struct IFeatureCalendar {
    virtual ~IFeatureCalendar() = default;
    virtual bool IsCalendarOn() const = 0;
};
