#include "ApplicationLifeCycle.h"

#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"

void SessionDto::Members(MemberList& m) {
    m("LastSessionCompletedBoot", LastSessionCompletedBoot);
    m("CurrentSessionCompletedBoot", CurrentSessionCompletedBoot);
}

void BootSessionStore::SetBootCompleted(bool completed) {
    session_.CurrentSessionCompletedBoot = completed;
    storage_.Save(session_);
}

void BootSessionStore::TransferSession() {
    session_ = {.LastSessionCompletedBoot = session_.CurrentSessionCompletedBoot};
    storage_.Save(session_);
}

ApplicationLifeCycleEvents::ApplicationLifeCycleEvents(IBootSessionStore& store,
                                                       IActivityEvents& activity)
    : store_(store), resumed_(activity.Resumed.Connect([this] {
          if (hasBooted_) ApplicationWillEnterForeground.Raise();
      })) {}

void ApplicationLifeCycleEvents::BootWasCompleted() {
    if (std::exchange(hasBooted_, true)) return;
    BootCompleted.Raise();
}

Routine ApplicationLifeCycleEvents::WaitForPlayer(Routine question) {
    store_.SetBootCompleted(true);
    KorvanePlayerPrefs::WriteAtFrameEnd();
    co_yield std::move(question);
    co_yield NextStep;  // the answer may end the game after this frame
    store_.SetBootCompleted(hasBooted_);
    KorvanePlayerPrefs::WriteAndWait();  // what follows may crash
}

ApplicationLifeCycleSystem::ApplicationLifeCycleSystem(IActivityEvents& activity)
    : applicationLifeCycleEvents(store_, activity) {
    store_.TransferSession();
    // Written to disk at once, so that a crash while modules are being built is recognised.
    KorvanePlayerPrefs::WriteAndWait();
    bootCompleted_ = applicationLifeCycleEvents.BootCompleted.Connect([this] {
        store_.SetBootCompleted(true);
        FiberCtrl::Pool().Run(
            KorvanePlayerPrefs::WriteUnlessNewerElsewhere({}));  // a crash may follow
    });
}
