#include "StoredState.h"

#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "engine/host/alert.h"
#include "engine/host/host.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/toolkit/languages/L.h"

static Routine TellPlayer(std::string title, std::string message, std::string detail) {
    co_yield NextStep;  // at the start, the player's language isn't known yet
    Alert alert(L::Get(title), Format(L::Get(message), detail), L::Get("OK"));
    while (!alert.Answered()) co_yield NextStep;
}

StoredState::StoredState(Host& host, const IConstantsProvider& constants)
    : frameEnded_(host.FrameEnded.Connect(KorvanePlayerPrefs::OnFrameEnd)),
      focusChanged_(host.FocusChanged.Connect([](bool) { KorvanePlayerPrefs::OnFocusChange(); })),
      pauseChanged_(host.PauseChanged.Connect([](bool paused) {
          if (paused) KorvanePlayerPrefs::OnPause();
      })),
      saveFailed_(KorvanePlayerPrefs::SaveFailed.Connect([](const std::string& why) {
          FiberCtrl::Pool().Run(TellPlayer("Your progress can't be saved",
                                           "{0}. You can play on: the game goes on trying.", why));
      })) {
    KorvanePlayerPrefs::Use(&host.GetPreferences(), &constants);
    if (host.GetPreferences().HasLostAll())
        FiberCtrl::Pool().Run(
            TellPlayer("Your progress can't be read",
                       "Its files are damaged, so you begin anew. They are kept in the folder {0}.",
                       fileRoots.data));
}

StoredState::~StoredState() { KorvanePlayerPrefs::Use(nullptr, nullptr); }
