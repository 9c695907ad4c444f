// Loads the templates of the first board while the player is still on the main screen.
#pragma once
#include "cloud/content/ISystemContentLoader.h"
#include "engine/files/roots.h"
#include "engine/node/reading_ahead.h"

struct GameBoardPreWarmSystemComposer {
    explicit GameBoardPreWarmSystemComposer(IBackgroundTaskRunner& tasks) {
        tasks.AddTask("PreWarmGameBoard",
                      PreloadTemplatesInBackground(fileRoots.content, "GameBoard"));
    }
};
