// Lets parts of people pulse, such as the hair that is talked about. Who isn't there is passed
// over.
#pragma once
#include <string>

struct ICharacterHighlightController {
    virtual ~ICharacterHighlightController() = default;
    // All that she wears of a category. Her other categories go on pulsing, or are cleared.
    virtual void ShowHighlight(const std::string& characterId, const std::string& category,
                               bool clearOthers) = 0;
    virtual void HideHighlights(const std::string& characterId) = 0;
    virtual void HideAllHighlights() = 0;
};
