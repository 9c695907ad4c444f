// Whether the player wants the game to vibrate.
#pragma once

struct IHapticFeedbackSettings {
    virtual ~IHapticFeedbackSettings() = default;
    virtual bool IsEnabled() const = 0;
    virtual void Enable() = 0;
    virtual void Disable() = 0;
};
