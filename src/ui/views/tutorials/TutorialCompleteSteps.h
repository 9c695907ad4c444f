// The conditions that can end a step of a tutorial. Put them next to its TutorialStepContent.
#pragma once
#include "TutorialStepContent.h"
#include "foundation/events/event.h"
#include "ui/views/widgets/ExtensibleVisual.h"

class Button;
struct IHiddenItemsObstacle;
struct IHiddenItemsView;

// The player presses the button at the path `element`, or one below it. If there is no such button,
// any press will do.
class TutorialCompleteStepOnElement : public Component,
                                      public ITutorialCompleteStep,
                                      public ITutorialSetupElement,
                                      public ITutorialTeardownElement,
                                      public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override { m("element", elementPath_); }
    void SetupElement(IView& stepView) override;
    Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) override;
    void Teardown() override { clicks_.clear(); }
    Node* NodeToPress() const override;
    const std::string& ViewElementPath() const override { return elementPath_; }

private:
    Routine WaitForClick();

    std::string elementPath_;
    std::vector<Ref<Button>> uiButtons_;
    std::vector<Connection> clicks_;
    bool buttonClicked_ = false;
};

// The player has removed everything on top of a hidden item, one thing after another.
class TutorialCompleteStepOnHiddenItemFound : public Component,
                                              public ITutorialCompleteStep,
                                              public ITutorialSetupElement,
                                              public ITutorialTeardownElement,
                                              public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override;
    void SetupElement(IView& stepView) override;
    Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) override;
    void Teardown() override;
    Node* NodeToPress() const override;
    const std::string& ViewElementPath() const override { return elementPath_; }

private:
    void MakeNextTappable();
    Routine WaitForObstacles();

    std::string elementPath_;
    Ref<Node> hand_;
    Ref<IHiddenItemsView> hiddenItemsView_;
    std::vector<IHiddenItemsObstacle*> obstacles_;
    std::size_t buttonIndex_ = 0;
    Connection click_;
};

// The view has had the element since the step began, and `delay` seconds have passed.
class TutorialCompleteStepWaitForElement : public Component,
                                           public ITutorialCompleteStep,
                                           public ITutorialSetupElement,
                                           public ITutorialElementViewPath {
public:
    void Members(MemberList& m) override;
    void SetupElement(IView& stepView) override { elementToWaitFor_ = FindElement(stepView); }
    Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) override;
    const std::string& ViewElementPath() const override { return elementPath_; }

protected:
    virtual bool IsElementReady() const { return bool(elementToWaitFor_); }
    Ref<Node> elementToWaitFor_;

private:
    Routine WaitForElement();

    std::string elementPath_;
    float delay_ = 0;
};

class TutorialCompleteStepWaitForElementToBeActive : public TutorialCompleteStepWaitForElement {
    bool IsElementReady() const override {
        return elementToWaitFor_ && elementToWaitFor_->Active();
    }
};

// Completed by any press. The press only reaches the view as well if shouldIgnoreInput is false.
class TutorialCompleteStepOnAnyPress : public Component, public ITutorialCompleteStep {
public:
    void Members(MemberList& m) override { m("shouldIgnoreInput", shouldIgnoreInput_); }
    Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) override;
    Node* NodeToPress() const override { return &Owner(); }

private:
    bool shouldIgnoreInput_ = true;
};

struct ITutorialWaitTime {
    virtual ~ITutorialWaitTime() = default;
    virtual float GetWaitTime() const = 0;
};

// `waitTime` seconds have passed, or as many as an ITutorialWaitTime on the same node returns.
class TutorialCompleteStepOnTimeout : public ExtensibleVisual<ITutorialWaitTime>,
                                      public ITutorialCompleteStep {
public:
    void Members(MemberList& m) override { m("waitTime", waitTime_); }
    Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) override;

private:
    float waitTime_ = 0;
};
