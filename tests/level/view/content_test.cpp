/*
 * Checks which factory provides a level's background and content, and which picture
 * StoryPlaceImage chooses. ContentFor runs the factories and returns the names of the two nodes,
 * which tells the content of main levels from Festival's, where both nodes are called Lantern.
 * Festival's flags let a test stop it at a chosen step, and the factories must then fall back to
 * the content of main levels. The last test changes the story's location and reads the name of the
 * picture.
 */
#include "LevelViewTest.h"
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "level/view/GameViewContentFactories.h"
#include "level/view/StoryPlaceImage.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/locations/Location.h"

namespace {
struct GameViewContent : LevelViewTest {
    GameViewContent() {
        const std::string folder = "MainGameViewContent/";
        files[folder + "MainGameViewContent"] = R"({ MainGameViewContent: { root: "." } })";
        files[folder + "MainGameViewContentBackground"] =
            R"({ Image: {}, MainGameViewContentBackground: { root: ".", background: "." } })";
        // Empties the log, so that the tests find only what they have caused themselves.
        TakeLog();
    }

    // Returns the names of the background and the content that a level gets.
    std::string ContentFor(std::string_view context) {
        EnumeratorResult<std::shared_ptr<IGameViewContentAssets>> assets;
        const Fiber fiber(factories.CreateAssets(LevelPlayingContext(context), assets));
        // The templates are already in memory, so the routine must end without a single frame.
        EXPECT_TRUE(fiber.IsTerminated());
        const auto name = [](const auto& content) {
            const auto* const node = dynamic_cast<const Component*>(content.Get());
            return node ? node->Owner().name : "none";
        };
        // The background comes first in the text. "none" for the whole means that no assets were
        // made, while "none" for one name means an empty reference.
        return assets.value ? name(assets.value->GetGameViewBackgroundContent()) + " " +
                                  name(assets.value->GetGameViewContent())
                            : "none";
    }

    GameViewContentFactories factories;
};

// Creates the same content as for main levels, under another name.
struct Festival : MainGameViewContentFactory {
    bool CanCreateValidContent(const LevelPlayingContext& context) const override {
        return context.IsFlowContextAFullMatch("Festival");
    }
    bool IsContentReadyToBeLoaded(const LevelPlayingContext&) const override { return isReady; }
    bool IsContentLoaded(const LevelPlayingContext&) const override { return isLoaded; }
    Routine WaitForContentToBeLoaded(LevelPlayingContext, EnumeratorResult<bool> good) override {
        return Load(loads, good);
    }
    // Static, with copies of all it needs, so the coroutine doesn't depend on the factory while it
    // runs. The result is passed by value too, but its copies share one value, so the caller sees
    // what is put in it.
    static Routine Load(bool loads, EnumeratorResult<bool> good) {
        AddToLog("load");
        good.value = loads;
        co_return;
    }
    Routine CreateViewContent(LevelPlayingContext,
                              EnumeratorResult<Ref<IGameViewContent>> result) override {
        return Make<MainGameViewContent>(makes, result);
    }
    Routine CreateBackgroundContent(
        LevelPlayingContext, EnumeratorResult<Ref<IGameViewBackgroundContent>> result) override {
        return Make<MainGameViewContentBackground>(makes, result);
    }
    // Content is the component to add, and Interface the type under which the caller receives it.
    // If makes is false, the result stays empty, though the routine ends normally.
    template <class Content, class Interface>
    static Routine Make(bool makes, EnumeratorResult<Ref<Interface>> result) {
        if (makes)
            result.value = NodeTree::Current().PersistentScene().AddChild("Lantern").Add<Content>();
        co_return;
    }
    bool isReady = true, isLoaded = true, loads = true, makes = true;
};
}  // namespace

TEST_F(GameViewContent, ComesFromTheFirstReadyFactory) {
    const std::string own = "MainGameViewContentBackground MainGameViewContent";
    EXPECT_EQ(ContentFor("Festival"), own);

    Festival festival;
    factories.Register(festival);
    // A registered factory is passed over when its CanCreateValidContent refuses the level.
    EXPECT_EQ(ContentFor("Main"), own);
    EXPECT_EQ(ContentFor("Festival"), "Lantern Lantern");

    festival.isLoaded = false;
    EXPECT_EQ(ContentFor("Festival"), "Lantern Lantern");
    // While isLoaded is false, one call of ContentFor waits for the load twice.
    EXPECT_EQ(TakeLog(), "load load");
    festival.loads = false;  // then the content of main levels is used
    EXPECT_EQ(ContentFor("Festival"), own);
    festival.isReady = false;
    // Removes the entries of the failed load, so that the empty log below proves that a factory
    // that isn't ready isn't asked to load.
    TakeLog();
    EXPECT_EQ(ContentFor("Festival"), own);
    EXPECT_EQ(TakeLog(), "");

    festival.isReady = festival.isLoaded = true;
    festival.makes = false;
    EXPECT_EQ(ContentFor("Festival"), own) << "its archive doesn't contain them";
    factories.Unregister(festival);
    // Unregistering a factory that is no longer there has no effect.
    factories.Unregister(festival);
    EXPECT_EQ(ContentFor("Festival"), own);
}

namespace {
// A story that stays where the test puts it. Only CurrentLocation gives a useful answer, and it's
// null until location is set.
struct StoryAt : ILocationSwitcher {
    const Location* CurrentLocation() const override { return location; }
    const Location* SecondaryLocation() const override { return nullptr; }
    bool IsSwitching() const override { return false; }
    Node* CurrentVellumScene() const override { return nullptr; }
    Node* SecondaryLocationVellumScene() const override { return nullptr; }
    Routine SwitchLocation(const Location*, DoTransitions, std::function<void(float)>) override {
        co_return;
    }
    Routine SetSecondaryLocation(const Location*) override { co_return; }
    void DisableSecondaryLocation() override {}
    const Location* location = nullptr;
};
}  // namespace

TEST_F(GameViewContent, ItsPictureFollowsTheStory) {
    // The pictures are needed from here on: seen reads the name through the image's picture
    // pointer.
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    Node& node = Write(R"({ Image: {}, StoryPlaceImage: { image: ".", places: [
        { scene: "Workroom", day: "places/workroom", evening: "places/workroom-evening" },
        { scene: "Lumora", day: "places/quay", evening: "places/quay-evening" },
    ] } })");
    const auto seen = [&node](const char* difficulty) {
        node.Find<StoryPlaceImage>()->UpdateVisuals(LevelPlayingContext("Main", "", difficulty));
        return node.Find<Image>()->picture->name;
    };
    // Without a story, the first place in the list is used.
    EXPECT_EQ(seen("Normal"), "places/workroom") << "before the story has a place";
    StoryAt story;
    Location quay, unknown;
    // A place is found by comparing its scene with the guid of the location's scene.
    quay.scene.guid = "Lumora";
    story.location = &quay;
    node.Find<StoryPlaceImage>()->Inject(story);
    EXPECT_EQ(seen("Normal"), "places/quay");
    EXPECT_EQ(seen("VeryHard"), "places/quay-evening");
    story.location = &unknown;
    // A location that isn't in the list also gets the first place, but the difficulty still
    // counts: Hard takes the evening picture, like VeryHard.
    EXPECT_EQ(seen("Hard"), "places/workroom-evening");
}
