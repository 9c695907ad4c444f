// Something outside of the board that a tutorial can name.
#pragma once
#include <string>

struct ITutorialHighlightElement {
    virtual ~ITutorialHighlightElement() = default;
    virtual const std::string& ElementID() const = 0;
    virtual void SetElementID(std::string id) = 0;
};
