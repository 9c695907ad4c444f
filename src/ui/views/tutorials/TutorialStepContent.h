// What a step shows over its view. This component is on the topmost node of a template, next to the
// conditions that end the step. Nodes that point at elements of the view go below it.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

struct ITutorialViewQuery;
struct IView;

struct ITutorialSetupElement {
    virtual ~ITutorialSetupElement() = default;
    virtual void SetupElement(IView& stepView) = 0;
};

struct ITutorialTeardownElement {
    virtual ~ITutorialTeardownElement() = default;
    virtual void Teardown() = 0;
};

// Refers to an element of the step's view by its path below the view's topmost node:
// "Safe/Way/Play".
struct ITutorialElementViewPath {
    virtual ~ITutorialElementViewPath() = default;
    virtual const std::string& ViewElementPath() const = 0;
    Node* FindElement(IView& stepView) const;  // or null
};

struct ITutorialCompleteStep {
    virtual ~ITutorialCompleteStep() = default;
    virtual Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) = 0;
    // Returns what the player has to press for this now, or null if the condition is only waiting.
    // The command Tutorials.Follow presses it, and gives up if a step takes more than 10 seconds.
    virtual Node* NodeToPress() const { return nullptr; }
};

NAMED_ENUM(RequiredCompletedConditions, Any, All)

class TutorialStepContent : public Component {
public:
    void Members(MemberList& m) override { m("conditionType", conditionType_); }

    // Includes elements that are switched off.
    template <class T> std::vector<T*> GetTutorialElements() const {
        return Owner().FindAllBelow<T>(Search::All);
    }
    Routine WaitForStepCompletion(ITutorialViewQuery& viewQuery) const;
    std::vector<ITutorialCompleteStep*> CompleteSteps() const;

private:
    RequiredCompletedConditions conditionType_ = RequiredCompletedConditions::Any;
};
