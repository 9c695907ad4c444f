// Some clothes move a person, as high heels do. Scenes that need people in exact positions turn
// this off.
#pragma once
#include <string>

// For components that move a person.
struct IOffsetPositionDisabler {
    virtual ~IOffsetPositionDisabler() = default;
    virtual void Disable() = 0;
    virtual void Enable() = 0;
};

struct ICharacterOffsetPositionController {
    virtual ~ICharacterOffsetPositionController() = default;
    // The offset stays off until EnableOffset is called or the person is removed.
    virtual void DisableOffset(const std::string& characterId) = 0;
    virtual void EnableOffset(const std::string& characterId) = 0;
};
