#include "cloud/content/UrlDatabases.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/devtools/PlayedStory.h"
#include "story/repairs/InterruptedSceneUndo.h"
#include "story/repairs/MissedLooks.h"

namespace {
struct Repairs : PlayedRoom, testing::Test {};

struct Loaders : IEpisodeAssetLoaderRegistry {
    void AddLoader(IEpisodeAssetLoader& added) override { loader = &added; }
    Routine LoadAll(const Episode& episode) override { return loader->LoadEpisodeAssets(episode); }
    IEpisodeAssetLoader* loader = nullptr;
};

// Changes things as scenes do, each in a frame of its own.
struct PlainChange final : ActionLogic<ChangeCustomizationActionData> {
    explicit PlainChange(ICustomizationModel& model) : model(model) {}
    Routine Run(const Data& data, ActionRun&) override {
        model.SetVariation(data.CustomizableId, data.VariationId);
        co_yield NextStep;
    }
    ICustomizationModel& model;
};

// Makes the choices that the test has set. The player tries each one for a frame, then accepts it.
struct PlainChoice final : ActionLogic<ChooseCustomizationActionData> {
    explicit PlainChoice(CustomizationModel& model) : model(model) {}
    Routine Run(const Data& data, ActionRun&) override {
        const SharedCustomizable thing = TestCustomizable::Make(data.CustomizableId, {});
        isOpen = true;
        model.StartNonPersistedState(std::source_location::current());
        model.SetVariation(data.CustomizableId, picks.front());
        co_yield NextStep;
        model.UnlockCustomizableForUserEditing(data.CustomizableId);
        events.CustomizationChosen.Raise({thing, picks.front(), {}});
        picks.erase(picks.begin());
        co_yield NextStep;
        events.FlowEnded.Raise(thing, OpenedBy::Story);
        model.StopNonPersistedState(true);
        isOpen = false;
        co_yield NextStep;
    }
    CustomizationModel& model;
    IChooseCustomizationFlowEvents events;
    std::vector<std::string> picks;
    bool isOpen = false;
};

struct InterruptedSceneTest : Repairs {
    InterruptedSceneTest() {
        stage.system.logicRegistry.Register(change);
        stage.system.logicRegistry.Register(choice);
    }
    std::string Start() {  // starts the game again, and loads the place
        game.reset();
        if (std::exchange(choice.isOpen, false)) choices.StopNonPersistedState(false);
        game.emplace(stage.system.events, choice.events, choices, customizables, model,
                     trees.factory, document, loaders);
        Fiber fiber(loaders.LoadAll(*model.CurrentEpisode()), FiberBucket::Manual);
        while (fiber.Step()) {
        }
        return Choices();
    }
    void PlayTable(int frames) {
        const EnumeratorResult<CutsceneResult> made;
        Fiber fiber(stage.system.factory.CreateFromId("A/table", made), FiberBucket::Manual);
        while (fiber.Step()) {
        }
        fiber.Start(made.value.scene->Run());
        while (frames-- > 0 && fiber.Step()) continue;
    }

    PlainChange change{choices};
    PlainChoice choice{choices};
    Loaders loaders;
    std::optional<InterruptedSceneUndo> game;
};
}  // namespace

