// Counts attempts without a win, in all kinds of levels, until the main progress changes.
#pragma once
#include "ILevelAttemptsTracker.h"
#include "foundation/events/event.h"
#include "persistence/settings/IUserSettingsGetter.h"

class MemberList;
struct ILevelSessionEvents;
struct IMainProgressionModel;
struct IUserSettings;

// The "la" section of the player's document.
struct LevelAttemptsPersistableState {
    int attemptsForLastLevel = 0;
    int mainLevelProgression = 0;  // the progress at which the attempts were counted

    void Members(MemberList& m);
    void MergeFromOther(const LevelAttemptsPersistableState& newest,
                        const LevelAttemptsPersistableState* last);
};

class LevelAttemptsTracker : public ILevelAttemptsTracker {
public:
    LevelAttemptsTracker(ILevelSessionEvents& levelSessionEvents, IUserSettings& userSettings,
                         IMainProgressionModel& mainProgressionModel,
                         IUserSettingsGetter<LevelAttemptsPersistableState>& state);

    int GetAttemptsAtLatestLevel() const override { return state_.Get()->attemptsForLastLevel; }

private:
    void OnProgressChanged();

    IUserSettings& userSettings_;
    IMainProgressionModel& mainProgressionModel_;
    IUserSettingsGetter<LevelAttemptsPersistableState>& state_;
    Connection finalResult_, progressChanged_;
};
