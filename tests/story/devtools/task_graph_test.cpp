#include "PlayedStory.h"
#include "engine/canvas/text.h"
#include "foundation/flows/flow_stack.h"
#include "story/devtools/TaskCheatFlow.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterTaskCheatingClasses();

namespace {
struct TaskGraphTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterTaskCheatingClasses(), true);
        ASSERT_TRUE(registered);
    }
    TaskGraphTest() {
        files["Line"] = "{ Image: {} }";
        files["Item"] =
            R"({ TaskCheatViewItem: { label: "Label", uncompleted: "Open", completed: "Done", active: "Next" },
            children: { Label: { Text: {} }, Open: {}, Done: {}, Next: {} } })";
        files["TaskCheating/TaskCheatView"] = R"({ place: {}, Canvas: {},
            TaskCheatView: { item: "Item", line: "Line", itemSize: "200 80", parent: "Graph", empty: "Empty" },
            children: { Graph: { place: { top: 0, height: 10 } }, Empty: { active: false } } })";
    }
    void Open(PlayedStory& story) {
        flows.Push(TaskCheatFlowFactory(stack, story.jumper).CreateFlow());
        for (int i = 0; i < 10; ++i) Frame();
    }
    TaskCheatView* View() const { return dynamic_cast<TaskCheatView*>(stack.TopView()); }

    // All boxes, from top to bottom and from left to right: "a+ b! c". "+" is done, "!" is open.
    std::string Boxes() const {
        std::vector<std::pair<std::pair<float, float>, std::string>> boxes;
        for (auto* const item : View()->Root().FindAllBelow<TaskCheatViewItem>()) {
            Node& node = item->Owner();
            const Vector2 place = node.GetRectangle().GetPlacement().position;
            boxes.push_back(
                {{-place.y, place.x},
                 node.FindBelow<Text>()->Get() + (node.FindNode("Done")->ActiveSelf()   ? "+"
                                                  : node.FindNode("Next")->ActiveSelf() ? "!"
                                                                                        : "")});
        }
        std::ranges::sort(boxes);
        std::string all;
        for (const auto& [place, name] : boxes) all += (all.empty() ? "" : " ") + name;
        return all;
    }
    void Press(const std::string& label) {
        for (auto* const item : View()->Root().FindAllBelow<TaskCheatViewItem>())
            if (item->Owner().FindBelow<Text>()->Get() == label) item->Clicked.Raise();
    }

    FlowStack flows;
};
}  // namespace

TEST_F(TaskGraphTest, LeadsToTheTaskThatIsPressed) {
    PlayedStory story({{"A", "a*, b < a, c < b, d < a, e < c d"}});
    story.Play("A", "a");
    Open(story);
    // "Complete chapter" isn't a task, so its box keeps the "+" that it has in the template.
    EXPECT_EQ(Boxes(), "a+ b! d! c e Complete chapter+");
    Press("c");
    EXPECT_EQ(Boxes(), "a+ b+ d! c! e Complete chapter+");
    Press("Complete chapter");
    EXPECT_EQ(Boxes(), "a+ b+ d+ c+ e+ Complete chapter+");
    EXPECT_TRUE(story.model.IsEpisodeComplete("A"));
    Press("a");
    EXPECT_EQ(Boxes(), "a! b d c e Complete chapter+");
    EXPECT_FALSE(story.model.IsEpisodeComplete("A"));

    View()->Closed.Raise();
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_TRUE(flows.TraverseStack().empty());
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(TaskGraphTest, SaysThatThereIsNothing) {
    PlayedStory story({{"A", "a < b, b < a"}});
    story.Play("A");
    Open(story);
    EXPECT_EQ(Boxes(), "");
    EXPECT_TRUE(View()->Root().FindNode("Empty")->Active());
}
