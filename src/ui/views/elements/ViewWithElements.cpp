/*
 * Collects the animators and pivots below a root node and carries out requests that name them by
 * id. SearchForAnimatorsAndPivots fills the two lists, so it must run before the other methods can
 * find anything. Requests to show or hide go through FindActive, which turns an unknown or
 * inactive element into null, and the request then does nothing. Requests about places go through
 * FindPivot, which doesn't ask whether the pivot is active.
 */
#include "ViewWithElements.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

namespace {
template <class Element>
Element* FindElement(const std::vector<Ref<Element>>& elements, std::string_view id) {
    // Skips empty references before reading an id. The search is linear and the first match wins.
    const auto found = std::ranges::find_if(
        elements, [id](const auto& one) { return one && one->ElementId() == id; });
    return found == elements.end() ? nullptr : found->Get();
}

template <class Element>
void AddElements(std::vector<Ref<Element>>& elements, Node& root, const char* problem) {
    for (Element* const one : root.FindAllBelow<Element>()) {
        // Compares with the list as it grows, so this catches duplicates below the same root as
        // well as elements from an earlier search. Elements that were added before the exception
        // stay in the list.
        if (FindElement(elements, one->ElementId()))
            throw std::logic_error(Format(problem, one->ElementId()));
        elements.emplace_back(*one);
    }
}

// Ends at once. With it, the Run methods can return a routine to wait for even when there is no
// element.
Routine NothingToAnimate() { co_return; }
}  // namespace

void ViewWithElements::SearchForAnimatorsAndPivots(Node& root) {
    // The lists are checked separately, so an animator and a pivot may share an id.
    AddElements(animators_, root, "An animator with ElementId {0} already exists");
    AddElements(pivots_, root, "An pivot with ElementId {0} already exists");
}

ElementsAnimator* ViewWithElements::FindActive(std::string_view elementId) const {
    ElementsAnimator* const found = FindElement(animators_, elementId);
    return found && found->IsActive() ? found : nullptr;
}

// ---------------------------------------------------------------- showing and hiding
void ViewWithElements::AnimateElementIn(std::string_view elementId) {
    if (ElementsAnimator* const element = FindActive(elementId)) element->AnimateIn();
}

void ViewWithElements::AnimateElementOut(std::string_view elementId) {
    if (ElementsAnimator* const element = FindActive(elementId)) element->AnimateOut();
}

void ViewWithElements::AnimateAllElementsIn() {
    // Goes through the id again instead of calling the animator directly, so that FindActive
    // leaves out inactive ones.
    for (const auto& one : animators_)
        if (one) AnimateElementIn(one->ElementId());
}

void ViewWithElements::AnimateAllElementsOut() {
    for (const auto& one : animators_)
        if (one) AnimateElementOut(one->ElementId());
}

void ViewWithElements::AnimateElementsIn(const std::vector<std::string_view>& elementIds) {
    for (const std::string_view id : elementIds) AnimateElementIn(id);
}

void ViewWithElements::AnimateElementsOut(const std::vector<std::string_view>& elementIds) {
    for (const std::string_view id : elementIds) AnimateElementOut(id);
}

void ViewWithElements::InstantIn(std::string_view elementId) {
    if (ElementsAnimator* const element = FindActive(elementId)) element->InstantIn();
}

void ViewWithElements::InstantOut(std::string_view elementId) {
    if (ElementsAnimator* const element = FindActive(elementId)) element->InstantOut();
}

// This isn't a coroutine itself: the element is looked up during the call, not when the routine
// runs. An element that becomes active in between isn't animated.
Routine ViewWithElements::RunAnimateElementIn(std::string elementId) {
    ElementsAnimator* const element = FindActive(elementId);
    return element ? element->RunAnimateIn() : NothingToAnimate();
}

Routine ViewWithElements::RunAnimateElementOut(std::string elementId) {
    ElementsAnimator* const element = FindActive(elementId);
    return element ? element->RunAnimateOut() : NothingToAnimate();
}

// ---------------------------------------------------------------- places
Node* ViewWithElements::FindPivot(std::string_view elementId) {
    const ElementsPivot* const found = FindElement(pivots_, elementId);
    return found ? &found->Pivot() : nullptr;
}

void ViewWithElements::AttachToElement(std::string_view elementId, Node& objectToAttach) {
    Node* const pivot = FindPivot(elementId);
    if (!pivot) return;
    objectToAttach.SetParent(*pivot);
    objectToAttach.SetLayerRecursively(pivot->layer);
    // Comes after the change of parent, because the position is relative to the parent. The object
    // ends up exactly on the pivot.
    objectToAttach.position = {};
}

void ViewWithElements::DestroyChildrenAt(std::string_view elementId) {
    Node* const pivot = FindPivot(elementId);
    const auto children = pivot ? pivot->Children() : std::vector<Node*>();
    if (!children.empty()) children.front()->Destroy();
}

Node* ViewWithElements::DeattachAllFromElement(std::string_view elementId) {
    Node* const pivot = FindPivot(elementId);
    const auto children = pivot ? pivot->Children() : std::vector<Node*>();
    if (children.empty()) return nullptr;
    children.front()->SetParent(pivot->Scene(), KeepWorldTransform::Yes);
    return children.front();
}
