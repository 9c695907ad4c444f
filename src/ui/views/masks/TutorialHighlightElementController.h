/*
 * Keeps track of the silhouettes that exist and decides by their ids which of them are active.
 */
#pragma once
#include "ITutorialHighlightElementController.h"
#include "TutorialHighlightElement.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

class TutorialHighlightElementController : public ITutorialHighlightElementController,
                                           ComponentLifecycleHandler<TutorialHighlightElement> {
public:
    // Elements have to be registered by creation, not by being switched on, because this class
    // switches them off itself and must still know them to show them again.
    TutorialHighlightElementController()
        : ComponentLifecycleHandler(InitializationTiming::Creation) {}

    void SetVisibleElements(std::vector<std::string> visibleIDs) override;
    TutorialHighlightElement* TryGetElement(const std::string& id) const override;

private:
    void InitializeComponent(TutorialHighlightElement& element) override;
    void TeardownComponent(TutorialHighlightElement& element) override;
    void ShowOrHide(TutorialHighlightElement& element) const;

    // Not owned; TeardownComponent() takes them out.
    std::vector<TutorialHighlightElement*> elements_;  // in the order of their creation
    // Kept for elements that are created later.
    std::vector<std::string> visibleIDs_;
};
