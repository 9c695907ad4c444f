#include "StoredState.h"

#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "engine/host/alert.h"
#include "engine/host/host.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/languages/L.h"

#include <cerrno>
#include <cstring>

namespace {
struct Notice {
    std::string title, message;
};

Routine ShowNotice(std::function<Notice()> notice) {
    co_yield NextStep;  // at the start, the player's language isn't known yet
    const auto [title, message] = notice();
    Alert alert(title, message, L::Get("OK"));
    while (!alert.IsAnswered()) co_yield NextStep;
}

void ShowSaveError(const std::string& why) {
    FiberCtrl::Pool().Run(ShowNotice([why] {
        // The usual reason is translated, others are shown as the system reports them.
        const bool isFull = why.ends_with(std::strerror(ENOSPC));
        return Notice{L::Get("Progress not saved"),
                      Format(L::Get("{0}. You can carry on playing: the game will keep trying."),
                             isFull ? L::Get("The disk is full") : why)};
    }));
}

void ShowProgressLost() {
    FiberCtrl::Pool().Run(ShowNotice([] {
        return Notice{L::Get("Progress damaged"),
                      Format(L::Get("Its files are damaged, so you're starting from scratch. "
                                    "They're kept in the folder {0}."),
                             fileRoots.data)};
    }));
}
}  // namespace

StoredState::StoredState(Host& host, const IConstantsProvider& constants)
    : frameEnded_(host.FrameEnded.Connect(KorvanePlayerPrefs::OnFrameEnd)),
      focusChanged_(host.FocusChanged.Connect([](bool) { KorvanePlayerPrefs::OnFocusChange(); })),
      pauseChanged_(host.PauseChanged.Connect([](bool paused) {
          if (paused) KorvanePlayerPrefs::OnPause();
      })),
      saveFailed_(KorvanePlayerPrefs::SaveFailed.Connect(ShowSaveError)) {
    KorvanePlayerPrefs::Use(&host.GetPreferences(), &constants);
    if (host.GetPreferences().AreAllSavesDamaged()) ShowProgressLost();
}

StoredState::~StoredState() { KorvanePlayerPrefs::Use(nullptr, nullptr); }
