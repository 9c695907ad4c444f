// What a step's content does with elements of the step's view.
#pragma once
#include "TutorialStepContent.h"
#include "TutorialStepContentOverlay.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "ui/views/masks/LiftedElement.h"

// Stays on the element: a hand, a bubble. What it shows lies below it.
class TutorialElementFollower : public Component,
                                public ITutorialSetupElement,
                                public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override { m("element", elementPath_); }
    void OnEndOfFrame() override { Follow(); }
    void SetupElement(IView& stepView) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

private:
    void Follow();

    std::string elementPath_;
    Ref<IView> storedView_;
    Ref<Node> transformToFollow_;
};

// Cuts the element out of the veil. Without it the hole is as large as this node's own scale.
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
    void OnDisabled() override { lifted_.PutBack(); }
    void SetupElement(IView& stepView) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

private:
    std::string elementPath_;
    LiftedElement lifted_;
};

class Graphic;

// Switches a part of the content on once the element can be seen.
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
