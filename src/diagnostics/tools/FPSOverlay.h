// How long the frames take, in a corner of the screen. A button of the same template calls
// "InvokeToggle"; what it switched on stays on, also in the next screen that has one.
#pragma once
#include "PerformanceCounter.h"
#include "engine/node/component.h"

#include <memory>

class FPSOverlay : public Component {
public:
    void Actions(ActionList& a) override;
    void OnEnabled() override { Show(); }
    void OnDisabled() override { panel_.reset(); }
    void OnUpdate() override;

private:
    void Show();
    void Draw() const;

    static inline bool visible_ = false;
    PerformanceCounter frameTime_{1.0 / 30, 1.0 / 15};  // seconds
    std::shared_ptr<void> panel_;
};
