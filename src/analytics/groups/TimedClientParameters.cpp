/*
 * Adds up the player's actions in a state that belongs to the user settings, and saves after each
 * change. The event handlers don't look at the clock; the constructor and GetParameters do, and
 * they clear the state once the period is over. Until then, later actions still count towards the
 * old period.
 */
#include "TimedClientParameters.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/records/members.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/settings/IUserSettings.h"
#include "social/challenges/lava/IFloorIsLavaEvents.h"
#include "story/tasks/model/ITaskEvents.h"

#include <algorithm>
#include <limits>

static constexpr int INVALIDATE_PARAMS_HOURS = 24;

void TimedClientParametersPersistableState::Members(MemberList& m) {
    m("lastUpdateTimestamp", LastUpdateTimestamp);
    // Add relies on counters that aren't negative: with -1, its max() - count would overflow.
    m("totalCoinsSpent", TotalCoinsSpent, AtLeast(0));
    m("totalTasksCompleted", TotalTasksCompleted, AtLeast(0));
    m("totalLevelsCompleted", TotalLevelsCompleted, AtLeast(0));
    m("floorIsLavaFinished", FloorIsLavaFinished);
}

TimedClientParametersTracker::TimedClientParametersTracker(IUserSettings& userSettings,
                                                           const IUserSettingsGetter<State>& state,
                                                           ILevelSessionEvents& levelSessionEvents,
                                                           IInventoryService& inventory,
                                                           ITaskEvents& taskEvents,
                                                           IFloorIsLavaEvents& floorIsLavaEvents)
    : userSettings_(userSettings),
      state_(state),
      levelEnded_(levelSessionEvents.FinalResult.Connect([this](const ILevelSessionData& session) {
          if (session.CompletedLevel()) Add(&State::TotalLevelsCompleted, 1);
      })),
      inventoryChanged_(inventory.InventoryChanged.Connect([this](const ItemChangeInfo& change) {
          // Spending 30 coins arrives as -30 and is added as 30. Coins that come in are left out.
          if (change.item == InventoryItem::Coin && change.changeByAmount < 0)
              Add(&State::TotalCoinsSpent, -change.changeByAmount);
      })),
      taskCompleted_(taskEvents.TaskCompleted.Connect(
          [this](const auto&...) { Add(&State::TotalTasksCompleted, 1); })),
      floorIsLavaFinished_(floorIsLavaEvents.FloorIsLavaFinished.Connect([this](bool isFinished) {
          state_.Get()->FloorIsLavaFinished = isFinished;
          userSettings_.SaveLocalSettings();
      })) {
    ResetParamsIfTimeElapsed();
}

void TimedClientParametersTracker::Add(int TimedClientParameters::* counter, int amount) {
    int& count = (*state_.Get()).*counter;
    // Stops at the largest int instead of overflowing: 5 below it, an amount of 20 adds just 5.
    count += std::min(amount, std::numeric_limits<int>::max() - count);
    userSettings_.SaveLocalSettings();
}

void TimedClientParametersTracker::ResetParamsIfTimeElapsed() {
    const auto state = state_.Get();
    const DateTime now = DateTime::UtcNow();
    // The limit is 86400 seconds. From then on the counters return to 0 and the new period starts
    // now, not where the old one ended. A clock that was set back gives a negative difference and
    // keeps the period.
    if ((now - state->LastUpdateTimestamp).TotalSeconds() < INVALIDATE_PARAMS_HOURS * 3600) return;
    *state = {{.FloorIsLavaFinished = true}, now};
    userSettings_.SaveLocalSettings();
}

TimedClientParameters TimedClientParametersTracker::GetParameters() {
    ResetParamsIfTimeElapsed();
    // Returns a copy of the base part, without the timestamp.
    return *state_.Get();
}
