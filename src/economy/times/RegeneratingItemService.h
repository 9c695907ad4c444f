// Calls Evaluate by itself whenever an amount may have changed.
#pragma once
#include "RegenerationItemService.h"

struct IApplicationLifeCycleEvents;
struct IUserSettings;

class RegeneratingItemService : public RegenerationItemService {
public:
    RegeneratingItemService(ITimeTracker& timers, IInventoryService& inventory,
                            IUserSettings& userSettings, IApplicationLifeCycleEvents& lifeCycle);

private:
    Connection changed_, synced_, booted_;
};
