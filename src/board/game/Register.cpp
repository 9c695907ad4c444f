#include "StabilityMonitoringSystem.h"
#include "foundation/records/kinds.h"

void RegisterBoardGame() { Kinds<SettingsBlock>::Add<StabilitySettings>("Stability"); }
