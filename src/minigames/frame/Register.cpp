#include "IMinigameFlowEvents.h"
#include "NoInjectedMinigames.h"
#include "boot/di/Container.h"

void RegisterMinigameFrame(Container& c) {
    c.AddClass<NoInjectedMinigames>("NoInjectedMinigames").As<IMinigameMainProgressionModel>();
    c.AddClass<IMinigameFlowEvents>("NoMinigameFlows").As<IMinigameFlowEvents>();
}
