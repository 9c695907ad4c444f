// Canvas views, and the components that templates of minigames may have.
#pragma once
#include "ui/views/canvas/canvas_views.h"

void RegisterDrawing();
void RegisterMinigameFrameClasses();

struct MinigameScreensTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterDrawing();
        RegisterMinigameFrameClasses();
    }
};
