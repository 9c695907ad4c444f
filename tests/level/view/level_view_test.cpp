/*
 * Checks the background behind a level and the button that starts the next one. Harbour is a
 * level's own background that logs its steps, and Content hands it out. The first test shows,
 * loads and removes it through LevelBackground, running each routine to its end and comparing the
 * log. The second creates the button after its handler, then changes the progress, clicks and
 * destroys the button.
 */
#include "LevelViewTest.h"
#include "engine/canvas/text.h"
#include "foundation/files/file_system.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelFlowStarter.h"
#include "level/view/LevelBackground.h"
#include "level/view/PlayLevelButton.h"
#include "mainflow/NoMainFlowPlacements.h"

namespace {
struct BackgroundTest : LevelViewTest {
    BackgroundTest() {
        const std::string path = "LevelPlaying/GameBackgroundView";
        // The view's template comes from the real content folder. A file that can't be read gives
        // an empty text here.
        files[path] =
            FileSystem::ReadAllText(SOURCE_FOLDER "/content/" + path + ".json").value_or("");
    }
};

// Takes the word by value, because a coroutine may run after the caller's temporary string is
// gone.
Routine SayAndEnd(std::string word) {
    AddToLog(word);
    co_return;
}

// The background of a level.
struct Harbour : Component, IGameViewBackgroundContent {
    bool RequiresFullReset() const override { return false; }
    void AttachToParent(Node& parent) override { AddToLog("on " + parent.name); }
    Routine WaitUntilLoaded() override { return SayAndEnd("loads"); }
    Routine AnimateOut() override { return SayAndEnd("fades"); }
    Routine CleanUp() override { return {}; }
};

struct Content : IGameViewContentAssets {
    Ref<IGameViewContent> GetGameViewContent() const override { return {}; }
    Ref<IGameViewBackgroundContent> GetGameViewBackgroundContent() const override { return behind; }
    Ref<IGameViewBackgroundContent> behind;
};
}  // namespace

TEST_F(BackgroundTest, BackgroundStaysUntilItIsRemoved) {
    LevelBackground background(framework.viewPresentation);
    const auto run = [this](Routine routine) {
        const Fiber fiber(std::move(routine));
        for (int i = 0; i < 10 && !fiber.IsTerminated(); ++i) Frame();
        EXPECT_TRUE(fiber.IsTerminated());
        // Also returns what was logged before the routine began, back to the last TakeLog.
        return TakeLog();
    };
    // With no background there is nothing to fade, and the routine still ends.
    EXPECT_EQ(run(background.RemoveBackground(true, true)), "");
    Content content;
    content.behind = tree.CurrentScene().AddChild("harbour").Add<Harbour>();
    background.CreateAndShowBackground(&content);
    // A background is already shown, so this call neither adds a second view nor replaces the
    // harbour, which still loads and fades below.
    background.CreateAndShowBackground(nullptr);
    EXPECT_EQ(stack.Count(), 1);
    // The answer comes from Harbour. Without a level's own background it is true, as the end of
    // the test shows.
    EXPECT_FALSE(background.DoesCurentBackgroundRequireResetting());
    EXPECT_EQ(run(background.WaitUntilFullyLoaded()), "on Ground loads");
    EXPECT_EQ(run(background.RemoveBackground(true, true)), "fades");
    EXPECT_FALSE(background.HasBackground());
    EXPECT_EQ(stack.Count(), 0);

    background.CreateAndShowBackground(nullptr);
    EXPECT_TRUE(background.DoesCurentBackgroundRequireResetting());
}

TEST_F(LevelViewTest, PlayButtonShowsAndStartsTheNextLevel) {
    struct : ILevelFlowStarter {
        void StartNextLevel() override { AddToLog("start"); }
    } starter;
    NoMainFlowPlacements placements;
    ProgressionInMemory progression;
    progression.SetProgress(11);
    const PlayLevelButtonLifecycleHandler handler(progression, starter, placements);

    files["Play"] = R"({ PlayLevelButton: { numberLabel: "Label", text: "Level {0}" },
                        children: { Label: { Text: {} } } })";
    Node& play = *templates.Copy("Play", tree.CurrentScene());
    const Text& label = *play.FindBelow<Text>();
    // The number is one more than the progress, 11 + 1, and is there as soon as the button has
    // been created.
    EXPECT_EQ(label.Get(), "Level 12");
    progression.SetProgress(12);
    progression.ProgressChanged.Raise();
    EXPECT_EQ(label.Get(), "Level 13");

    play.Find<PlayLevelButton>()->Clicked.Raise();
    EXPECT_EQ(TakeLog(), "start");

    play.Destroy();
    // Destroyed nodes are freed here, so label must not be read any more, and a handler that still
    // kept the button would use freed memory in the next line.
    tree.DeleteDestroyed();
    progression.ProgressChanged.Raise();  // the destroyed button must not be updated
}
