/*
 * Plays through the story map: its areas, pins, menu, lineup and the flow that opens and closes
 * it. The prefabs are short texts in the files map, and the fixture acts as the area database, the
 * area loader and the dialog factory. Play sets the progress, from which the area model derives
 * what is locked or new. The launcher then starts the flow, tests press buttons by calling their
 * handlers by name, and Frames lets the flow react. The log tells what happened, with "cover" and
 * "lift" for the curtain and "sorry" for the error dialog.
 */
#include "engine/canvas/drop_down.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/texture.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "story/episodes/view/DesaturatedImage.h"
#include "story/episodes/view/EpisodeCards.h"
#include "story/map/SilhouetteImage.h"
#include "story/map/StoryMapMainFlow.h"
#include "story/map/StoryMapPin.h"
#include "story/notes/INotesProvider.h"
#include "story/notes/NoteData.h"
#include "story/taskrewards/ITaskRewardGetter.h"
#include "story/tasks/model/TaskProgress.h"
#include "story/transitions/ITransitionController.h"

void RegisterEpisodeCompletionClasses();
void RegisterStoryMapClasses();

namespace {
Routine LogWord(std::string word) {
    AddToLog(word);
    co_return;
}

// Only showing and removing a view by its type is logged. The other routines end at once without a
// trace, so a log of "cover lift" is one complete loading.
struct Curtain : ITransitionController {
    Routine ShowTransitionView(TransitionViewType, std::string, std::string, Animate) override {
        return LogWord("cover");
    }
    Routine ShowTransitionView(TransitionLocation, std::string, std::string, Animate) override {
        co_return;
    }
    Routine RemoveTransitionView(TransitionViewType, Animate, MoveToFront) override {
        return LogWord("lift");
    }
    Routine RemoveAllTransitionViewExcept(TransitionViewType, Animate) override { co_return; }
    Routine RemoveAllTransitionViews(Animate) override { co_return; }
    bool HasActiveTransitionView() const override { return false; }
    bool IsAnimatingTransition() const override { return false; }
};

// Answers each question with null or an empty result, so the map has to do without rewards.
struct NoRewards : ITaskRewardGetter {
    PresentPackage TryGetRewardForStoryTaskType(const std::string&, const ITaskTree&,
                                                StoryTaskType) const override {
        return nullptr;
    }
    std::vector<StoryTaskTypeReward> IterateRewardsOfStoryTaskTypes(
        const std::string&, const ITaskTree&) const override {
        return {};
    }
    std::vector<ProgressRewards> IterateProgressRewards(const std::string&,
                                                        const ITaskTree&) const override {
        return {};
    }
    std::vector<PresentPackage> IterateAllKindOfRewards(const std::string&,
                                                        const ITaskTree&) const override {
        return {};
    }
    std::optional<StoryTaskType> TryGetStoryTaskTypeFromRewardPackage(
        const std::string&, const ITaskTree&, const PresentPackage&) const override {
        return {};
    }
    std::optional<ProgressRewards> TryGetProgressRewardsFromRewardPackage(
        const std::string&, const ITaskTree&, const PresentPackage&) const override {
        return {};
    }
    std::shared_ptr<const TaskRewards> TryGetRewardsFromEpisode(const std::string&,
                                                                const ITaskTree&) const override {
        return nullptr;
    }
};

struct StoryMapTest : EpisodeCardsTest,
                      IMapAreaDatabaseProvider,
                      IMapAreaLoader,
                      ITaskProgressionCalculator,
                      ISharedViewControllersFactory {
    // This hides the function of the base class, so that one has to be called here. The static
    // makes sure that the classes are registered only once, even if the suite is set up again.
    static void SetUpTestSuite() {
        EpisodeCardsTest::SetUpTestSuite();
        static const bool registered =
            (RegisterEpisodeCompletionClasses(), RegisterStoryMapClasses(), true);
        ASSERT_TRUE(registered);
    }
    StoryMapTest() : EpisodeCardsTest({{"A", "x"}, {"B", "y"}, {"C", "z"}}) {
        order.config->orderedEpisodeIds = {{"A"}, {"B"}, {"C"}};
        // Four pin locations, but only A and B are episodes of this story. The one for "Gone" and
        // the one without an id must not get a pin, which is why two pins are expected later.
        files["Area"] =
            "{ place: {}, MapArea: { pinsContainer: \".\" }, children: { "
            "a: { StoryMapPinLocation: { episodeId: \"A\" } }, b: { StoryMapPinLocation: { "
            "episodeId: \"B\" } }, nobody: { StoryMapPinLocation: { episodeId: \"Gone\" } }, "
            "none: { StoryMapPinLocation: {} } } }";
        // One node can serve for several references. Only "New" and the button have nodes of their
        // own, because the bubble is looked at separately.
        files[StoryMapPin::path] =
            "{ StoryMapPin: { iconWidget: \"Face\", iconImage: \"Face\", selectedFrame: \"P\", "
            "unselectedFrame: \"P\", selectedIcon: \"P\", completedIcon: \"P\", lockedIcon: \"P\", "
            "rootTransform: \"P\", silhouetteMask: \"P\", notificationBubble: \"New\", button: "
            "\"Press\" }, children: { Face: { TextureWidget: {}, DesaturatedImage: {} }, P: {}, "
            "New: {}, Press: {} } }";
        files[StoryMapLineupCharacter::path] =
            "{ StoryMapLineupCharacter: { textureWidget: \"Face\", silhouette: \"Face\", "
            "silhouetteMask: \"Face\", particlesContainer: \"Face\" }, children: { Face: { "
            "TextureWidget: {} } } }";
        files[StoryMapMainView::path] =
            "{ place: {}, Canvas: {}, StoryMapMainView: { mapViewContent: \"Map\", "
            "episodeInfoWidget: \"Info\", mapMenu: \"Menu\", overlay: \"Veil\", lineup: \"People\" "
            "}, children: { Map: { place: {} }, Veil: {}, Info: { like: \"Card\" }, Menu: { "
            "DropDown: {}, StoryMapMenu: { mapMenuDropdown: \"Menu\", list: \"List\", "
            "notificationBubble: \"List\" }, children: { List: {} } }, People: { StoryMapLineup: { "
            "charactersContainer: \"Row\", characterOffset: 10 }, children: { Row: {} } } } }";
    }

    Routine LoadDatabase() override { co_return; }
    const MapAreaDatabase& GetLoadedDatabase() const override { return areas; }
    // If the file is missing, the result stays empty and the routine still ends normally. Tests
    // erase "Area" to make the loading fail this way.
    Routine LoadMapArea(std::string areaId, Ref<Node> parent,
                        EnumeratorResult<Ref<MapArea>> result) override {
        if (files.contains(areaId)) result.value = Assets::Create<MapArea>(areaId, *parent);
        co_return;
    }
    TaskProgressionResult Calculate(const ITaskTree&) const override { return {}; }
    struct Dialog : IBasicDialogViewController {
        void ShowView(const std::string&, const std::string&, const std::string&,
                      const std::string&) override {
            AddToLog("sorry");
        }
        Routine WaitForResultAndClose(EnumeratorResult<BasicDialogResult>) override { co_return; }
    };
    std::unique_ptr<IBasicDialogViewController> CreateBasicDialogViewController() override {
        return std::make_unique<Dialog>();
    }
    std::unique_ptr<ISpinnerViewController> CreateSpinnerViewController() override {
        return nullptr;
    }

    // A locked area is marked "-" and an open one that is new "!". Locked is checked first, so an
    // area that is both shows only "-".
    std::string States() {
        std::string states;
        for (const StoryMapArea& area : model_.GetStoryMapAreas())
            states += area.MapAreaInfo->areaName + (area.IsLocked ? "- " : area.IsNew ? "! " : " ");
        return states;
    }
    // Pins come in the order of the area's children, so 0 is episode A and 1 is episode B. A
    // missing pin throws instead of reading past the end.
    StoryMapPin& Pin(std::size_t index) { return *All<StoryMapPin>().at(index); }

    // The areas are deliberately not in the order of the story, and share one prefab. Their names
    // tell them apart: the quay has the first two episodes, the hill has the third, and the last
    // area has none.
    MapAreaDatabase areas{
        {{"Area", "Hill", {"C"}}, {"Area", "Nowhere", {}}, {"Area", "Quay", {"B", "A"}}}};
    StoryMapAreaModel model_{*this, progression.model};
    Curtain curtain;
    const NoRewards rewards;
    // The notes are returned by reference, so even the empty one has to be a member.
    struct : INotesProvider {
        const NoteData& GetNoteDataByEpisodeId(const std::string& id) const override {
            return id == "A" ? letter : none;
        }
        const NoteData letter{"letter", "A", "Dear you", "Yours"}, none;
    } notes;
    // The services keep to the order of declaration: each one is built from members above it, and
    // the launcher comes last.
    const StoryMapServices map{stack,         *this, model,   progression.model, *this,
                               trees.factory, *this, rewards, curtain,           notes};
    const StoryMapFlowServices services{map, model_, *this, *this, flows};
    StoryMapFlowLauncher launcher{services};
};
}  // namespace

