/*
 * Finds the view element that a part of a step refers to, and waits until enough of the step's
 * conditions have ended. WaitForStepCompletion collects a routine from each condition beside the
 * content, and WaitForSome steps them as its own fibers until the required number is reached.
 */
#include "TutorialStepContent.h"

#include "foundation/fibers/fiber.h"
#include "ui/views/stack/IView.h"

#include <algorithm>

Node* ITutorialElementViewPath::FindElement(IView& stepView) const {
    return ViewElementPath().empty() ? nullptr : stepView.Root().FindNode(ViewElementPath());
}

std::vector<ITutorialCompleteStep*> TutorialStepContent::CompleteSteps() const {
    std::vector<ITutorialCompleteStep*> all;
    for (const auto& component : Owner().Components())
        if (auto* const one = As<ITutorialCompleteStep>(*component)) all.push_back(one);
    return all;
}

// In the frame in which a condition ends, the other conditions still take their step.
static Routine WaitForSome(std::vector<Routine> conditions, std::size_t required) {
    const auto running = std::make_shared<std::vector<Fiber>>();
    for (Routine& condition : conditions)
        running->emplace_back(std::move(condition), FiberBucket::Manual);
    // With Any, one of three conditions may end the step while two still wait, so those have to be
    // terminated here.
    co_yield OnExit([running] {
        for (Fiber& one : *running) one.Terminate();
    });
    const auto ended = [&] {
        return std::size_t(std::ranges::count_if(*running, &Fiber::IsTerminated));
    };
    while (ended() < required) {
        for (Fiber& one : *running)
            if (!one.IsTerminated()) one.Step();
        // Without conditions, Any still requires 1, which 0 fibers can't reach. This check (0 ==
        // 0) ends the wait instead of looping forever.
        if (ended() == running->size()) break;
        co_yield NextStep;
    }
}

Routine TutorialStepContent::WaitForStepCompletion(ITutorialViewQuery& viewQuery) const {
    std::vector<Routine> conditions;
    for (ITutorialCompleteStep* const one : CompleteSteps())
        conditions.push_back(one->WaitForCompleteStepCondition(viewQuery));
    const std::size_t required =
        conditionType_ == RequiredCompletedConditions::All ? conditions.size() : 1;
    return WaitForSome(std::move(conditions), required);
}
