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
    virtual void DisableOffset(const std::string& characterId) = 0;  // until the person is removed
    virtual void EnableOffset(const std::string& characterId) = 0;
};
