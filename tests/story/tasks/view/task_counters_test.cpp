#include "engine/canvas/text.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/IChooseTaskEvents.h"
#include "story/tasks/model/ActiveTaskCollection.h"
#include "story/tasks/model/FirstTaskEvaluator.h"
#include "story/tasks/model/TaskCosts.h"
#include "story/tasks/model/TaskEndOfContent.h"
#include "story/tasks/model/TaskProgressionCalculator.h"
#include "story/tasks/view/PlayButtonHighlight.h"
#include "story/tasks/view/TaskCountWidgets.h"
#include "story/tasks/view/TaskProgressBar.h"
#include "task_views.h"

namespace {
struct TaskCountersTest : TaskViewsTest {
    // "3" or "3 pulsing"; in brackets if the number is hidden.
    std::string Seen(TestView& view) {
        Node& badge = *view.Owner().FindNode("Badge");
        Node& pulsing = *view.Owner().FindNode("Icon");
        std::string seen = badge.FindBelow<Text>(Search::All)->Get();
        if (!badge.Active()) seen = "(" + seen + ")";
        for (int i = 0; i < 4; ++i, Frame())
            if (pulsing.scale.x != 1) return seen + " pulsing";
        return seen;
    }
    static constexpr auto parts = R"(children: { Icon: {}, Badge: { Text: { text: "?" } } })";
};

struct Accessories : IAffordableTaskCountWidgetProvider {
    void Count(AffordableTaskCountWidgetProviderContext& context) const override {
        context.amount += count;
    }
    int count = 0;
};
}  // namespace

TEST_F(TaskCountersTest, ProgressBarsExcludeTheLatestTask) {
    StoryPlayer story({{"A", "begin*, floor, lamp, table, seat, door, sign, trunk, dress, end*"},
                       {"Empty", "letter*"}});
    const TaskProgressionCalculator calculator;
    TaskProgressBarController controller(story.trees.factory, story.trees.taskEvents, story.model,
                                         calculator);
    const auto show = [this] {
        return &Create(
                    R"(TaskProgressBar: { progressBar: ".", progressText: "Share" }, WidgetProgressBar: {},
                          children: { Share: { Text: {} } })")
                    .Owner();
    };
    const auto share = [](Node* bar) { return bar->FindNode("Share")->Find<Text>()->Get(); };
    Node* const first = show();
    EXPECT_EQ(share(first), "0%");
    story.Play("A", "begin floor lamp table");
    story.Tree()->ClearLastCompletedTask();
    story.Play("A", "seat");
    EXPECT_EQ(share(first), "38%");

    controller.DisableUpdate(*first->Find<TaskProgressBar>());
    story.Tree()->ClearLastCompletedTask();
    EXPECT_EQ(share(first), "38%");
    EXPECT_EQ(share(show()), "50%");
    controller.EnableUpdate(*first->Find<TaskProgressBar>());
    story.Play("Empty");
    EXPECT_EQ(share(first), "0%");
}

TEST_F(TaskCountersTest, CountOpenTasksOfOneLocation) {
    struct Story : StoryPlayer, ITaskEndOfContentProvider, ITaskProgressBarController {
        Story() : StoryPlayer({{"A", "floor, lamp"}}) {}
        bool IsEndOfContent() const override { return false; }
        void DisableUpdate(TaskProgressBar&) override {}
        void EnableUpdate(TaskProgressBar&) override {}
        const EpisodeCurrencyGetter currencies;
        const EpisodeTierTaskCostGetter tierCosts;
        TaskCostCalculator costs{currencies, tierCosts, tiers};
        FirstTaskEvaluator firstTasks{model, trees.factory, progression.model};
        ActiveTaskCollection tasks{*this, firstTasks, costs, model};
        const ActiveTaskCollectionController filled{tasks, model, trees.taskEvents, trees.factory,
                                                    *this};
    } story;
    const ActiveTaskCountWidgetController controller(story.tasks);
    story.Play("A");
    TestView& view = Create(
        std::string(R"(ActiveTaskCountWidget: { label: "Badge", visualRoot: "Badge" }, )") + parts);
    EXPECT_EQ(Seen(view), "2") << "these tasks have no place either";
    story.Play("A", "floor");
    EXPECT_EQ(Seen(view), "1");
    view.Owner().Find<ActiveTaskCountWidget>()->SetLocationId("Salon");
    EXPECT_EQ(Seen(view), "(0)");
}

