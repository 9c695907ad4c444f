// The game's vibration: the player's switch and the device decide whether a pattern is played.
#pragma once
#include "IHapticFeedback.h"
#include "IHapticFeedbackSettings.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"

struct IHapticFeedbackDecorator {
    virtual ~IHapticFeedbackDecorator() = default;
    virtual void Decorate(IHapticFeedback& decoration) = 0;  // the device that plays the patterns
};

class HapticFeedbackDecorator final : public IHapticFeedback, public IHapticFeedbackDecorator {
public:
    explicit HapticFeedbackDecorator(IHapticFeedbackSettings& settings) : settings_(settings) {}

    void Decorate(IHapticFeedback& decoration) override { device_ = &decoration; }
    void StartHapticFeedback(HapticFeedbackType type) override;
    void BlockFeedbackForSeconds(float seconds) override;
    // Ignores the player's switch.
    bool IsDeviceSupported() const override { return device_ && device_->IsDeviceSupported(); }

private:
    IHapticFeedbackSettings& settings_;
    IHapticFeedback* device_ = nullptr;
};

class HapticFeedbackLifecycleHandler final : ComponentLifecycleHandler<IHapticFeedbackComponent> {
public:
    explicit HapticFeedbackLifecycleHandler(IHapticFeedback& hapticFeedback)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          hapticFeedback_(hapticFeedback) {}

private:
    void InitializeComponent(IHapticFeedbackComponent& component) override {
        component.Inject(hapticFeedback_);
    }

    IHapticFeedback& hapticFeedback_;
};

struct HapticFeedbackSystem {
    explicit HapticFeedbackSystem(IHapticFeedbackSettings& settings) : hapticFeedback(settings) {}

    HapticFeedbackDecorator hapticFeedback;
    HapticFeedbackLifecycleHandler lifecycleHandler{hapticFeedback};
};

// The device. A desktop can't vibrate. If a host fact says that it can, this only raises an event
// for each pattern.
class BuzzletHapticFeedback final : public IHapticFeedback, public IHapticFeedbackEvents {
public:
    explicit BuzzletHapticFeedback(IHapticFeedbackDecorator& decorator) {
        decorator.Decorate(*this);
    }

    void StartHapticFeedback(HapticFeedbackType type) override {
        // Errors and warnings feel the same.
        PatternStarted.Raise(type == HapticFeedbackType::Error ? HapticFeedbackType::Warning
                                                               : type);
    }
    // The game doesn't use this, and it has no effect.
    void BlockFeedbackForSeconds(float seconds) override;
    bool IsDeviceSupported() const override;

private:
    Fiber feedbackBlocker_;
};
