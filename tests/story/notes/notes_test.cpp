#include "story/notes/Notes.h"

#include "diagnostics/GivenConfig.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/text.h"
#include "liveops/placements/no_views.h"
#include "rewards/core/LoggingRewards.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/notes/NoteView.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterNoteClasses();
void RegisterTextureClasses();

namespace {
// Episode "A" is over, and its people write while "B" is being played.
struct NotesTest : CanvasViewsTest, StoryPlayer, LoggingRewardDisplays, IGameItemsDistributor {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterTextureClasses(), RegisterNoteClasses(),
                                        RegisterComponent<GameItemWidget>("GameItemWidget"), true);
        ASSERT_TRUE(registered);
    }
    NotesTest()
        : StoryPlayer({{"A", "a"}, {"Fair", "f", true}, {"B", "p, q, r, s"}, {"C", "x, y"}},
                      [](SettingsSections& sections) {
                          sections.Add<NotesPersistableState>("notes", Table::Private);
                      }) {
        order.config->orderedEpisodeIds = {{"A"}, {"B"}, {"C"}};
        files[NoteView::path] = R"({ place: {}, Canvas: {}, NoteView: { text: "Words",
            signOffText: "SignOff", signatureTextureWidget: "Name", signatureLayoutElement: "Name",
            characterTextureWidget: "Face", rewardGameItemWidget: "Item", rewardAmountText: "Amount" },
            children: { Words: { Text: {} }, SignOff: { Text: {} }, Amount: { Text: {} },
                        Name: { TextureWidget: {} }, Face: { TextureWidget: {} },
                        Item: { GameItemWidget: {} } } })";
    }

    void Distribute(const GameItemsDistributionPackage& granted) override {
        AddToLog("+" + std::to_string(granted.package.items.front().amount) +
                 granted.descriptionOfOrigin);
    }
    Flow CreateAutoOpenFlow(Reward) override { return std::make_shared<LoggingFlow>("open"); }

    std::string Queued() {
        std::string ids;
        for (const std::string& id : state.GetRequests()) ids += id + " ";
        return ids;
    }
    Routine RunPopUp() { return popUp.Run(noViews); }
    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    NoteView* Letter() { return dynamic_cast<NoteView*>(stack.TopView()); }

    const NotesCollection collection{{{"Inventory", "Coin"}, 100},
                                     {{"of-a", "A", "Dear you", "A."},
                                      {"of-b", "B", "Hello", "B."},
                                      {"of-fair", "Fair", "Come again", "F."}}};
    GivenConfig<NotesConfig> config;
    const NoteServices services{framework.viewPresentation, config, *this, *this, *this};
    NotesState state{document};
    NotesFlowStarter starter{collection, state, trees.taskEvents, progression.model};
    NotesPlacementRunnable popUp{services, collection, state};
    NoViews noViews;
};
}  // namespace

TEST_F(NotesTest, ArriveHalfwayThroughTheNextChapter) {
    Play("A", "a");
    Play("B", "p");
    EXPECT_EQ(Queued(), "") << "a quarter is done";
    Play("Fair", "f");
    Play("B", "q");
    EXPECT_EQ(Queued(), "of-a of-fair ");
    Play("B", "r s");
    EXPECT_EQ(Queued(), "of-a of-fair ") << "each only once, and none at the end of a chapter";
    Play("C", "x");
    EXPECT_EQ(Queued(), "of-a of-fair of-b ");
    state.MarkViewed("of-a");
    state.Request("of-a");
    EXPECT_EQ(Queued(), "of-fair of-b ");
}

TEST_F(NotesTest, NoNotesArriveBeforeAChapterEnds) {
    Play("B", "p q r");
    EXPECT_EQ(Queued(), "");
}

TEST_F(NotesTest, AreShownOneAfterTheOtherAndPayOnce) {
    config->Notes = {{"of-b", GameItemAmount{{"Inventory", "BoosterMagic"}, 2}}, {"of-a", {}}};
    for (const char* const id : {"of-a", "lost", "of-b"}) state.Request(id);
    Fiber main(RunPopUp());
    Frames(4);
    ASSERT_TRUE(Letter());
    EXPECT_EQ(Letter()->Owner().FindNodes("Words").at(0)->Find<Text>()->Get(), "Dear you");
    Fiber again(RunPopUp());
    Frames(4);
    EXPECT_EQ(stack.Count(), 2) << "the other run shows the next one";
    again.Terminate();
    Frames(4);

    Letter()->Owner().Call("CollectPressed");
    EXPECT_FALSE(Letter()->AwaitsAnswer());
    Frame();
    EXPECT_EQ(TakeLog(), "display +100Notes");
    EXPECT_EQ(Queued(), "lost of-b ") << "in the same frame as the grant";
    Frames(16);
    EXPECT_EQ(TakeLog(), "open");
    Letter()->Owner().Call("CollectPressed");
    Frames(20);
    EXPECT_EQ(TakeLog(), "display +2Notes open");
    EXPECT_TRUE(main.IsTerminated());
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_EQ(Queued(), "lost ") << "newer content may have this letter";
}

TEST_F(NotesTest, UncollectedNotesStayQueued) {
    state.Request("of-a");
    for (const bool isClosed : {true, false}) {
        Fiber run(RunPopUp());
        Frames(4);
        ASSERT_TRUE(Letter());
        if (isClosed)
            framework.viewPresentation.CloseAndDestroyView(*Letter(), Animate::No);
        else
            run.Terminate();
        Frames(4);
        EXPECT_EQ(stack.Count(), 0);
        EXPECT_EQ(Queued(), "of-a ");
    }
    EXPECT_EQ(TakeLog(), "");
}

TEST(NotesMerge, NotesCollectedOnAnotherDeviceAreDequeued) {
    NotesPersistableState own{{"a", "b"}, {"c"}};
    own.MergeFromOther({{"c", "d", "a"}, {"b", "e"}}, nullptr);
    EXPECT_EQ(own.queuedNotes, (std::vector<std::string>{"a", "d"}));
    EXPECT_EQ(own.shownNotes, (std::vector<std::string>{"c", "b", "e"}));
}
