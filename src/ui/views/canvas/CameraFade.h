// Lets developers' tools turn touches off and on for all views. Despite the names, nothing fades.
#pragma once
#include "IInputController.h"
#include "ui/toolkit/input/UICamera.h"

struct ICameraFade {
    virtual ~ICameraFade() = default;
    virtual void FadeOut() = 0;
    virtual void FadeIn() = 0;
};

class CameraFade : public ICameraFade {
public:
    explicit CameraFade(IInputController& input) : input_(input) {}
    void FadeOut() override {
        UICamera::DisableInput();
        input_.SetInputEnabled(false);
    }
    void FadeIn() override {
        UICamera::EnableInput();
        input_.SetInputEnabled(true);
    }

private:
    IInputController& input_;
};
