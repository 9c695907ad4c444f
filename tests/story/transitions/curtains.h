// Shows curtains with their templates from content/.
#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/look.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "story/transitions/ScreenSpacePattern.h"
#include "story/transitions/TransitionController.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterCutsceneClasses();
void RegisterFrameRateClasses();
void RegisterTransitionClasses();

struct CurtainsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterCutsceneClasses(), RegisterFrameRateClasses(),
                                        RegisterTransitionClasses(), true);
        ASSERT_TRUE(registered && OpenPictures(CONTENT_FOLDER "/pictures"));
    }

    CurtainsTest() {
        fileRoots.content = SOURCE_FOLDER "/content";
        const auto read = ReadFilesBelow(fileRoots.content);
        for (const char* const path : {"look",
                                       "BootFlow/Ground",
                                       "ui/Lettering",
                                       "BlackBars/BlackBarsView",
                                       "BlackBars/Seam",
                                       "Transitions/Curtain",
                                       "Transitions/TransitionsConfig",
                                       "Transitions/ScreenSpacePatternDatabase",
                                       "Transitions/BlackSwipeTransitionView",
                                       "Transitions/BlackScreenTransitionView",
                                       "Transitions/LogoSwipeTransitionView",
                                       "Transitions/PatternSwipeTransitionView",
                                       "Transitions/StripesTransitionView",
                                       "Transitions/PivotTransitionView",
                                       "Transitions/CirclesTransitionView",
                                       "Transitions/ArrowTransitionView",
                                       "Transitions/DiamondsTransitionView",
                                       "Transitions/QuickBlackScreenTransitionView",
                                       "Transitions/TransitionBackgrounds/gulls",
                                       "Transitions/TransitionBackgrounds/lighthouse",
                                       "Transitions/TransitionBackgrounds/thread",
                                       "Transitions/TransitionBackgrounds/cat"})
            files[path] = read(path).value();
        templates.FindData<Look>("look");
        controller.emplace(stack);
    }

    int Shown(const std::string& name) const {
        int count = 0;
        for (IView& view : stack.Views()) count += view.Root().name == name;
        return count;
    }
    // Returns how many frames it takes.
    int Finish(Fiber& fiber) {
        int frames = 0;
        for (; !fiber.IsTerminated() && frames < 100; ++frames) Frame();
        return frames;
    }

    ScreenSpacePatternGraphicHandler patterns;
    std::optional<TransitionController> controller;
};
