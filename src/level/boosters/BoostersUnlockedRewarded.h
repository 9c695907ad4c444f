// The first boosters of each kind are a present. The player gets them for winning the level before
// the one that unlocks them.
#pragma once
#include "foundation/events/event.h"

struct IBoosterModel;
struct IInventoryService;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct IMainProgressionModel;
struct IUserSettings;

class BoostersUnlockedRewarded {
public:
    BoostersUnlockedRewarded(ILevelSessionEvents& events, IBoosterModel& boosters,
                             IInventoryService& inventory, IUserSettings& userSettings,
                             const IMainProgressionModel& mainProgression);

private:
    void Reward(const ILevelSessionData& session);

    IBoosterModel& boosters_;
    IInventoryService& inventory_;
    IUserSettings& userSettings_;
    const IMainProgressionModel& mainProgression_;
    Connection finalResult_;
};
