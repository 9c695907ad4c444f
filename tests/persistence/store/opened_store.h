// Empty preferences in a temporary folder, opened as the program does it.
#pragma once
#include "boot/constants/ConstantsProvider.h"
#include "engine/files/preferences.h"
#include "engine/files/temporary_folder.h"
#include "foundation/threads/workers.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <optional>

class OpenedStore {
public:
    OpenedStore() {
        secrets_.AddConstantRepository(constants_);
        Reopen();
    }
    ~OpenedStore() {
        KorvanePlayerPrefs::Use(nullptr, nullptr);
        Workers::Finish();  // a worker may still be writing
    }

    // Reads the preferences from the disk again, as at the next start.
    void Reopen() {
        preferences.emplace(OnDisk());
        KorvanePlayerPrefs::Use(&*preferences, &secrets_);
        KorvanePlayerPrefs::Configure({}, 10);
    }
    Preferences OnDisk() const { return *Preferences::Open(folder / "preferences"); }

    const TemporaryFolder folder;
    std::optional<Preferences> preferences;

private:
    struct {
        std::string shared = "3f2b8a1c-6d4e-4f5a-9b7c-0d1e2f3a4b5c";
        void Members(MemberList& m) { m("SHARED_GAME_SECRET", shared); }
    } constants_;
    ConstantsProvider secrets_;
};
