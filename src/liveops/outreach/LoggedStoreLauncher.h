// Stands in until the game is in a store.
#pragma once
#include "IStoreLauncher.h"
#include "foundation/log/log.h"

struct LoggedStoreLauncher : IStoreLauncher {
    void OpenCurrentStore() override {
        Log::Info({"Store"}, "The game has no page in a store yet");
    }
};
