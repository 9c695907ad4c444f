// Loads the templates of boards in the background once the game has started, so that the first
// board opens faster.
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