TEST_F(StoryMapTest, LockedPicturesHaveNoColours) {
    files["Pictures"] =
        "{ place: {}, children: { Person: { SilhouetteImage: {} }, Pin: { DesaturatedImage: {} } } "
        "}";
    const Node& pictures = *templates.Copy("Pictures", tree.CurrentScene());
    // Draws the image alone into an empty list and reads the shader of the first run. It needs a
    // texture and a size to be drawn at all, and a run without a material counts as "plain".
    const auto shaderOf = [](TextureImage& image) {
        image.texture = std::make_shared<Target>(4, 4);
        image.Owner().GetRectangle().SetSize({4, 4});
        DrawList list;
        list.Start({{}, Projection::Orthographic(10, 10, -1, 1), {0, 0, 10, 10}});
        list.StartElement({});
        image.Draw(list);
        const Material* const material = list.Runs().at(0).material;
        return material ? material->Shader() : "plain";
    };
    EXPECT_EQ(shaderOf(*pictures.FindBelow<SilhouetteImage>()), "Silhouette");
    auto& pin = *pictures.FindBelow<DesaturatedImage>();
    // A silhouette has its shader from the start, but this image only uses its own once there is
    // some desaturation.
    EXPECT_EQ(shaderOf(pin), "plain");
    pin.SetDesaturation(1);
    EXPECT_EQ(shaderOf(pin), "Desaturate");
}

