// Makes parts of people pulse, such as the hair that is being talked about. Ignores people who
// haven't been placed.
#pragma once
#include <string>

struct ICharacterHighlightController {
    virtual ~ICharacterHighlightController() = default;
    // Highlights the parts of the model that belong to this category. clearOthers ends the
    // highlights of the person's other categories.
    virtual void ShowHighlight(const std::string& characterId, const std::string& category,
                               bool clearOthers) = 0;
    virtual void HideHighlights(const std::string& characterId) = 0;
    virtual void HideAllHighlights() = 0;
};
