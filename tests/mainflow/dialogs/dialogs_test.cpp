#include "engine/canvas/button.h"
#include "mainflow/dialogs/SharedViewControllers.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterSharedDialogClasses();

namespace {
struct DialogsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterSharedDialogClasses();
    }

    DialogsTest() {
        files["SharedViewControllers/BasicDialogView"] = R"({
            place: {}, Canvas: {},
            BasicDialogView: { title: "Title", message: "Message", first: "First",
                firstLabel: "First", second: "Second", secondLabel: "Second" },
            children: { Title: { Text: {} }, Message: { Text: {} }, Buttons: { children: {
                First: { place: { left: 340, width: 200 }, Text: {}, Button: { click: "FirstButtonPressRegistered" } },
                Second: { place: { right: 340, width: 200 }, Text: {}, Button: { click: "SecondButtonPressRegistered" } } } } } })";
        files["SharedViewControllers/SpinnerView"] = R"({
            place: {}, Canvas: {}, SpinnerView: { spinner: "Spool", text: "Words" },
            children: { Spool: { active: false }, Words: { Text: {} } } })";
    }

    void LetViewsArriveAndLeave() {
        for (int i = 0; i < 5; ++i) Frame();
    }
    Node* Find(const char* name) {
        const std::vector<Node*> found = tree.Root().FindNodes(name);
        return found.empty() || !found[0]->Active() ? nullptr : found[0];
    }
    std::string TextOf(const char* name) {
        Node* const node = Find(name);
        return node ? node->Find<Text>()->Get() : "none";
    }
    // The answer, if the waiting routine has ended.
    std::string AnswerText() {
        return waiting.IsTerminated() ? std::to_string(int(answer.value)) : "";
    }

    SharedViewControllersFactory factory{framework.viewPresentation};
    std::unique_ptr<IBasicDialogViewController> dialog = factory.CreateBasicDialogViewController();
    EnumeratorResult<BasicDialogResult> answer;
    Fiber waiting;
};
}  // namespace

TEST_F(DialogsTest, ButtonsWithoutATextAreHidden) {
    const struct {
        const char *first, *second, *pressed, *told;
        float x;  // centre of the pressed button
    } cases[] = {{"No", "Yes", "First", "0", 440},
                 {"No", "Yes", "Second", "1", 640},
                 {"Ok", "", "First", "0", 540},
                 {"", "Ok", "Second", "1", 540}};
    for (const auto& c : cases) {
        dialog = factory.CreateBasicDialogViewController();
        dialog->ShowView("Leave?", "Really?", c.first, c.second);
        waiting.Start(dialog->WaitForResultAndClose(answer));
        Frame();
        EXPECT_EQ(TextOf("Title") + TextOf("Message"), "Leave?Really?");
        EXPECT_EQ(TextOf("First"), *c.first ? c.first : "none");
        EXPECT_EQ(TextOf("Second"), *c.second ? c.second : "none");
        EXPECT_EQ(Find(c.pressed)->GetRectangle().AreaInParent().Middle().x, c.x);
        EXPECT_EQ(AnswerText(), "");
        Find(c.pressed)->Find<Button>()->Press();
        Frame();
        EXPECT_EQ(AnswerText(), c.told);
        LetViewsArriveAndLeave();
        EXPECT_EQ(stack.Count(), 0);
    }
    dialog->ShowView("Again", "", "", "");
    EXPECT_EQ(stack.Count(), 0) << "it only shows a single dialog";
}

TEST_F(DialogsTest, DialogAndItsWaitingRoutineEndTogether) {
    waiting.Start(dialog->WaitForResultAndClose(answer));
    EXPECT_EQ(AnswerText(), "-1") << "nothing is shown yet";

    dialog->ShowView("", "", "", "Ok");
    waiting.Start(dialog->WaitForResultAndClose(answer));
    framework.viewPresentation.CloseAndDestroyView(*stack.TopView(), Animate::No);
    Frame();
    EXPECT_EQ(AnswerText(), "-1") << "it was closed from outside";

    dialog = factory.CreateBasicDialogViewController();
    dialog->ShowView("", "", "", "Ok");
    waiting.Start(dialog->WaitForResultAndClose(answer));
    waiting.Terminate();
    LetViewsArriveAndLeave();
    EXPECT_EQ(stack.Count(), 0) << "nobody waits any more";
}

TEST_F(DialogsTest, SpinnerCanBeShownAgainWhileItCloses) {
    const auto spinner = factory.CreateSpinnerViewController();
    spinner->CloseView();
    spinner->UpdateMessage("nobody sees this");
    for (int i = 0; i < 2; ++i) {
        spinner->ShowView("One");  // the second time while the first one is still closing
        spinner->ShowView("Another one");
        LetViewsArriveAndLeave();
        EXPECT_EQ(TextOf("Words"), "One");
        EXPECT_TRUE(Find("Spool"));
        spinner->UpdateMessage("Two");
        EXPECT_EQ(TextOf("Words"), "Two");
        EXPECT_EQ(stack.Count(), 1);
        spinner->CloseView();
    }
    LetViewsArriveAndLeave();
    EXPECT_EQ(stack.Count(), 0);
}
