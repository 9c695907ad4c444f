// Views with the components of tasks.
#pragma once
#include "ui/views/canvas/canvas_views.h"

void RegisterTaskViewClasses();

struct TaskViewsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterTaskViewClasses(), true);
        ASSERT_TRUE(registered);
    }
};
