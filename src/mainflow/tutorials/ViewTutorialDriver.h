// Controls tutorials on views for developer commands. If the game runs for a script or a picture,
// no tutorial starts until a command allows it.
#pragma once
#include "ITutorialDriver.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "ui/views/tutorials/ITutorials.h"

class Commands;
class Node;
struct ITutorialViewQuery;
struct IViewStack;
struct TutorialPersistableState;

class ViewTutorialDriver : public IViewTutorialDriver, ITutorialBlocker {
public:
    // Registers this object as a blocker and connects handlers that capture this, so it must not
    // move afterwards.
    ViewTutorialDriver(Commands& commands, ITutorials& tutorials, ITutorialEvents& events,
                       ITutorialBlockerRegistry& blockers, ITutorialViewQuery& viewQuery,
                       IViewStack& viewStack, IUserSettingsGetter<TutorialPersistableState>& state);

    // Sets the flag during the call itself, before the returned Routine is run. Only switching on
    // gives something to wait for: the next tutorial check, or about one second.
    Routine Enable(bool areOn) override;
    std::string Report() const override;
    bool IsRunning() const override { return tutorials_.RunningTutorial(); }
    // Ends when no tutorial is running or as soon as a step has written to problem.
    Routine PlayTutorial(EnumeratorResult<std::string> problem) override;

private:
    bool ShouldBlockTutorials() override { return areTutorialsOff_; }
    Routine WaitForTutorialCheck() const;
    Node* NodeToPress() const;
    // Returns once step_ is no longer this step, or with a problem after more than 10 seconds.
    Routine FollowStep(const ViewTutorials::TutorialStep* step,
                       EnumeratorResult<std::string> problem);

    Commands& commands_;
    const ITutorials& tutorials_;
    ITutorialViewQuery& viewQuery_;
    const IViewStack& viewStack_;
    const IUserSettingsGetter<TutorialPersistableState>& state_;
    // Starts as true on an unattended host.
    bool areTutorialsOff_;
    // Not owned. Null between steps.
    const ViewTutorials::TutorialStep* step_ = nullptr;  // the running one
    // Declared after step_, so that it has its initial value before the handlers that write to it
    // are connected.
    Connection stepStarted_, stepEnded_;
};