// The player has done these tasks in an older version, whose scenes didn't change the looks yet.
TEST_F(Repairs, OldSavesGetTheLooksOfCompletedTasks) {
    Loaders loaders;
    SettingsSections sections;
    sections.Add<MissedLooksPersistableState>("missedlooks", Table::Private);
    SynchronizerSlot idle;
    UserSettingsManager seen(0, idle, {}, nullptr, sections);
    const auto scenesIn = [](std::string file) {
        const AssetIdentifier archive{"Cutscenes_A"};
        return std::make_shared<const AssetBundleUrlDatabase>(
            AssetBundleUrlDatabaseAsset{{{archive.GetHashCode(), std::move(file)}}});
    };
    UrlDatabaseRegistry archives(scenesIn("Cutscenes_A-1"));
    MissedLooks missed(trees.factory, history, stage.system.conditionLogicRegistry, choices, seen,
                       archives, loaders);
    const auto start = [&] {
        Fiber fiber(loaders.LoadAll(*model.CurrentEpisode()), FiberBucket::Manual);
        while (fiber.Step()) {
        }
        return Choices();
    };
    Tree()->SetCompletedTasks({"letter", "table"});
    stage.texts.clear();
    EXPECT_EQ(start(), "") << "scenes that can't be read now are checked later";
    Write("A/letter", "shutters=shut shutters=open");
    Write("A/table", "floor=dusty floor=swept table");
    Write("A/seat", "lamp=lit");
    choices.SetVariation("floor", "dusty");
    EXPECT_EQ(start(), "floor:dusty shutters:open")
        << "stored looks stay, undone tasks change nothing";
    choices.RemoveCustomizable("shutters");
    EXPECT_EQ(start(), "floor:dusty") << "scenes are only checked once";
    Write("A/letter", "shutters=shut floor=swept bell=brass");
    archives.RegisterDatabase(scenesIn("Cutscenes_A-2"));
    EXPECT_EQ(start(), "bell:brass floor:dusty shutters:shut")
        << "scenes are checked again if they have changed";

    MissedLooksPersistableState here{{{"A", "2"}, {"B", "2"}}};
    here.MergeFromOther({{{"A", "1"}, {"B", "2"}}}, nullptr);
    EXPECT_EQ(here.versions.size(), 1u) << "an older game has done more tasks meanwhile";
}

TEST_F(InterruptedSceneTest, InterruptedSceneRestoresTheOldLooks) {
    Write("A/table", "floor=wet floor=swept seat=sofa lamp=lit table=oak");
    choices.SetVariation("floor", "dusty");
    Start();
    PlayTable(4);
    EXPECT_EQ(Choices(), "floor:swept lamp:lit seat:sofa");
    choices.SetVariation("lamp", "red");
    EXPECT_EQ(Start(), "floor:dusty lamp:red") << "the player has chosen the lamp";
    choices.SetVariation("seat", "sofa");
    EXPECT_EQ(Start(), "floor:dusty lamp:red seat:sofa")
        << "the player has now also chosen the seat";

    Tree()->SetCompletedTasks({"letter", "table"});
    document.SettingsSynced.Raise();
    EXPECT_EQ(Choices(), "floor:swept lamp:red seat:sofa") << "another machine has done the task";
    choices.SetVariation("floor", "dusty");
    EXPECT_EQ(Start(), "floor:dusty lamp:red seat:sofa") << "the new looks only return once";

    Tree()->SetCompletedTasks({"letter"});
    PlayTable(50);
    EXPECT_EQ(Start(), "floor:swept lamp:lit seat:sofa table:oak")
        << "the scene was played to its end";

    Tree()->SetCompletedTasks({"letter", "table"});
    PlayTable(1);
    EXPECT_EQ(Choices(), "floor:wet lamp:lit seat:sofa table:oak");
    EXPECT_EQ(Start(), "floor:swept lamp:lit seat:sofa table:oak")
        << "the task had been done before";
}

// The game is killed after any frame, even between two choices or while the player tries something
// on.
TEST_F(InterruptedSceneTest, ChoicesOfAnInterruptedSceneAreAskedAgain) {
    Write("A/table", "table=broken table seat table lamp=lit");
    choices.SetVariation("seat", "chair");
    Start();
    int frames = 0;
    for (std::string seen; !seen.contains("lit"); ++frames) {
        ASSERT_LT(frames, 20);
        choice.picks = {"oak", "sofa", "painted"};
        PlayTable(frames);
        seen = Choices();
        EXPECT_EQ(Start(), "seat:chair") << "after " << frames << " frames, with " << seen;
    }
    Tree()->SetCompletedTasks({"letter", "table"});
    document.SettingsSynced.Raise();
    EXPECT_EQ(Choices(), "lamp:lit seat:sofa table:painted") << "another machine has done the task";
}
