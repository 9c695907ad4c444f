#include "engine/assets/asset_loader.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/view/NewTaskAnimator.h"
#include "story/tasks/view/NewTaskCollection.h"
#include "story/tasks/view/TaskCardFactoryRegistry.h"
#include "story/tasks/view/TaskIconDatabase.h"
#include "task_views.h"

namespace {
// The scenes of tasks end at once.
struct NewTasksTest : testing::Test, StoryPlayer {
    NewTasksTest()
        : StoryPlayer({{"A", "floor, lamp, table < floor, then* < floor, chair < then"}}) {
        Play("A");
    }
    std::string PlayTask(const std::string& id, bool isShown = true) {
        const PlayCutsceneEventData eventData{nullptr, Tree()->GetTaskFromId(id), Tree()};
        Finish(events.PreView.InvokeAll(eventData));
        if (isShown) events.CutsceneStarted.Raise(eventData);
        eventData.taskTree->CompleteTask(id);
        events.CutsceneTaskCompleted.Raise(eventData);
        std::string ids;
        for (const StoryTaskData* const task : collection.NewTasks()) ids += task->id + " ";
        return ids;
    }

    IPlayCutsceneEvents events;
    NewTaskCollection collection;
    const NewTaskCollectionController controller{collection, events};
};

// A second has eight frames. The cards take two frames to appear, and two to fly.
struct NewTaskAnimatorTest : TaskViewsTest, ITaskCardFactory {
    NewTaskAnimatorTest() {
        frameClock.step = 0.125f;
        files["Card"] = R"({
            place: { width: 10, height: 10 },
            NewTaskCard: { icon: "Icon", animator: ".", fadeIn: "In", fadeOut: "Out" },
            ClipPlayer: { clips: {
                In: { tracks: [{ node: ".", value: "scale", curve: { keys: [{}, { time: 0.25, value: 1 }] } }] },
                Out: { tracks: [{ node: ".", value: "scale", curve: { keys: [{ value: 1 }, { time: 0.25 }] } }] },
            } },
            children: { Icon: { Image: {} } },
        })";
        view = &Create(R"(
            NewTaskAnimator: {
                newTaskCard: "Card", cardHolder: "Cards", targetPosition: "Tasks", taskButtonAnimator: "Tasks",
                startDelay: 0.125, offsetDelay: 0.5, lingerDuration: 0.125, hitAnimatorDelay: 0.25,
                movementCurve: { keys: [{}, { time: 0.25, value: 1 }] },
            },
            children: {
                Cards: {},
                Tasks: {
                    place: { left: 0, bottom: 0, width: 100, height: 100 },
                    TaskButtonAnimator: { animation: "Tasks", badge: "Badge", newTasksHit: "Hit", newTasksEnd: "End", hitEffect: "Tasks" },
                    Particles: { playsByItself: false },
                    ClipPlayer: { clips: {
                        Hit: { tracks: [{ node: "Tasks", value: "scale", curve: { keys: [{ value: 2 }, { time: 0.2, value: 1 }] } }] },
                        End: {},
                    } },
                    children: { Badge: {} },
                },
            })");
        cards = view->Owner().FindNode("Cards");
        button = view->Owner().FindNode("Tasks");
        registry.Register(*this);
    }
    bool HasNewCards() const override { return others > 0; }
    void CreateCards(TaskCardFactoryContext& context) override {
        for (; others > 0; --others)
            context.cards.push_back(&Assets::Create<NewTaskCard>("Card", context.cardHolder));
    }
    void Focus(bool focused = true) {
        view->Owner().Call(focused ? "InvokeFocused" : "InvokeUnfocused");
    }
    // The number of visible cards in each frame, with a "!" if the button is hit.
    std::string Watch() {
        std::string seen;
        for (int frames = 0; handler.IsRunning() && frames < 100; ++frames, Frame()) {
            int visible = 0;
            for (Node* const card : cards->Children()) visible += card->Active();
            seen += std::to_string(visible);
            if (button->scale.x > 1) seen += '!';
            EXPECT_FALSE(Badge().Active());
        }
        return seen;
    }
    Node& Badge() const { return *button->FindNode("Badge"); }

    NewTaskCollection collection;
    TaskIconDatabase icons;
    TaskCardFactoryRegistry registry;
    const NewTaskAnimatorHandler handler{collection, icons, registry};
    const StoryTaskData floor{.id = "floor"}, lamp{.id = "lamp"};
    int others = 0;
    TestView* view;
    Node *cards, *button;
};
}  // namespace

TEST_F(NewTasksTest, AreTheSelectableTasksUnlockedByTheLastOne) {
    EXPECT_EQ(PlayTask("floor"), "table ");
    EXPECT_EQ(PlayTask("lamp"), "") << "the table wasn't shown, and isn't new any more";
    EXPECT_EQ(PlayTask("then", false), "chair ") << "without a scene";
}

TEST_F(NewTaskAnimatorTest, FlyOneAfterAnotherAndMakeTheButtonJump) {
    Focus();
    EXPECT_FALSE(handler.IsRunning()) << "nothing is new";
    collection.AddNewTask(floor);
    collection.AddNewTask(lamp);
    others = 1;
    Focus();
    Focus();
    EXPECT_EQ(Watch(), "01111222!2333!3333!3") << "half a second apart";
    EXPECT_TRUE(Badge().Active());
    EXPECT_TRUE(cards->Children().empty());
    EXPECT_TRUE(collection.NewTasks().empty());
}

TEST_F(NewTaskAnimatorTest, CardsDisappearWhenTheViewLosesTheFocus) {
    collection.AddNewTask(floor);
    Focus();
    Focus(false);
    EXPECT_EQ(collection.NewTasks().size(), 1u) << "it hasn't been shown yet";
    Focus();
    for (int i = 0; i < 4; ++i) Frame();
    ASSERT_EQ(cards->Children().size(), 1u);
    EXPECT_FALSE(cards->Children()[0]->FindNode("Icon")->Active()) << "there is no such icon";
    Focus(false);
    EXPECT_TRUE(cards->Children().empty());
    EXPECT_TRUE(Badge().Active());
    Focus();
    EXPECT_FALSE(handler.IsRunning());
}
