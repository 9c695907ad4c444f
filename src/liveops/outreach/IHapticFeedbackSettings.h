// Whether the player wants to feel the game.
#pragma once

struct IHapticFeedbackSettings {
    virtual ~IHapticFeedbackSettings() = default;
    virtual bool IsEnabled() const = 0;
    virtual void Enable() = 0;
    virtual void Disable() = 0;
};
