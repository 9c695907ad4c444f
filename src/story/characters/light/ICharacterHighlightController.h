// Lets what somebody wears pulse with a colour, to point it out: hair, for instance.
#pragma once
#include <string>

struct ICharacterHighlightController {
    virtual ~ICharacterHighlightController() = default;
    // Who isn't there is passed over. Others are the other categories of the same person.
    virtual void ShowHighlight(const std::string& characterId, const std::string& category,
                               bool clearOthers) = 0;
    virtual void HideHighlights(const std::string& characterId) = 0;
    virtual void HideAllHighlights() = 0;
};
