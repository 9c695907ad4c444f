// Parts of a step's content that work with an element of the step's view.
#pragma once
#include "TutorialStepContent.h"
#include "TutorialStepContentOverlay.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "ui/views/masks/LiftedElement.h"

// Follows the element. Put what it should show, such as a hand or a speech bubble, below its node.
class TutorialElementFollower : public Component,
                                public ITutorialSetupElement,
                                public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override { m("element", elementPath_); }
    void OnEndOfFrame() override { MoveToElement(); }
    void SetupElement(IView& stepView) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

private:
    void MoveToElement();

    std::string elementPath_;
    Ref<IView> storedView_;
    Ref<Node> transformToFollow_;
};

// Makes a hole in the veil for the element. If there is no such element, the hole is as large as
// this node's own scale.
class TutorialElementHighlight : public ComponentLifecycleBroadcaster,
                                 public ITutorialSetupElement,
                                 public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void SetupElement(IView& stepView) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

    void HighlightElement(ITutorialStepContentOverlay& overlay);

private:
    void UpdateTransform();

    std::string elementPath_;
    Vector2 offset_, sizeMultipliers_{1, 1};
    HighlightShape highlightShape_ = HighlightShape::Square;
    Ref<Node> foundElement_;
    ITutorialStepContentOverlay* overlay_ = nullptr;
};

class TutorialElementHighlightLifecycleHandler
    : ComponentLifecycleHandler<TutorialElementHighlight> {
public:
    explicit TutorialElementHighlightLifecycleHandler(ITutorialStepContentOverlay& overlay)
        : ComponentLifecycleHandler(InitializationTiming::FirstRun), overlay_(overlay) {}

private:
    void InitializeComponent(TutorialElementHighlight& highlight) override {
        highlight.HighlightElement(overlay_);
    }
    ITutorialStepContentOverlay& overlay_;
};

// Shows the element itself in front of the veil.
class TutorialElementLayerChanger : public Component,
                                    public ITutorialSetupElement,
                                    public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override { m("element", elementPath_); }
    void OnDisabled() override { lifted_.Restore(); }
    void SetupElement(IView& stepView) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

private:
    std::string elementPath_;
    LiftedElement lifted_;
};

class Graphic;

// Switches on a part of the content once the element is visible.
class TutorialElementWaitForTargetToBeVisible : public Component,
                                                public ITutorialSetupElement,
                                                public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void SetupElement(IView& stepView) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

    Event<Node&> OnObjectToActivateIsVisible;

private:
    void Activate();

    std::string elementPath_;
    Ref<Node> objectToActivate_;
    Ref<Graphic> target_;
};