TEST_F(StoryMapTest, AreasFollowTheOrderOfTheStory) {
    Play("A", "x");
    // The quay is new while B is still to be played. After B it is no longer new, and the hill
    // opens for C. An area without episodes stays locked to the end.
    EXPECT_EQ(States(), "Quay! Hill- Nowhere- ");
    Play("B", "y");
    EXPECT_EQ(States(), "Quay Hill! Nowhere- ");
    Play("C", "z");
    EXPECT_EQ(States(), "Quay Hill Nowhere- ");
}

TEST_F(StoryMapTest, LeadsFromAPinIntoItsEpisode) {
    Play("A", "x");
    launcher.LaunchMainFlow();
    Frames();
    EXPECT_EQ(TakeLog(), "cover lift");
    ASSERT_EQ(All<StoryMapPin>().size(), 2u) << "one for each episode that exists";
    // B hasn't been started, so its pin shows the bubble.
    EXPECT_TRUE(Pin(1).Owner().FindNode("New")->ActiveSelf());
    Pin(1).Owner().Call("InvokeButtonPressed");
    EXPECT_EQ(All<EpisodeInfoWidget>().at(0)->State(), EpisodeVisualState::StartNewEpisode);
    All<EpisodeInfoWidget>().at(0)->Owner().Call("InvokeButtonClicked");
    Frames();
    // The map has handed over to episode B, and none of its views may remain.
    EXPECT_EQ(TakeLog(), "toB");
    EXPECT_EQ(All<IView>().size(), 0u);
}

TEST_F(StoryMapTest, BackButtonClosesTheTopmostPanel) {
    Play("A", "x");
    launcher.LaunchMainFlow();
    Frames();
    StoryMapMainView& view = *All<StoryMapMainView>().at(0);
    Pin(1).Owner().Call("InvokeButtonPressed");
    // The lineup is opened on top of the episode's card, so the first step back closes only the
    // lineup, the second the card, and the third the map itself.
    view.Owner().Call("InvokeLineupButtonPressed");
    const auto goBack = [&] {
        view.Owner().Call("InvokeBackButtonPressed");
        Frames();
    };
    goBack();
    EXPECT_FALSE(view.Lineup().Owner().ActiveSelf());
    EXPECT_TRUE(view.InfoWidget().Owner().ActiveSelf());
    goBack();
    EXPECT_FALSE(view.InfoWidget().Owner().ActiveSelf());
    ASSERT_EQ(All<StoryMapMainView>().size(), 1u);
    // This removes the view, so the reference to it must not be used from here on.
    goBack();
    EXPECT_EQ(All<StoryMapMainView>().size(), 0u);
}

