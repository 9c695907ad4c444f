#include "ViewTutorialDriver.h"

#include "engine/host/host.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/tutorials/ITutorialViewQuery.h"
#include "ui/views/tutorials/TutorialDefinition.h"
#include "ui/views/tutorials/TutorialPersistence.h"
#include "ui/views/tutorials/TutorialStepContent.h"

using ViewTutorials::TutorialStep;

ViewTutorialDriver::ViewTutorialDriver(Commands& commands, ITutorials& tutorials,
                                       ITutorialEvents& events, ITutorialBlockerRegistry& blockers,
                                       ITutorialViewQuery& viewQuery, IViewStack& viewStack,
                                       IUserSettingsGetter<TutorialPersistableState>& state)
    : commands_(commands),
      tutorials_(tutorials),
      viewQuery_(viewQuery),
      viewStack_(viewStack),
      state_(state),
      areTutorialsOff_(Host::Current().IsUnattended()),
      stepStarted_(events.StepStarted.Connect([this](const TutorialStep& step) { step_ = &step; })),
      stepEnded_(events.StepEnded.Connect([this](const TutorialStep&) { step_ = nullptr; })) {
    blockers.RegisterTutorialBlocker(*this);
}

// ---------------------------------------------------------------- on and off
Routine ViewTutorialDriver::Enable(bool areOn) {
    areTutorialsOff_ = !areOn;
    return areOn ? WaitForTutorialCheck() : Routine();
}

// The main flow looks for tutorials twice a second, unless a pop-up holds it up.
Routine ViewTutorialDriver::WaitForTutorialCheck() const {
    bool looked = false;
    const Connection looking =
        viewQuery_.ViewChanged.Connect([&looked](const IView*) { looked = true; });
    for (float seconds = 0; !looked && seconds < 1; seconds += frameClock.step) co_yield NextStep;
}

std::string ViewTutorialDriver::Report() const {
    const auto* const running = tutorials_.RunningTutorial();
    std::string lines =
        running ? Format("view {0} {1}", running->name, step_ ? step_->stepName : "") : "view none";
    lines += "\ndone";
    const auto& done = state_.Get()->CompletedTutorials;
    for (const std::string& id : done) lines += " " + id;
    return done.empty() ? lines + " none" : lines;
}

// ---------------------------------------------------------------- playing along
// The node that the current step wants pressed. Null before the step is shown, or if it only waits.
Node* ViewTutorialDriver::NodeToPress() const {
    for (const Ref<IView>& view : viewStack_.ViewsFromTop())
        if (const auto* const content = view->Root().FindBelow<TutorialStepContent>())
            for (const ITutorialCompleteStep* const condition : content->CompleteSteps())
                if (Node* const wanted = condition->NodeToPress()) return wanted;
    return nullptr;
}

Routine ViewTutorialDriver::PlayTutorial(EnumeratorResult<std::string> problem) {
    while (IsRunning()) {
        if (step_) co_yield FollowStep(step_, problem);
        if (!problem.value.empty()) co_return;
        co_yield NextStep;
    }
}

// Some steps want several presses, one after another. Others accept a press anywhere, even where
// there is no button, so this is a drag of no distance instead of "Input.Press". It waits first,
// because those steps ignore early presses.
Routine ViewTutorialDriver::FollowStep(const TutorialStep* step,
                                       EnumeratorResult<std::string> problem) {
    constexpr float patience = 10, secondsToRead = 1;
    std::string done;
    for (float waited = 0; step_ == step && IsRunning(); waited += frameClock.step) {
        Node* const wanted = NodeToPress();
        if (wanted && wanted->Path() != done) {
            done = wanted->Path();
            PrintLine(Format("{0} pressed {1}", step->stepName, done));
            co_yield FiberHelper::Wait(secondsToRead);
            co_yield commands_.Run(Format("Input.Drag \"{0}\" 0 0", done));
        }
        if (waited > patience) {
            problem.value = Format("The step \"{0}\" doesn't end", step->stepName);
            co_return;
        }
        co_yield NextStep;
    }
    if (done.empty()) PrintLine(step->stepName + " waited");
}
