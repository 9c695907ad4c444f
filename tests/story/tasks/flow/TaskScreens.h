// A small story, and a screen for the views of its tasks.
#pragma once
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/model/TaskCosts.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterCutsceneClasses();
void RegisterTaskViewClasses();
void RegisterTransitionClasses();

struct TaskScreensTest : CanvasViewsTest, StoryPlayer {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterCutsceneClasses(), RegisterTaskViewClasses(),
                                        RegisterTransitionClasses(), true);
        ASSERT_TRUE(registered);
    }
    explicit TaskScreensTest(std::vector<EpisodeText> story, AddSections addSections = nullptr)
        : StoryPlayer(std::move(story), addSections) {}

    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    void FramesUntil(const std::function<bool()>& done) {
        for (int frames = 0; !done(); ++frames) {
            if (frames == 200) throw std::runtime_error("it never comes to that: " + TakeLog());
            Frame();
        }
    }
    void FramesUntil(const std::string& word) {
        FramesUntil([&] { return TakeLog().ends_with(word); });
    }

    const EpisodeCurrencyGetter currencies;
    const EpisodeTierTaskCostGetter tierCosts;
    const TaskCostCalculator costs{currencies, tierCosts, tiers};
};
