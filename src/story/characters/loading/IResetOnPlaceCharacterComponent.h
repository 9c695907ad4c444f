// For components of people that must start again when the person is placed with reset.
#pragma once

struct IResetOnPlaceCharacterComponent {
    virtual ~IResetOnPlaceCharacterComponent() = default;
    virtual void Reset() = 0;
};
