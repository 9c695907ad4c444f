#include "AppUpdate.h"

#include "engine/host/alert.h"
#include "engine/host/host.h"
#include "liveops/outreach/IStoreLauncher.h"
#include "liveops/outreach/LiveVersionManager.h"
#include "ui/languages/L.h"

namespace {
std::string Title() { return L::Get("New Update Available"); }
std::string Message() { return L::Get("There is a new version of the app available."); }
}  // namespace

Routine ForceUpdateFlow::Run() {
    if (!Host::Current().HasWindow()) {  // nobody could answer
        Host::Current().QuitWithError("This version is too old: the game needs an update to go on");
        for (;;) co_yield NextStep;
    }
    for (;;) {
        Alert alert(Title(), Message(), L::Get("Update"));
        while (!alert.IsAnswered()) co_yield NextStep;
        storeLauncher_.OpenCurrentStore();
        co_yield NextStep;
    }
}

// The back key presses the first button, "Later".
Routine UpdateReminderFlow::Run() {
    enum { Later, Update };
    Alert alert(Title(), Message(), L::Get("Later"), L::Get("Update"));
    while (!alert.IsAnswered()) co_yield NextStep;
    if (alert.Answer() == Update) storeLauncher_.OpenCurrentStore();
}

Routine AppUpdateRunnable::Run(IPlacementViewMediator&) {
    const bool remind = !wasShownThisSession && liveVersionManager_.DoesVersionNeedUpdating();
    wasShownThisSession = true;
    if (remind) co_yield ::Run(flowFactory_.CreateReminderFlow());
}

AppUpdateSystem::AppUpdateSystem(ILiveVersionManager& liveVersionManager,
                                 IPlacementRunnableRegistry& placementRunnableRegistry,
                                 IStoreLauncher& storeLauncher)
    : appUpdateFlowFactory(storeLauncher), runnable_(appUpdateFlowFactory, liveVersionManager) {
    placementRunnableRegistry.Register(runnable_);
}
