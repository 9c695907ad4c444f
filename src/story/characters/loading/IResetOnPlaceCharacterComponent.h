// For components of people who begin anew when somebody is placed with reset.
#pragma once

struct IResetOnPlaceCharacterComponent {
    virtual ~IResetOnPlaceCharacterComponent() = default;
    virtual void Reset() = 0;
};