TEST_F(StoryMapTest, FetchesAStoryBeforeItCanBegin) {
    Play("A", "x");
    away = {"B"};
    launcher.LaunchMainFlow();
    Frames();
    Pin(1).Owner().Call("InvokeButtonPressed");
    EpisodeInfoWidget& card = *All<EpisodeInfoWidget>().at(0);
    EXPECT_EQ(card.State(), EpisodeVisualState::Download);
    // Drops what the opening has logged, so that only the download is seen below.
    TakeLog();
    card.Owner().Call("InvokeButtonClicked");
    EXPECT_EQ(TakeLog(), "fetchB");
    EXPECT_EQ(card.State(), EpisodeVisualState::Downloading);
    // From now on B counts as present and no longer as being fetched. The card notices this in the
    // next frames without another click.
    away.clear();
    fetched.clear();
    Frames();
    EXPECT_EQ(card.State(), EpisodeVisualState::StartNewEpisode);
}

TEST_F(StoryMapTest, TheMenuLeadsToAreasThatAreOpen) {
    Play("A", "x");
    Play("B", "y");
    launcher.LaunchMainFlow();
    Frames();
    TakeLog();
    auto& menu = *All<DropDown>().at(0);
    // Entries follow the order of the story: 0 is the quay, 1 the hill and 2 the locked area. The
    // result is the selected name and then the log, so "Quay " with nothing after it means that no
    // area was loaded.
    const auto choose = [&](int area) {
        menu.Choose(area);
        Frames();
        return All<StoryMapMenu>().at(0)->GetSelectedItemValue() + " " + TakeLog();
    };
    EXPECT_EQ(choose(2), "Quay ") << "that one is locked";
    EXPECT_EQ(choose(1), "Hill cover lift");
    EXPECT_EQ(All<StoryMapPin>().size(), 2u) << "those of the other area are gone";
    // Choosing the area that is already shown doesn't load it again.
    EXPECT_EQ(choose(1), "Hill ");
    // The quay is open, but its prefab is gone now. The curtain must be lifted before the dialog
    // appears, and the map closes afterwards.
    files.erase("Area");
    menu.Choose(0);
    Frames();
    EXPECT_EQ(TakeLog(), "cover lift sorry");
    EXPECT_TRUE(All<IView>().empty());
}

TEST_F(StoryMapTest, FailedLoadingRemovesTheCurtain) {
    Play("A");
    files.erase("Area");
    launcher.LaunchMainFlow();
    Frames();
    EXPECT_EQ(TakeLog(), "cover lift sorry");
    EXPECT_EQ(All<IView>().size(), 0u);
    // The flow has ended too, instead of waiting without a view.
    EXPECT_FALSE(flows.Top());
}

TEST_F(StoryMapTest, LineupIsFilledFromTheMiddle) {
    files["Person"] = "{ StoryMapLineupCharacter: {} }";
    files["People"] =
        "{ StoryMapLineup: { charactersContainer: \"Row\", characterOffset: 10 }, children: { Row: "
        "{} } }";
    const struct {
        int count;
        // With an odd number the first person stands in the middle and the others go left and
        // right in steps of 10. With an even number all move by half a step: 0, -10, 10, -20
        // become 5, -5, 15, -15.
        std::vector<float> places;
    } cases[] = {{1, {0}}, {2, {5, -5}}, {3, {0, -10, 10}}, {4, {5, -5, 15, -15}}};
    auto& lineup = Assets::Create<StoryMapLineup>("People", tree.CurrentScene());
    for (const auto& [count, places] : cases) {
        std::vector<StoryMapLineupCharacter*> people;
        for (int i = 0; i < count; ++i)
            people.push_back(
                &Assets::Create<StoryMapLineupCharacter>("Person", lineup.CharactersContainer()));
        lineup.SetCharacters(people);
        // The two positions are added, so it doesn't matter whether the container or the people
        // carry the half step.
        for (std::size_t i = 0; i < people.size(); ++i)
            EXPECT_EQ(people[i]->Owner().position.x + lineup.CharactersContainer().position.x,
                      places[i])
                << i << " of " << count;
        lineup.Show(false);
    }
}