TEST_F(TaskCountersTest, PulseModeDecidesWhenCountersPulse) {
    const struct {
        const char* members;
        int count;
        const char* seen;
    } cases[] = {
        {R"(label: "Badge", visualRoot: "Badge")", 2, "2 pulsing"},
        {R"(label: "Badge", visualRoot: "Badge")", 0, "(0)"},
        {R"(visualRoot: "Badge")", 0, "?"},
        {R"(label: "Badge", visualRoot: "Badge", pulseMode: "PulseWhenNoTasksAvailable")", 0,
         "? pulsing"},
        {R"(pulseMode: "PulseWhenNoTasksAvailable")", 1, "?"},
    };
    for (const auto& [members, count, seen] : cases) {
        TestView& view = Create(std::string("AffordableTaskCountWidget: { ") + members +
                                R"(, scalePulseRoot: "Icon", scalePulseAnimation: { keys: [
                                   { value: 1 }, { time: 0.1, value: 2 }, { time: 0.2, value: 1 }] } }, )" +
                                parts);
        auto& widget = *view.Owner().Find<AffordableTaskCountWidget>();
        widget.Show(count);
        EXPECT_EQ(Seen(view), seen) << members;
        widget.StopScalePulse();
        EXPECT_EQ(view.Owner().FindNode("Icon")->scale, Vector3(1, 1, 1));
    }
}

TEST_F(TaskCountersTest, OtherModulesAddToTheCount) {
    AffordableTaskCountWidgetProviderFactory factory;
    int changes = 0;
    const Connection changed = factory.Changed.Connect([&changes] { ++changes; });
    Accessories hats, shoes;
    factory.Register(hats);
    factory.Register(shoes);
    hats.count = 2;
    shoes.count = 1;
    shoes.Changed.Raise();
    AffordableTaskCountWidgetProviderContext context;
    factory.Count(context);
    EXPECT_EQ(context.amount, 3);
    EXPECT_EQ(changes, 1);
}

TEST_F(TaskCountersTest, PlayButtonGlowsUntilTheNextTouch) {
    files["Star"] = R"({
        PlayButtonHighlightEffect: { movementPivot: "Star", sourcePosition: "From", destPosition: "To", particleSystem: "Star",
                                     movementCurve: { keys: [{}, { time: 0.2, value: 1 }] } },
        children: { From: {}, To: {}, Star: { Particles: { playsByItself: false } } },
    })";
    IChooseTaskEvents events;
    const PlayButtonHighlightController controller(events, stack);
    Node& view = Create(R"(
        PlayButtonHighlight: { pivot: "Glow", bouncePivot: "Way", scaleAmount: 2, highlightEffect: "Star",
                               bounceCurve: { keys: [{}, { time: 0.1, value: 1 }, { time: 0.2 }] } },
        children: { Glow: {}, Way: {} })")
                     .Owner();
    const Node &glow = *view.FindNode("Glow"), &way = *view.FindNode("Way");
    const auto beforeOthers = [&] {
        return std::ranges::count(tree.PersistentScene().Children(), "Lifted", &Node::name);
    };
    EXPECT_FALSE(glow.Active());

    for (int round = 0; round < 2; ++round) {
        if (round) Show("", "Tasks");
        events.NotEnoughCurrency.Raise();
        EXPECT_TRUE(glow.Active());
        Frame();
        EXPECT_EQ(way.scale, Vector3(2, 2, 2));
        EXPECT_EQ(view.FindAllBelow<PlayButtonHighlightEffect>().size(), 1u);
        EXPECT_EQ(beforeOthers(), round ? 3 : 0) << "the veil of the list would dim it";
        for (int i = 0; i < 20; ++i) Frame();
        EXPECT_EQ(view.FindBelow<PlayButtonHighlightEffect>(), nullptr) << "it flies once";
        EXPECT_TRUE(glow.Active());

        input.PressButton(PointerButton::Left);
        if (round) input.PressButton(PointerButton::Left, false);  // within one frame
        Frame();
        EXPECT_FALSE(glow.Active());
        EXPECT_EQ(way.scale, Vector3(1, 1, 1));
        EXPECT_EQ(beforeOthers(), 0);
        input.PressButton(PointerButton::Left, false);
        Frame();
    }
}
