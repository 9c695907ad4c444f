#include "PlayedStory.h"
#include "cloud/content/UrlDatabases.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/devtools/BrokenOffScene.h"
#include "story/devtools/MissedLooks.h"
#include "story/episodes/model/EpisodeFlowRecords.h"

namespace {
// A room in which each scene but the first changes something.
struct JumpsTest : PlayedStory, testing::Test {
    JumpsTest()
        : PlayedStory({{"A", "letter*, table < letter, seat < table, hair < seat"}, {"B", "x"}}) {
        Offer("table", {"-broken", "oak", "painted"});
        Offer("seat", {"chair", "sofa"});
        Write("A/table", "table");
        Write("A/seat", "seat=sofa?table=painted seat=chair?table=oak");
        Write("A/hair", "WrennaHair");
        Play("A");
    }
    void Jump(const std::string& task, IncludeTask past = IncludeTask::No) {
        jumper.SetTaskActive(task, past);
        UntilReloaded();
    }

    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        return std::unexpected("There is no " + path);
    }};
};

struct Loaders : IEpisodeAssetLoaderRegistry {
    void AddLoader(IEpisodeAssetLoader& added) override { loader = &added; }
    Routine LoadAll(const Episode& episode) override { return loader->LoadEpisodeAssets(episode); }
    IEpisodeAssetLoader* loader = nullptr;
};

// What a scene changes, each in a frame of its own.
struct PlainChange final : ActionLogic<ChangeCustomizationActionData> {
    explicit PlainChange(ICustomizationModel& model) : model(model) {}
    Routine Run(const Data& data, ActionRun&) override {
        model.SetVariation(data.CustomizableId, data.VariationId);
        co_yield NextStep;
    }
    ICustomizationModel& model;
};

// The player takes what the test says, and a frame to look at it.
struct PlainChoice final : ActionLogic<ChooseCustomizationActionData> {
    explicit PlainChoice(CustomizationModel& model) : model(model) {}
    Routine Run(const Data& data, ActionRun&) override {
        const SharedCustomizable thing = TestCustomizable::Make(data.CustomizableId, {});
        isOpen = true;
        model.StartNonPersistedState(std::source_location::current());
        model.SetVariation(data.CustomizableId, picks.front());
        co_yield NextStep;
        model.UnlockCustomizableForUserEditing(data.CustomizableId);
        events.CustomizationChosen.Raise({thing, picks.front()});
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

// Takes a frame for each scene, and counts those that are loaded side by side.
struct SlowScenes final : ICutsceneLoader {
    Routine LoadCutsceneAsset(std::string id,
                              EnumeratorResult<CutsceneAssetResult> result) override {
        ++batches[frame];
        co_yield NextStep;
        if (id != "A/t7")
            result.value.scene = std::make_shared<CutsceneAsset>(
                id, R"({ groups: [{ actions: [{ _type_: "ChangeCustomization", customizableId: ")" +
                        id + R"(" }] }] })");
    }
    int frame = 0;
    std::map<int, int> batches;
};

struct BrokenOffTest : JumpsTest {
    BrokenOffTest() {
        stage.system.logicRegistry.Register(change);
        stage.system.logicRegistry.Register(choice);
    }
    std::string Start() {  // the next one, and the place is loaded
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
    std::optional<BrokenOffScene> game;
};
}  // namespace

TEST_F(JumpsTest, FitTogetherAndLast) {
    const struct {
        const char* task;
        IncludeTask past;
        const char *done, *choices;
    } jumps[] = {
        {"hair", IncludeTask::No, "lettertableseat", "seat:chair table:oak*"},
        {"hair", IncludeTask::Yes, "lettertableseathair", "seat:chair table:oak*"},
        {"table", IncludeTask::No, "letter", ""},
        {"letter", IncludeTask::No, "", ""},
        {"seat", IncludeTask::No, "lettertable", "table:oak*"},
    };
    for (const auto& [task, past, done, chosen] : jumps) {
        Jump(task, past);
        EXPECT_EQ(Done("A"), done) << task;
        EXPECT_EQ(Choices(), chosen) << task;
        EXPECT_EQ(model.IsEpisodeComplete("A"), past == IncludeTask::Yes) << task;
        EXPECT_LE(Tree()->GetLastCompletedTaskIds().size(), 1u) << task;
        const auto next = NextStart();
        EXPECT_EQ(Choices(*next), chosen) << task;
        EXPECT_EQ(CompletedTasks(*next).IsCompleted("A", "letter"), *done != 0) << task;
    }
}

TEST_F(JumpsTest, KeepWhatThePlayerHasChosen) {
    choices.SetVariation("table", "painted");
    Jump("hair");
    EXPECT_EQ(Choices(), "seat:sofa table:painted*");
    choices.SetVariation("table", "broken");  // which nobody can choose any more
    Jump("hair");
    EXPECT_EQ(Choices(), "seat:chair table:oak*");
}

// The salon opens with the first choice there.
TEST_F(JumpsTest, TellWhoeverLooksAtChoices) {
    std::string seen;
    const Connection changed =
        model.CurrentEpisodeChanged.Connect([this, &seen] { seen = Choices(); });
    Jump("hair");
    EXPECT_EQ(seen, "seat:chair table:oak*");
}

TEST_F(JumpsTest, FollowEachOtherWithoutWaiting) {
    choices.SetVariation("table", "painted");
    for (const char* const task : {"hair", "seat", "hair"})
        jumper.SetTaskActive(task, IncludeTask::No);
    EXPECT_EQ(Done("A"), "lettertableseat");  // at once
    UntilReloaded();
    EXPECT_EQ(Choices(), "seat:sofa table:painted*");
}

