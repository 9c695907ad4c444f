// Clothes may move somebody, as high heels do. Scenes that need her exactly in her place switch
// that off.
#pragma once
#include <string>

// For components that move her.
struct IOffsetPositionDisabler {
    virtual ~IOffsetPositionDisabler() = default;
    virtual void Disable() = 0;
    virtual void Enable() = 0;
};

struct ICharacterOffsetPositionController {
    virtual ~ICharacterOffsetPositionController() = default;
    virtual void DisableOffset(const std::string& characterId) = 0;  // until she is removed
    virtual void EnableOffset(const std::string& characterId) = 0;
};
