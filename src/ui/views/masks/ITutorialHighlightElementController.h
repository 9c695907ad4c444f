// Which of the screen's elements stay lit while a tutorial dims all else. Their ids are "Goal" and
// the id of its piece, "GoalsArea", and those of boosters.
#pragma once
#include <string>
#include <vector>

class TutorialHighlightElement;

struct ITutorialHighlightElementController {
    virtual ~ITutorialHighlightElementController() = default;
    // All others are dimmed, also those that come later.
    virtual void SetVisibleElements(std::vector<std::string> visibleIDs) = 0;
    virtual TutorialHighlightElement* TryGetElement(const std::string& id) const = 0;  // or null
};
