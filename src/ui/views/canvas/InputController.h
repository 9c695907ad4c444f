/*
 * Keeps the switch for touches, which is stored before the event is raised, because listeners read
 * it back.
 */
#pragma once
#include "IInputController.h"

class InputController : public IInputController {
public:
    bool InputEnabled() const override { return inputEnabled_; }
    void SetInputEnabled(bool enabled) override {
        inputEnabled_ = enabled;
        InputEnabledChanged.Raise();
    }

private:
    bool inputEnabled_ = true;
};
