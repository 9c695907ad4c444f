// How a switch of the settings shows whether it is on.
#pragma once

struct IToggleButtonVisuals {
    virtual ~IToggleButtonVisuals() = default;
    virtual void SetState(bool isOn) = 0;  // called at the start and after each change
};