TEST_F(JumpsTest, DressWhoIsNotThere) {
    auto wardrobe = std::make_unique<WardrobeFlowData>();
    wardrobe->cutscene.guid = "A/wardrobe";
    Episode dressing{.id = "C", .story = TaskTreeAsset{"C", TreeOf("C", "hair")}};
    dressing.flows.flows.push_back(std::move(wardrobe));
    scenes.AddInfo({"A/wardrobe", "A", {"Wrenna", "Hobbe"}});
    Write("C/hair", "WrennaHair");
    for (const char* const expected : {"WrennaHair:bun*", ""}) {
        unlockers.Create()->Unlock({{&dressing, *expected ? "hair" : "", IncludeTask::Yes}});
        UntilReloaded();
        EXPECT_EQ(Choices(), expected);
    }
}

// A game that was saved before these scenes changed anything.
TEST_F(JumpsTest, OldGamesGetTheLooksOfTheirDoneTasks) {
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
    Write("A/letter", "shutters=shut shutters=open");
    Write("A/table", "floor=dusty floor=swept table");
    Write("A/seat", "lamp=lit");
    Tree()->SetCompletedTasks({"letter", "table"});
    choices.SetVariation("floor", "dusty");
    EXPECT_EQ(start(), "floor:dusty shutters:open") << "what is stored stays, what isn't done, too";
    choices.RemoveCustomizable("shutters");
    EXPECT_EQ(start(), "floor:dusty") << "scenes are looked through once";
    Write("A/letter", "shutters=shut floor=swept bell=brass");
    archives.RegisterDatabase(scenesIn("Cutscenes_A-2"));
    EXPECT_EQ(start(), "bell:brass floor:dusty shutters:shut") << "and again when they are others";

    MissedLooksPersistableState here{{{"A", "2"}, {"B", "2"}}};
    here.MergeFromOther({{{"A", "1"}, {"B", "2"}}}, nullptr);
    EXPECT_EQ(here.versions.size(), 1u) << "an older game has done more tasks meanwhile";
}

TEST_F(BrokenOffTest, ASceneThatIsBrokenOffGivesBackTheOldLooks) {
    Write("A/table", "floor=wet floor=swept seat=sofa lamp=lit table=oak");
    choices.SetVariation("floor", "dusty");
    Start();
    PlayTable(4);
    EXPECT_EQ(Choices(), "floor:swept lamp:lit seat:sofa");
    choices.SetVariation("lamp", "red");
    EXPECT_EQ(Start(), "floor:dusty lamp:red") << "the player has chosen the lamp";
    choices.SetVariation("seat", "sofa");
    EXPECT_EQ(Start(), "floor:dusty lamp:red seat:sofa") << "and now the seat";

    Tree()->SetCompletedTasks({"letter", "table"});
    document.SettingsSynced.Raise();
    EXPECT_EQ(Choices(), "floor:swept lamp:red seat:sofa") << "another machine has done the task";
    choices.SetVariation("floor", "dusty");
    EXPECT_EQ(Start(), "floor:dusty lamp:red seat:sofa") << "once";

    Tree()->SetCompletedTasks({"letter"});
    PlayTable(50);
    EXPECT_EQ(Start(), "floor:swept lamp:lit seat:sofa table:oak")
        << "that one has come to its end";

    Tree()->SetCompletedTasks({"letter", "table"});
    PlayTable(1);
    EXPECT_EQ(Choices(), "floor:wet lamp:lit seat:sofa table:oak");
    EXPECT_EQ(Start(), "floor:swept lamp:lit seat:sofa table:oak") << "it was played again";
}

// Killed after any frame: also between two choices, and while the player is trying something on.
TEST_F(BrokenOffTest, WhatWasChosenInItIsAskedAgain) {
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

TEST(ActionHistory, LoadsScenesInBatchesAndKeepsTheirOrder) {
    std::string tasks = "t0";
    for (int i = 1; i <= 45; ++i)
        tasks += ", t" + std::to_string(i) + " < t" + std::to_string(i - 1);
    const TaskTreeData tree = TreeOf("A", tasks);
    const PlayedStory registersRecords({{"A", "a"}});
    SlowScenes loader;
    ActionHistoryExtractor extractor(loader);
    const auto calculate = [&](const std::string& task, IncludeTask include) {
        const EnumeratorResult<ActionHistory> result;
        loader.batches.clear();
        Fiber fiber(extractor.CalculateFromTask(tree, task, include, result), FiberBucket::Manual);
        while (fiber.Step()) ++loader.frame;
        return result.value;
    };
    EXPECT_TRUE(calculate("t0", IncludeTask::No).empty());
    EXPECT_TRUE(loader.batches.empty());

    const ActionHistory history = calculate("t45", IncludeTask::No);
    std::string sizes, order, expected;
    for (const auto& [frame, count] : loader.batches) sizes += std::to_string(count) + " ";
    EXPECT_EQ(sizes, "20 20 5 ");
    for (const auto* const change :
         IActionHistoryExtractor::GetActionHistory<ChangeCustomizationActionData>(history))
        order += change->CustomizableId + " ";
    for (int i = 0; i < 45; ++i)
        if (i != 7) expected += "A/t" + std::to_string(i) + " ";  // it has no scene
    EXPECT_EQ(order, expected);
}
