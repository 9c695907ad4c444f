#include "EpisodeCards.h"
#include "story/episodes/view/EpisodeChooseTaskButton.h"
#include "story/episodes/view/EpisodesButton.h"
#include "story/episodes/view/EpisodesFlow.h"
#include "story/tasks/model/FirstTaskEvaluator.h"

void RegisterEpisodeCompletionClasses();

namespace {
struct EpisodesViewTest : EpisodeCardsTest, IChooseTaskButtonFactoryRegistry {
    static void SetUpTestSuite() {
        EpisodeCardsTest::SetUpTestSuite();
        static const bool registered = (RegisterEpisodeCompletionClasses(), true);
        ASSERT_TRUE(registered);
    }
    EpisodesViewTest()
        : EpisodeCardsTest({{"A", "x"},
                            {"B", "letter*, y < letter"},
                            {"C", "z"},
                            {"D", "w"},
                            {"Feast", "v", true}}) {
        order.config->orderedEpisodeIds = {{"A"}, {"B", "C"}, {"D"}};
        files["Tab"] =
            "{ place: {}, EpisodeTabButton: { deselectedPivot: \"Off\", selectedPivot: \"On\" }, "
            "children: { On: {}, Off: {} } }";
        files[EpisodesView::path] =
            "{ place: {}, Canvas: {}, EpisodesView: { itemHolder: \"People\", scrollRect: "
            "\"Tabs\", viewStackWidget: \"Cards\", tabButtonPrefab: \"Tab\", "
            "tabButtonPrefabDefault: \"Tab\", episodeInfoViewPrefab: \"Card\", "
            "episodeInfoViewPrefabDefault: \"Card\" }, children: { Tabs: { place: {}, ScrollView: "
            "{ content: \"People\" }, children: { People: { place: {} } } }, Cards: { place: {}, "
            "ViewStackWidget: { viewLocation: \"Cards\" } } } }";
    }
    void Register(IChooseTaskButtonFactory&) override {}

    void Open(const std::string& episode = "") {
        flows.Push(factory.CreateEpisodesFlow(episode));
        Frames();
    }
    EpisodeVisualState Tap(std::size_t tab) {
        All<EpisodeTabButton>().at(tab)->Clicked.Raise();
        Frames();
        return Card().State();
    }
    EpisodeInfoWidget& Card() {
        const auto cards = All<EpisodeInfoWidget>();
        EXPECT_EQ(cards.size(), 1u);
        return *cards.at(0);
    }
    void PressCard() {
        Card().Owner().Call("InvokeButtonClicked");
        Frames();
    }

    const EpisodesFlowServices services{
        model, stack, canvasViews.viewStackWidgetController, *this, progression.model, *this};
    EpisodesFlowFactory factory{services};
};
}  // namespace

TEST_F(EpisodesViewTest, CardsOfferWhatCanBeDone) {
    using enum EpisodeVisualState;
    Play("A", "x");
    away = {"C"};
    Open();
    EXPECT_EQ(All<EpisodeTabButton>().size(), 5u)
        << "none for the special episode, and one at the end";
    EXPECT_EQ(Card().State(), Return);
    EXPECT_EQ(Tap(1), StartNewEpisode);
    EXPECT_EQ(Tap(3), Locked);
    EXPECT_EQ(Tap(2), Download);
    PressCard();
    EXPECT_EQ(TakeLog(), "fetchC");
    EXPECT_EQ(Card().State(), Downloading);
    away.clear();
    fetched.clear();
    Frames();
    EXPECT_EQ(Card().State(), StartNewEpisode) << "it refreshes itself";
}

TEST_F(EpisodesViewTest, LeadsIntoAnotherEpisodeOnly) {
    Play("A", "x");
    Open();
    PressCard();
    EXPECT_EQ(TakeLog(), "");
    EXPECT_EQ(stack.Count(), 0);
    Open("B");
    PressCard();
    EXPECT_EQ(TakeLog(), "toB");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(flows.Top());
}

TEST_F(EpisodesViewTest, LeavesNothingBehindHoweverFastThePlayerTaps) {
    Play("A", "x");
    Open();
    for (std::size_t i = 0; i < 20; ++i) {
        All<EpisodeTabButton>()[i * 3 % 5]->Clicked.Raise();
        if (i % 3) Frame();
    }
    Frames();
    EXPECT_EQ(All<EpisodeInfoView>().size(), 1u);
    All<EpisodeTabButton>()[2]->Clicked.Raise();
    flows.TerminateAll();
    Frames(2);
    EXPECT_EQ(All<IView>().size(), 0u);
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(EpisodesViewTest, MainScreenShowsTheFaceOfTheCurrentEpisode) {
    CurrentEpisodeCharacterIconHandler handler(model);
    Play("A");
    TestView& screen = Show("CurrentEpisodeCharacterIcon: { icon: \".\" }, TextureWidget: {}");
    const auto& face = *screen.Owner().Find<TextureWidget>();
    EXPECT_EQ(face.TextureId(), "A_TabButton");
    Play("B");
    EXPECT_EQ(face.TextureId(), "B_TabButton");
    screen.Owner().Destroy();
    Frames(2);
    Play("A");
}

TEST_F(EpisodesViewTest, LaterEpisodesBeginWithTheirCardInTheListOfTasks) {
    files["Episodes/EpisodeTaskButton"] = files["Card"];
    FirstTaskEvaluator firstTasks(model, trees.factory, progression.model);
    EpisodeChooseTaskButtonFactory cards(firstTasks, model, progression.model, *this);
    const auto create = [&] {
        const auto tasks = Tree();
        return cards.TryCreateTaskButton(*tasks->GetTasks().back(), *tasks, tree.CurrentScene());
    };
    Play("A");
    EXPECT_FALSE(create());
    Play("A", "x");
    Play("B");
    IChooseTaskButton* const button = create();
    ASSERT_TRUE(button);
    const Connection clicked = button->Clicked.Connect([] { AddToLog("begins"); });
    PressCard();
    EXPECT_EQ(TakeLog(), "begins");
}
