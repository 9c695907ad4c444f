/*
 * Keeps a saved count of final results without a win, together with the main progress at which
 * they were counted. Two events drive it: a final result raises the count, and a change of
 * progress starts it again from zero. Both handlers change the state that state_ gives them and
 * then save the settings. States from two devices are merged by comparing their progress first and
 * their counts second.
 */
#include "LevelAttemptsTracker.h"

#include "foundation/records/members.h"
#include "foundation/values/counting.h"
#include "level/next/PassedLevels.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

void LevelAttemptsPersistableState::Members(MemberList& m) {
    m("all", attemptsForLastLevel, AtLeast(0));
    m("mlp", mainLevelProgression, AtLeast(0));
}

// Takes the count of the device with more progress, or the higher count if the progress is the
// same. If `last` is null, always takes the count from the cloud.
void LevelAttemptsPersistableState::MergeFromOther(const LevelAttemptsPersistableState& newest,
                                                   const LevelAttemptsPersistableState* last) {
    // With progress 12 and 3 attempts here, and `last` present, a state with progress 13 and 0
    // attempts replaces both fields, one with progress 12 and 5 attempts raises the count to 5,
    // and one with progress 11 changes nothing.
    if (!last || newest.mainLevelProgression > mainLevelProgression)
        *this = newest;
    else if (newest.mainLevelProgression == mainLevelProgression)
        attemptsForLastLevel = std::max(attemptsForLastLevel, newest.attemptsForLastLevel);
}

LevelAttemptsTracker::LevelAttemptsTracker(
    ILevelSessionEvents& levelSessionEvents, IUserSettings& userSettings,
    IMainProgressionModel& mainProgressionModel,
    IUserSettingsGetter<LevelAttemptsPersistableState>& state)
    : userSettings_(userSettings),
      mainProgressionModel_(mainProgressionModel),
      state_(state),
      finalResult_(levelSessionEvents.FinalResult.Connect([this](const ILevelSessionData& data) {
          const auto* const level = data.GetCustomData<ILevelInfo>();
          // The comparison with the main progress needs the level's info. If the session has none,
          // CompletedLevel alone decides.
          if (data.CompletedLevel() || (level && WasWonElsewhere(*level, mainProgressionModel_)))
              return;
          int& attempts = state_.Get()->attemptsForLastLevel;
          attempts = IncrementClamped(attempts);
          userSettings_.SaveLocalSettings();
      })),
      progressChanged_(
          mainProgressionModel.ProgressChanged.Connect([this] { OnProgressChanged(); })) {}

void LevelAttemptsTracker::OnProgressChanged() {
    const int progress = mainProgressionModel_.GetProgress();
    const auto state = state_.Get();
    // An event that brings the same progress must not wipe the count. When the progress differs,
    // even if it's lower, the new state names only the progress, so the attempts fall back to
    // their default of 0.
    if (state->mainLevelProgression == progress) return;
    *state = {.mainLevelProgression = progress};
    userSettings_.SaveLocalSettings();
}
