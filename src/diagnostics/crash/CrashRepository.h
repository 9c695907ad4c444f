// Remembers until the next run whether this one was ended by an error of the game. Creating it
// starts a new run.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

class CrashRepository {
public:
    CrashRepository();

    bool DidCrashInLastSession() const { return container_.DidCrashInLastSession; }
    bool CouldNotReadArchiveInLastSession() const {
        return container_.CouldNotReadArchiveInLastSession;
    }
    void SetDidCrashCurrentSession(bool couldNotReadArchive);  // on the disk when it returns

private:
    struct StorageContainer {
        bool DidCrashInCurrentSession = false, DidCrashInLastSession = false;
        bool CouldNotReadArchiveInCurrentSession = false, CouldNotReadArchiveInLastSession = false;
        void Members(MemberList& m);
    };

    PlayerPrefsSignedString slot_{"Vigilo", "CrashRepository"};
    LocalStorageJSONObject<StorageContainer> storage_{slot_};
    StorageContainer container_ = storage_.Load();
};
