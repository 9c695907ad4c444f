#include "RegeneratingItemService.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "economy/items/IInventoryService.h"
#include "persistence/settings/IUserSettings.h"

RegeneratingItemService::RegeneratingItemService(ITimeTracker& timers, IInventoryService& inventory,
                                                 IUserSettings& userSettings,
                                                 IApplicationLifeCycleEvents& lifeCycle)
    : RegenerationItemService(timers, inventory),
      changed_(inventory.InventoryChanged.Connect(
          [this](const ItemChangeInfo& info) { Evaluate(info.item); })),
      synced_(userSettings.SettingsSynced.Connect([this] { EvaluateAll(); })),
      booted_(lifeCycle.BootCompleted.Connect([this] { EvaluateAll(); })) {}
