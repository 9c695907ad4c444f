// Saves when an attempt starts and when it ends.
#pragma once
#include "IUncompletedLevelAttempts.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IApplicationLifeCycleEvents;
struct ICrashReporter;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct ILivesManager;

class UncompletedLevelAttempts : public IUncompletedLevelAttempts {
public:
    UncompletedLevelAttempts(ILevelSessionEvents& levelSessionEvents, ILivesManager& livesManager,
                             IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                             ICrashReporter& crashReporter);

private:
    // The saved form of an attempt. The flags are this class's own bookkeeping, and Members lists
    // them together with the inherited fields.
    struct UncompletedLevelAttemptData : UncompletedLevelAttempt {
        // False until Initialize has closed the record for the first time.
        bool isInitialized = false;
        bool levelAttemptEnded = false;
        void Members(MemberList& m);
    };

    void Initialize();
    void Begin(const ILevelSessionData& session);
    void End();
    void ReportLastRun();

    const ILivesManager& livesManager_;
    const ICrashReporter& crashReporter_;
    PlayerPrefsSignedString slot_{"LevelAttempts", "UncompletedLevelAttempt"};
    LocalStorageJSONObject<UncompletedLevelAttemptData> persistedAttemptData_{slot_};
    // Loaded through the two members above. Members are initialized in the order of declaration,
    // so these three must keep theirs.
    UncompletedLevelAttemptData data_ = persistedAttemptData_.Load();
    // These come after data_, so the record is loaded before a handler can use it.
    Connection attemptStarted_, finalResult_, bootCompleted_;
};
