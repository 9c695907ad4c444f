#include "BoosterSettings.h"
#include "foundation/records/kinds.h"

void RegisterBoardBoosters() { Kinds<SettingsBlock>::Add<BoosterSettings>("Boosters"); }
