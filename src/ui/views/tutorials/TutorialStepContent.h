// What a step shows over its view. It is the topmost component of a template; beside it stand the
// conditions that end the step, below it what points at elements of the view.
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

// An element of the step's view, by its path below the view's topmost node: "Safe/Way/Play".
struct ITutorialElementViewPath {
    virtual ~ITutorialElementViewPath() = default;
    virtual const std::string& ViewElementPath() const = 0;
    Node* FindElement(IView& stepView) const;  // or null
};

struct ITutorialCompleteStep {
    virtual ~ITutorialCompleteStep() = default;
    virtual Routine WaitForCompleteStepCondition(ITutorialViewQuery& viewQuery) = 0;
    // What the player has to press for it now; none while it only waits.
    virtual Node* AsksToPress() const { return nullptr; }
};

NAMED_ENUM(RequiredCompletedConditions, Any, All)

class TutorialStepContent : public Component {
public:
    void Members(MemberList& m) override { m("conditionType", conditionType_); }

    // Also those that are switched off.
    template <class T> std::vector<T*> GetTutorialElements() const {
        return Owner().FindAllBelow<T>(Search::All);
    }
    Routine WaitForStepCompletion(ITutorialViewQuery& viewQuery) const;
    std::vector<ITutorialCompleteStep*> CompleteSteps() const;

private:
    RequiredCompletedConditions conditionType_ = RequiredCompletedConditions::Any;
};
