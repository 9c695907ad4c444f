/*
 * Activates the nodes of the silhouettes whose ids are on a list, and deactivates the others. A
 * new list and a new element both go through ShowOrHide(), so it doesn't matter which comes first.
 */
#include "TutorialHighlightElementController.h"

#include "engine/node/node.h"
#include "foundation/collections/contains.h"

#include <algorithm>

void TutorialHighlightElementController::SetVisibleElements(std::vector<std::string> visibleIDs) {
    visibleIDs_ = std::move(visibleIDs);
    for (TutorialHighlightElement* const element : elements_) ShowOrHide(*element);
}

TutorialHighlightElement* TutorialHighlightElementController::TryGetElement(
    const std::string& id) const {
    // Also finds hidden elements. If several have the same id, the one created first wins.
    const auto found = std::ranges::find(elements_, id, &TutorialHighlightElement::ElementID);
    return found != elements_.end() ? *found : nullptr;
}

void TutorialHighlightElementController::InitializeComponent(TutorialHighlightElement& element) {
    elements_.push_back(&element);
    ShowOrHide(element);
}

void TutorialHighlightElementController::TeardownComponent(TutorialHighlightElement& element) {
    std::erase(elements_, &element);
}

void TutorialHighlightElementController::ShowOrHide(TutorialHighlightElement& element) const {
    // Until a list is set, this hides every element.
    element.Owner().SetActive(Contains(visibleIDs_, element.ElementID()));
}
