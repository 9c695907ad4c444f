// The preferences as the program has them, empty and in a file of their own.
#pragma once
#include "boot/glue/ConstantsProvider.h"
#include "engine/files/preferences.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <optional>

class OpenedStore {
public:
    OpenedStore() {
        std::filesystem::remove(file);
        secrets_.AddConstantRepository(constants_);
        Reopen();
    }
    ~OpenedStore() { KorvanePlayerPrefs::Use(nullptr, nullptr); }

    // As the next start finds it.
    void Reopen() {
        preferences.emplace(*Preferences::Open(file));
        KorvanePlayerPrefs::Use(&*preferences, &secrets_);
        KorvanePlayerPrefs::Configure({}, 10);
    }

    const std::string file = testing::TempDir() +
                             testing::UnitTest::GetInstance()->current_test_info()->name() +
                             ".json";
    std::optional<Preferences> preferences;

private:
    struct {
        std::string shared = "3f2b8a1c-6d4e-4f5a-9b7c-0d1e2f3a4b5c";
        void Members(MemberList& m) { m("SHARED_GAME_SECRET", shared); }
    } constants_;
    ConstantsProvider secrets_;
};
