// Chooses which elements of the screen stay lit while a tutorial dims everything else. Their ids
// are "GoalsArea", "Goal" followed by the id of the goal's piece, and the ids of boosters.
#pragma once
#include <string>
#include <vector>

class TutorialHighlightElement;

struct ITutorialHighlightElementController {
    virtual ~ITutorialHighlightElementController() = default;
    // All other elements are dimmed, even those that are created later.
    virtual void SetVisibleElements(std::vector<std::string> visibleIDs) = 0;
    virtual TutorialHighlightElement* TryGetElement(const std::string& id) const = 0;  // or null
};
