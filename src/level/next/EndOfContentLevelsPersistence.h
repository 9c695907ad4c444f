// Remembers the chosen level, and how many levels of the main database the player has really
// passed. The progress can be higher, because it keeps counting after the last level, and levels
// may be added later.
#pragma once
#include "IEndOfContentLevels.h"
#include "persistence/settings/IUserSettingsGetter.h"

class MemberList;
struct IApplicationLifeCycleEvents;
struct ILumoraMainLevelDatabaseGetter;
struct IMainProgressionModel;
struct IUserSettings;

// The "els" section of the player's document.
struct EndOfContentLevelsPersistableState {
    int nextLevelToPlayIndex = -1;
    int mainLevelDatabaseReachedIndex = 0;
    int lastPlayedLoopingIndex = -1;  // saved, but not used
    int sizeOfLevelDatabaseWhenNextLevelToPlayWasSet = -1;

    void Members(MemberList& m);
    void MergeFromOther(const EndOfContentLevelsPersistableState& newest,
                        const EndOfContentLevelsPersistableState* last);
};

class EndOfContentLevelsPersistence : public IEndOfContentLevelsPersistenceReader,
                                      public IEndOfContentLevelsPersistenceWriter {
public:
    using State = EndOfContentLevelsPersistableState;

    EndOfContentLevelsPersistence(IUserSettings& userSettings, IUserSettingsGetter<State>& state,
                                  IMainProgressionModel& mainProgression,
                                  ILumoraMainLevelDatabaseGetter& levelDatabaseGetter,
                                  IApplicationLifeCycleEvents& applicationLifeCycleEvents);

    int GetMainLevelDatabaseReachedIndex() const override;
    int GetNextLevelToPlayIndex() const override;
    bool IsLoopingLevels() const override;
    bool IsPlayerAtTheEndOfContent() const override;
    bool ShouldSyncWithMainProgression() const override;

    void SetMainLevelDatabaseReachedIndex(int index) override;
    void SetNextLevelToPlayIndex(int index) override;

private:
    int NumAvailable() const;
    void OnProgressWillChange(int newProgress);
    void SyncWithMainProgression();

    IUserSettings& userSettings_;
    IUserSettingsGetter<State>& state_;
    IMainProgressionModel& mainProgression_;
    ILumoraMainLevelDatabaseGetter& levelDatabaseGetter_;
    const Connection progressWillChange_, bootCompleted_;
};
