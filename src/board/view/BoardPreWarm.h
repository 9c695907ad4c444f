// Reads what the first board needs while the player still looks at the main screen.
#pragma once
#include "cloud/content/ISystemContentLoader.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "foundation/fibers/fiber_helper.h"

class GameBoardPreWarmSystemComposer {
public:
    explicit GameBoardPreWarmSystemComposer(IBackgroundTaskRunner& tasks) {
        tasks.AddTask("PreWarmGameBoard", PreWarm());
    }

private:
    static Routine PreWarm() {
        constexpr float secondsForTheMainScreen = 1;
        co_yield FiberHelper::Wait(secondsForTheMainScreen);
        for (const char* const part :
             {"GameBoard/Goals", "GameBoard/Effects", "GameBoard/Pieces", "GameBoard"}) {
            ReadTemplatesAhead(fileRoots.content, part);
            co_yield NextStep;
        }
    }
};
