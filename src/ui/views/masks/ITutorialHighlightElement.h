// Something outside the board that a tutorial can refer to by its id.
#pragma once
#include <string>

struct ITutorialHighlightElement {
    virtual ~ITutorialHighlightElement() = default;
    virtual const std::string& ElementID() const = 0;
    virtual void SetElementID(std::string id) = 0;
};
