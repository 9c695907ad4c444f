#include "foundation/flows/flow_stack.h"
#include "level/session/ILevelFlowStarter.h"
#include "liveops/placements/no_views.h"
#include "mainflow/NoMainFlowPlacements.h"
#include "story/episodes/EndOfStoryContentReader.h"
#include "story/episodes/IEpisodesFlowFactory.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/NoDownloads.h"
#include "story/episodes/completion/CompleteEpisodeTaskController.h"
#include "story/episodes/completion/EndOfContentNotification.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/ITaskFlowEvents.h"
#include "story/tasks/model/TaskEndOfContent.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterEpisodeCompletionClasses();

namespace {
struct CompletionTest : CanvasViewsTest,
                        StoryPlayer,
                        NoDownloads,
                        IEpisodesFlowFactory,
                        ISwitchEpisodeFlowFactory,
                        IPlacementRunnableRegistry,
                        ILevelFlowStarter {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterEpisodeCompletionClasses(), true);
        ASSERT_TRUE(registered);
    }
    CompletionTest() : StoryPlayer({{"A", "x"}, {"B", "y"}, {"Feast", "z", true}}) {
        files[EndOfContentNotificationView::path] =
            "{ place: {}, Canvas: {}, EndOfContentNotificationView: {} }";
        order.config->orderedEpisodeIds = {{"A"}, {"B"}};
    }

    bool IsEpisodeCached(const std::string&) override { return isCached; }

    struct Nowhere : IFlow {
        Routine Run() override { co_return; }
    };
    std::shared_ptr<IFlow> CreateFlow(std::string id) override {
        AddToLog("to" + id);
        return std::make_shared<Nowhere>();
    }
    std::shared_ptr<IFlow> CreateEpisodesFlow(std::string id) override {
        AddToLog("fetch" + id);
        return std::make_shared<Nowhere>();
    }
    void Register(IPlacementRunnable& runnable) override {
        notice = dynamic_cast<IPlacementRunnableCanBreak*>(&runnable);
    }
    IPlacementRunnable* Find(std::string_view) const override { return nullptr; }

    void StartNextLevel() override { AddToLog("level"); }

    // Runs the notice as a pop-up on the main screen. Returns true if it opened, and answers it.
    bool ComesAtMainScreen(const char* answer = "OnDismissedPressed") {
        NoViews noViews;
        Fiber fiber(notice->Run(noViews, leadsElsewhere));
        return Answer(answer);
    }
    bool Answer(const char* answer = "OnDismissedPressed") {
        Frame();
        Frame();
        auto* const view = dynamic_cast<EndOfContentNotificationView*>(stack.TopView());
        if (view) view->Owner().Call(answer);
        Frame();
        Frame();
        EXPECT_EQ(stack.Count(), 0);
        return view;
    }

    bool isCached = true;
    EnumeratorResult<bool> leadsElsewhere;
    FlowStack flows;
    ITaskFlowEvents taskFlow;
    ITaskEndOfContentEvents taskButton;
    TaskEndOfContentProviderRegistry ends;
    EndOfStoryContentReader end{progression.model, ends};
    IPlacementRunnableCanBreak* notice = nullptr;
    const CompleteEpisodeTaskController controller{flows, *this, *this, taskFlow, progression.model,
                                                   *this};
    NoMainFlowPlacements placements;
    const EndOfContentNotificationSystem notices{
        end,   trees.taskEvents, *this, framework.viewPresentation, taskButton, model,
        *this, placements};
};
}  // namespace

TEST_F(CompletionTest, LeadsIntoTheNextEpisode) {
    Play("A", "x");
    taskFlow.CompleteEpisodeClicked.Raise();
    EXPECT_EQ(TakeLog(), "toB");
    isCached = false;
    taskFlow.CompleteEpisodeClicked.Raise();
    EXPECT_EQ(TakeLog(), "fetchB");
    Play("B", "y");
    taskFlow.CompleteEpisodeClicked.Raise();
    EXPECT_EQ(TakeLog(), "") << "only a special one is left";
}

TEST_F(CompletionTest, EndOfContentIsAnnouncedOnce) {
    Play("A", "x");
    EXPECT_FALSE(ComesAtMainScreen()) << "there is another episode";
    Play("B", "y");
    EXPECT_TRUE(ComesAtMainScreen());
    EXPECT_FALSE(ComesAtMainScreen());
    taskButton.EndOfContentClicked.Raise();
    EXPECT_TRUE(Answer()) << "shown with each tap";
    EXPECT_EQ(TakeLog(), "");
    taskButton.EndOfContentClicked.Raise();
    EXPECT_TRUE(Answer("OnPlayPressed"));
    EXPECT_EQ(TakeLog(), "level");
    EXPECT_FALSE(leadsElsewhere);
    Play("Feast", "z");
    EXPECT_FALSE(ComesAtMainScreen());
}

TEST_F(CompletionTest, OtherPopUpsWaitIfThePlayerGoesOnToALevel) {
    Play("A", "x");
    Play("B", "y");
    EXPECT_TRUE(ComesAtMainScreen("OnPlayPressed"));
    EXPECT_TRUE(leadsElsewhere);
}
