// What the player has done within a period of 24 hours. If the period is over, GetParameters starts
// a new one.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"
#include "persistence/settings/IUserSettingsGetter.h"

class MemberList;
struct IFloorIsLavaEvents;
struct IInventoryService;
struct ILevelSessionEvents;
struct ITaskEvents;
struct IUserSettings;

struct TimedClientParameters {
    int TotalCoinsSpent = 0, TotalTasksCompleted = 0, TotalLevelsCompleted = 0;
    // False during a sprint of Floor Is Lava, unless a new period has begun in the meantime.
    bool FloorIsLavaFinished = false;
};

// The "timedClientParameters" section of the player's document.
struct TimedClientParametersPersistableState : TimedClientParameters {
    DateTime LastUpdateTimestamp;  // the start of the 24 hours

    void Members(MemberList& m);
    void MergeFromOther(const TimedClientParametersPersistableState& newest,
                        const TimedClientParametersPersistableState* last) {
        if (last) *this = newest;
    }
};

class TimedClientParametersTracker {
public:
    using State = TimedClientParametersPersistableState;

    TimedClientParametersTracker(IUserSettings& userSettings,
                                 const IUserSettingsGetter<State>& state,
                                 ILevelSessionEvents& levelSessionEvents,
                                 IInventoryService& inventory, ITaskEvents& taskEvents,
                                 IFloorIsLavaEvents& floorIsLavaEvents);

    TimedClientParameters GetParameters();

private:
    void ResetParamsIfTimeElapsed();
    void Add(int TimedClientParameters::* counter, int amount);

    IUserSettings& userSettings_;
    const IUserSettingsGetter<State>& state_;
    Connection levelEnded_, inventoryChanged_, taskCompleted_, floorIsLavaFinished_;
};
