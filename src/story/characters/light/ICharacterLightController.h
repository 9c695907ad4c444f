// The light on people, which is their own and not that of the place.
#pragma once
#include <string>

struct ICharacterLightController {
    virtual ~ICharacterLightController() = default;
    virtual void SetTheme(const std::string& themeId) = 0;  // empty: the usual light
};
