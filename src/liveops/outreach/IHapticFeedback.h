// Short patterns of vibration.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

NAMED_ENUM(HapticFeedbackType, Light, Medium, Heavy, Error, Warning, Success)

struct IHapticFeedback {
    virtual ~IHapticFeedback() = default;
    virtual void StartHapticFeedback(HapticFeedbackType type) = 0;
    virtual void BlockFeedbackForSeconds(float seconds) = 0;
    virtual bool IsDeviceSupported() const = 0;
};

// A component that plays vibration patterns.
struct IHapticFeedbackComponent {
    virtual ~IHapticFeedbackComponent() = default;
    virtual void Inject(IHapticFeedback& hapticFeedback) = 0;
};

// Raised for each pattern that the device plays.
struct IHapticFeedbackEvents {
    virtual ~IHapticFeedbackEvents() = default;
    Event<HapticFeedbackType> PatternStarted;
};
