#include "engine/canvas/text.h"
#include "story/cutscenes/stage.h"
#include "story/presentation/messages/StoryTextMessageView.h"
#include "story/presentation/messages/StoryTextMessages.h"
#include "ui/languages/authoring/SourceTexts.h"
#include "ui/views/canvas/canvas_views.h"

#include <cmath>

void RegisterCutsceneClasses();
void RegisterStoryTextMessageClasses();

namespace {
struct Messages : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered =
            (RegisterCutsceneClasses(), RegisterStoryTextMessageClasses(), true);
        ASSERT_TRUE(registered);
    }
    // Each slip is 100 high, with a gap of 10 between them. Slips above a height of 150 disappear
    // when the next one arrives.
    Messages() {
        files[StoryTextMessageCharacters::path] =
            R"({ characters: [{ id: "W", name: "Wrenna" }] })";
        files["Slip"] = R"({ place: { top: 0, width: 50, height: 1, pivot: [0.5, 1] },
            StoryTextMessageUI: { nameText: "Name", bodyText: "Body", senderPivot: "Own",
                receiverPivot: "Theirs", minHeight: 80, leftRightBubbleOffset: 7,
                showScaleCurve: { keys: [{}, { time: 0.1, value: 1 }] },
                hideAnimationCurve: { keys: [{ value: 1 }, { time: 0.1 }] } },
            children: { Own: {}, Theirs: {}, Name: { Text: {} }, Body: { place: { height: 20 }, Text: {} } } })";
        files[StoryTextMessageView::path] = R"({ place: {}, Canvas: {}, StoryTextMessageView: {
                messageTemplate: "Slip", messagesPivot: "Slips", maxMessageHeight: "Limit",
                messagesLeftPosition: "Left", messagesRightPosition: "Right", messageSpacing: 10,
                tapToContinueText: "Next", continueButton: "Next",
                moveMessagesUpCurve: { keys: [{}, { time: 0.1, value: 1 }] } },
            children: { Limit: { place: { width: 1, height: 1, y: 150 } }, Next: {},
                Left: { place: { width: 50, height: 2, x: -100 }, children: { Slips: {} } },
                Right: { place: { width: 50, height: 2, x: 100 } } } })";
        stage.system.logicRegistry.Register(message);
        stage.system.logicRegistry.Register(close);
    }

    static std::string Slip(const std::string& text, const std::string& more = "") {
        return R"({ _type_: "StoryTextMessageA", s: "W", m: ")" + text + "\"" + more + " }, ";
    }
    void Begin(const std::string& actions, int frames = 8) {
        scene = stage.Scene("{ groups: [{ actions: [" + actions + "] }] }");
        player.Start(scene->Run());
        Frames(frames);
    }
    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    StoryTextMessageView* View() { return dynamic_cast<StoryTextMessageView*>(stack.TopView()); }
    void Tap() {
        View()->Owner().Call("OnTapToContinue");
        Frames(8);
    }
    // The visible messages, with the positions of their slips.
    std::string Read() {
        std::string all;
        if (!View()) return all;
        const Matrix toView = View()->Owner().WorldMatrix().Inverse();
        for (const auto* const one : tree.Root().FindAllBelow<StoryTextMessageUI>()) {
            if (one->IsHidden()) continue;
            const Vector3 place = toView(one->Owner().WorldPosition());
            all += one->Owner().FindNodes("Body").at(0)->Find<Text>()->Get() + " " +
                   std::to_string(int(std::lround(place.x))) + " " +
                   std::to_string(int(std::lround(place.y))) + ", ";
        }
        return all;
    }

    StoryTextMessageViewController controller{stack};
    StoryTextMessageActionLogic message{controller};
    CloseStoryTextMessagesActionLogic close{controller};
    SceneStage stage;
    std::shared_ptr<Cutscene> scene;
    Fiber player;
};
}  // namespace

TEST_F(Messages, TheNewestOneStaysWhereItIsAndTheOthersMoveUp) {
    Begin(Slip("a") + Slip("b", R"(, t: "Sender")") + Slip("c") + Slip("d", R"(, pos: "Right")") +
          R"({ _type_: "CloseStoryTextMessages" }, { _type_: "WaitAction", duration: 9 })");
    EXPECT_EQ(Read(), "a -93 1, ");
    EXPECT_TRUE(View()->AwaitsAnswer() && scene->WaitsForPlayer());
    Tap();
    EXPECT_EQ(Read(), "a -93 111, b -107 1, ");
    Tap();
    EXPECT_EQ(Read(), "a -93 221, b -107 111, c -93 1, ") << "slip a was still below the limit";
    Tap();
    EXPECT_EQ(Read(), "b 93 221, c 107 111, d 107 1, ") << "all of them change sides";
    Tap();
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(player.IsTerminated());
}

TEST_F(Messages, TapsAreOnlyAskedForWhileTheyCount) {
    Begin(Slip("a") + R"({ _type_: "WaitAction", duration: 9 })");
    const Node& prompt = *View()->Owner().FindNodes("Next").at(0);
    EXPECT_TRUE(prompt.Active());
    Tap();
    EXPECT_FALSE(prompt.Active());
}

TEST_F(Messages, SkipClosesMessagesAtOnce) {
    for (const int after : {0, 1, 2, 3, 8}) {  // even while the first slip is still appearing
        Begin(Slip("a") + Slip("b") + R"({ _type_: "CloseStoryTextMessages" })", after);
        scene->Skip();
        Frames(8);
        EXPECT_TRUE(player.IsTerminated()) << after;
        EXPECT_EQ(stack.Count(), 0) << after;
    }
}

TEST_F(Messages, CloseWithTheirScene) {
    for (const bool isBrokenOff : {true, false}) {
        Begin(Slip("a"));
        if (isBrokenOff)
            player.Terminate();
        else
            Tap();
        EXPECT_TRUE(player.IsTerminated());
        Frame();
        EXPECT_EQ(stack.Count(), 0);
        EXPECT_EQ(Read(), "");
    }
}

TEST_F(Messages, MessagesOfUnknownCharactersArentShown) {
    Begin(
        R"({ _type_: "StoryTextMessageA", s: "Nobody", m: "x" }, { _type_: "WaitAction", duration: 9 })");
    EXPECT_EQ(stack.Count(), 1);
    EXPECT_EQ(Read(), "");
}

TEST_F(Messages, CharacterNamesAreCollectedForTranslation) {
    StoryTextMessageCharacters table{{{.name = "The lighthouse", .id = "lighthouse"}}};
    SourceTexts texts;
    texts.VisitData(table.path, memberType<StoryTextMessageCharacters>, &table);
    std::string found;
    for (const auto& [key, info] : texts.All()) found += info.Text;
    EXPECT_EQ(found, "The lighthouse");
}
