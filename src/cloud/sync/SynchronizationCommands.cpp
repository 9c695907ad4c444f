#include "SynchronizationCommands.h"

#include "ICloudSynchronizer.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "cloud/usersettings/view/IUserSettingsQuestions.h"
#include "engine/web/game_service.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/running_work.h"
#include "persistence/device/IInternetConnectionStatus.h"

static constexpr double maxSecondsToWait = 2;  // commands don't wait longer for a slow service

SynchronizationCommands::SynchronizationCommands(Commands& commands,
                                                 ICloudSynchronizer& synchronizer,
                                                 ICloudSynchronizableDataDistributor& distributor,
                                                 const IInternetConnectionStatus& connection,
                                                 ICloudResponseEvents& responses,
                                                 ISynchronizationEvents& runs,
                                                 const IUserSettingsQuestions& questions)
    : commands_(commands),
      synchronizer_(synchronizer),
      distributor_(distributor),
      connection_(connection),
      questions_(questions),
      answered_(responses.ServerTimeUpdated.Connect([this](std::int64_t) { ++answerCount_; })),
      started_(runs.SynchronizationStarted.Connect(
          [this] { waitUntil_ = WebTime() + maxSecondsToWait; })),
      completed_(runs.SynchronizationCompleted.Connect([this] { waitUntil_ = 0; })),
      work_(RunningWork::Add("news of the service", [this] { return WebTime() < waitUntil_; })) {
    commands.Add("Cloud.Synchronize",
                 "Fetches everything new from the service, as after a long break, and applies it",
                 [this] { return Synchronize(); });
}

// Returns early if the player is asked something, because only a later command can answer that. The
// run continues.
Routine SynchronizationCommands::Synchronize() {
    const auto run = std::make_shared<Run>();
    FiberCtrl::Pool().Run(SynchronizeAndDeliver(run), StepOnce::Yes);
    while (!run->isOver && !questions_.IsPlayerAsked()) co_yield NextStep;
    if (run->isOver && !run->wasAnswered) commands_.Fail("The service can't be reached");
}

// Waits for a run that is already in progress, then does its own: the first one may have started
// too early to fetch what the script needs.
Routine SynchronizationCommands::SynchronizeAndDeliver(std::shared_ptr<Run> run) {
    const EnumeratorResult<bool> wasRun;
    int answersBefore = answerCount_;
    while (!wasRun && connection_.IsConnected()) {
        answersBefore = answerCount_;
        co_yield synchronizer_.Synchronize(wasRun, true);
        if (!wasRun) co_yield NextStep;
    }
    run->wasAnswered = answerCount_ != answersBefore;
    if (run->wasAnswered) distributor_.Deliver();
    run->isOver = true;
}
