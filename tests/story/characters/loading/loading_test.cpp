/*
 * Checks how people and their animation clips get from packed archives into memory, and how
 * episodes and scenes have them loaded in advance. Tests of the real loader pack small archives,
 * switch the download off to make it fail, and run the routines to their end. Tests of loading in
 * advance mostly use a loader that just logs requests, so that the log shows what was asked for
 * and in which order. Between them, small tests cover the databases that map ids to people and
 * clips.
 */
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "people_archives.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/animation/StrippedAnimationLoader.h"
#include "story/characters/loading/CachedCharacterLoader.h"
#include "story/characters/loading/CharacterCustomizationVisualizer.h"
#include "story/characters/loading/CharacterPreparation.h"
#include "story/characters/loading/ICharacterAction.h"
#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/stage.h"
#include "story/episodes/model/StoryPlayer.h"

#include <algorithm>

namespace {
// Returns the bytes of a mesh file whose clips have nothing but a name, which is enough to tell
// them apart.
std::string Clips(std::initializer_list<const char*> names) {
    MeshFile file;
    for (const char* const name : names) {
        auto clip = std::make_shared<SkeletonClip>();
        clip->name = name;
        file.clips.push_back(clip);
    }
    return file.Write();
}

struct PeopleLoading : PeopleArchives {
    // Loads the clip if necessary and returns its name, or "none" if no clip came back.
    std::string FetchClip(const char* id) {
        const EnumeratorResult<SharedClip> result;
        PackedAssets::Run({loader.LoadAnimationClip("Wrenna", id, result)});
        return result.value ? result.value->name : "none";
    }
    // Asks only for clips that are already in memory, so it shows what earlier loading left
    // behind.
    bool HasClip(const char* id) {
        return loader.TryFetchPreloadedAnimationClip("Wrenna", id) != nullptr;
    }
};
}  // namespace

TEST_F(PeopleLoading, LoadsTheVariantForTheDeviceTier) {
    // The x position tells which variant was loaded, and -1 stands for none.
    const auto place = [&](const char* id) {
        const CharacterTemplate found = Load(id);
        return found ? found->position.x : -1;
    };
    EXPECT_EQ(place("Wrenna"), 0);
    PackTemplate({"Hobbe", {"Any"}}, "{ position: [1, 0] }");
    EXPECT_EQ(place("Hobbe"), 1);
    // Without this, the template that is already loaded would be returned again and the new
    // archive would go unnoticed.
    loader.UnloadAsset("Hobbe");
    // Both variants exist now, and the one for the low tier wins over the general one.
    PackTemplate({"Hobbe", {"Low"}}, "{ position: [2, 0] }");
    EXPECT_EQ(place("Hobbe"), 2);
    EXPECT_EQ(place("Nobody"), -1);
    // This archive can be opened but holds no template of that name.
    packed.Pack({"Empty"}, {{"Other.json", "{}"}});
    EXPECT_EQ(place("Empty"), -1);
    // One unknown component spoils the whole template, even though its position is readable.
    PackTemplate("Broken", "{ position: [3, 0], Nonsense: {} }");
    EXPECT_EQ(place("Broken"), -1);
}

TEST_F(PeopleLoading, DownloadsArchivesOnceUnlessTheyFailed) {
    packed.isOffline = true;
    EXPECT_FALSE(Load("Wrenna"));
    packed.isOffline = false;
    // Both calls run side by side and must share one download and one template. Together with the
    // failed attempt that makes 2 downloads.
    const EnumeratorResult<CharacterTemplate> one, other;
    PackedAssets::Run({loader.LoadCharacterTemplate("Wrenna", one),
                       loader.LoadCharacterTemplate("Wrenna", other)});
    EXPECT_TRUE(one.value);
    EXPECT_EQ(one.value, other.value);
    EXPECT_EQ(packed.downloads, 2);

    loader.UnloadPreloadedContent();
    EXPECT_EQ(one.value->Children().size(), 1u) << "a template keeps its archive open";
    Load("Wrenna");
    EXPECT_EQ(packed.downloads, 3);
}

TEST_F(PeopleLoading, ReportsEachLoadingErrorOnce) {
    RecordedLog log;
    // Loads the same person three times and counts the lines logged since the last call, as taking
    // the log empties it.
    const auto toldByThreeActions = [&] {
        for (int i = 0; i < 3; ++i) EXPECT_FALSE(Load("Hobbe"));
        const std::string told = log.Take();
        return std::ranges::count(told, '\n');
    };
    PackTemplate("Hobbe", "{ Nonsense: {} }");
    packed.isOffline = true;
    EXPECT_EQ(toldByThreeActions(), 1) << "his archive can't be loaded";
    packed.isOffline = false;
    // The failed download was already reported, but this is a different error and gets its own
    // line. The next three attempts add nothing.
    EXPECT_EQ(toldByThreeActions(), 1) << "his template is loaded, but broken";
    EXPECT_EQ(toldByThreeActions(), 0);
    // The archive has to be dropped, or being offline would make no difference. As it had loaded
    // in between, its next failure counts as new.
    loader.UnloadPreloadedContent();
    packed.isOffline = true;
    EXPECT_EQ(toldByThreeActions(), 1) << "he had been loaded meanwhile";
}

TEST_F(PeopleLoading, LoadsTheClipsOfTheCurrentEpisode) {
    // Clips and batches are matched by position: "idle" is in "Shared", "row" in "Harbour" and
    // "climb" in "Attic". No archive is packed for "Lost", so "single" has to come from an archive
    // of its own.
    animations.AddEntry(
        {"Wrenna", {}, {"Shared", "Harbour", "Attic", "Lost"}, {"idle", "row", "climb", "single"}});
    packed.Pack({"Wrenna_Shared_Anims"}, {{"Clips.mesh", Clips({"walk", "idle"})}});
    packed.Pack({"Wrenna_Harbour_Anims"}, {{"Clips.mesh", Clips({"row"})}});
    packed.Pack({"Wrenna_Attic_Anims"}, {{"Clips.mesh", Clips({"climb"})}});
    packed.Pack({"Wrenna_Anim_single"}, {{"Clips.mesh", Clips({"single"})}});
    // Only the first 9 bytes are packed, so the archive opens but its mesh file can't be read.
    packed.Pack({"Wrenna_Anim_broken"}, {{"Clips.mesh", Clips({"broken"}).substr(0, 9)}});
    PackedAssets::Run({loader.Initialize()});
    // Initializing loads no clips. They arrive along with the person's template.
    EXPECT_FALSE(HasClip("idle"));
    Load("Wrenna");
    EXPECT_TRUE(HasClip("idle") && HasClip("row"));
    // Its batch isn't among those loaded with her, so the clip is only loaded when asked for.
    EXPECT_FALSE(HasClip("climb"));
    EXPECT_EQ(FetchClip("climb"), "climb");
    EXPECT_EQ(FetchClip("single"), "single") << "its batch isn't listed";
    EXPECT_EQ(FetchClip("broken"), "none");
    EXPECT_EQ(FetchClip("nothing"), "none");
    // A clip that was loaded on request stays in memory like the others.
    EXPECT_TRUE(HasClip("single"));

    loader.UnloadAsset("Wrenna");  // also unloads everything that belongs to her
    EXPECT_FALSE(HasClip("idle") || HasClip("row") || HasClip("single"));
}

TEST(CharacterDatabases, IncompleteListsKeepTheEntriesTheyHave) {
    // Both entries are for the same person and are merged. The later batch wins for "wave", and
    // "idle" has no batch at its position, so it gets an empty one.
    const auto animations = JsonSerializer::Decode<CharacterAnimationDatabase>(
        R"({"entries":[{"characterID":"A","bundleBatchIds":["Old"],"animationGUIDs":["wave"]},
            {"characterID":"A","bundleBatchIds":["Shared"],"animationGUIDs":["wave","idle"]}]})");
    const auto* const entry = animations->TryGetEntry("A");
    EXPECT_EQ(entry->GetBatchId("wave") + "," + entry->GetBatchId("idle"), "Shared,");
    EXPECT_FALSE(animations->TryGetEntry("B"));

    // The second object has no person at its position and stays unknown. Unlike above, the first
    // entry for an object is kept, so adding "node" again changes nothing.
    auto ids = *JsonSerializer::Decode<CharacterGameObjectIDDatabase>(
        R"({"gameObjectIDs":["node","lost"],"characterIds":["A"]})");
    ids.AddEntry("node", "B");
    EXPECT_EQ(ids.TryGetCharacterID("node"), "A");
    EXPECT_EQ(ids.TryGetCharacterID("lost"), std::nullopt);
    // Asking before the lookup is initialized is an error of the caller, not an unknown id.
    EXPECT_THROW((void)CharacterSceneObjectIDLookup().TryGetCharacterID("node"), std::logic_error);
}

TEST(CharacterCustomizationVisualizer, KnowsWhoseLooksItShows) {
    NodeTree tree;
    Node& person = tree.AddScene("Scene").AddChild("Person");
    Node& mark = person.AddChild("Mark");
    // The person's configuration must be found from an inactive node too.
    mark.SetActive(false);
    auto& visualizer = mark.Add<CharacterCustomizationVisualizer>();
    visualizer.Category = "Hair";
    // This is added after the visualizer, so the id can't be settled when the visualizer is
    // created. It joins the person's id and the category.
    person.Add<CharacterCustomizationConfiguration>().characterGuid = "Wrenna";
    EXPECT_EQ(visualizer.CustomizableId(), "WrennaHair");
    // An id that was set replaces the whole combination, not just the category.
    visualizer.SetCustomizableId("Hat");
    EXPECT_EQ(visualizer.CustomizableId(), "Hat");

    // Nobody above this node has a configuration, so only the category is left.
    auto& lost = tree.AddScene("Empty").Add<CharacterCustomizationVisualizer>();
    lost.Category = "Hair";
    EXPECT_EQ(lost.CustomizableId(), "Hair");
}

// ---------------------------------------------------------------- loading in advance
namespace {
// Loads every person except for "Lost". Each has an animation with two clips.
struct ListingLoader : ICharacterLoader, ICharacterAnimationClipLoader {
    Routine LoadCharacterTemplate(std::string characterId,
                                  EnumeratorResult<CharacterTemplate> result) override {
        // Logged before the check, so that failed requests show up as well.
        asked += characterId + " ";
        result.value = nullptr;
        if (characterId == lost) co_return;
        result.value = std::make_shared<Node>(characterId);
        // Only "bow" is mapped to an id. "rise" has no mapping and is therefore requested by its
        // own name.
        result.value->Add<StrippedAnimationLoader>().AddMapping("bow", 1, "bow-id");
        CharacterAnimation greet;
        greet.AnimationName = "greet";
        greet.MainClipName = "bow";
        greet.OutClipName = "rise";
        result.value->Add<CharacterAnimator>().SetAnimations({greet});
    }
    Routine LoadAnimationClip(std::string characterId, std::string animationClipId,
                              EnumeratorResult<SharedClip>) override {
        asked += characterId + ":" + animationClipId + " ";
        co_return;
    }
    // Nothing is ever preloaded here, so requests for clips have to go through the logging method.
    SharedClip TryFetchPreloadedAnimationClip(const std::string&, const std::string&) override {
        return nullptr;
    }
    // Empties the log, so that each check sees only the requests made since the last one.
    std::string TakeLog() { return std::exchange(asked, {}); }
    std::string asked, lost = "Lost";
};

struct Enter : ActionData, ICharacterAction {
    explicit Enter(std::string id) : id(std::move(id)) {}
    std::string CharacterId() const override { return id; }
    std::string id;
};
struct Act : ActionData, ICharacterAnimationAction {
    Act(std::string id, std::vector<std::string> names)
        : id(std::move(id)), names(std::move(names)) {}
    std::string CharacterId() const override { return id; }
    std::vector<std::string> AnimationIds() const override { return names; }
    std::string id;
    std::vector<std::string> names;
};

std::unique_ptr<ActionData> Entering(const char* id) { return std::make_unique<Enter>(id); }
std::unique_ptr<ActionData> Acting(const char* id, std::vector<std::string> names) {
    return std::make_unique<Act>(id, std::move(names));
}
// Puts the actions into a single group. They are pushed one by one because unique pointers can't
// be copied out of an initializer list.
std::shared_ptr<CutsceneData> SceneOf(std::unique_ptr<ActionData> first, auto... others) {
    auto scene = std::make_shared<CutsceneData>();
    auto& actions = scene->ActionGroups.emplace_back().Actions;
    actions.push_back(std::move(first));
    (actions.push_back(std::move(others)), ...);
    return scene;
}
}  // namespace

TEST(EpisodePeople, AreKeptReadyForItsScenes) {
    StoryPlayer player({{"A", "floor, table, lamp"}, {"B", "door"}});
    struct : ICutsceneInfoDatabaseFactory {
        Routine Initialize() override { co_return; }
        const ICutsceneInfoDatabase* Database() const override { return &list; }
        CutsceneInfoDatabase list;
    } scenes;
    // Nothing is listed for the episode's "table" scene, which must not stop the others. Wrenna is
    // in two scenes but is requested once.
    scenes.list.AddInfo({"A/floor", "A", {"Wrenna", "Lost"}});
    scenes.list.AddInfo({"A/lamp", "A", {"Hobbe", "Wrenna"}});
    ListingLoader loader;
    CachedCharacterLoader cached(player.trees.factory, loader, scenes);
    const auto load = [&](const char* id) {
        const EnumeratorResult<CharacterTemplate> result;
        PackedAssets::Run({cached.LoadCharacterTemplate(id, result)});
        return result.value != nullptr;
    };
    PackedAssets::Run({cached.LoadEpisodeAssets(*player.model.GetEpisodeFromId("A"))});
    EXPECT_EQ(loader.TakeLog(), "Wrenna Lost Hobbe ");
    // Wrenna and Hobbe come from the cache and leave no trace in the log. Brenwyn isn't part of
    // the episode, so she isn't kept and is requested both times.
    EXPECT_TRUE(load("Wrenna") && load("Hobbe") && load("Brenwyn") && load("Brenwyn"));
    EXPECT_EQ(loader.TakeLog(), "Brenwyn Brenwyn ");
    loader.lost = "";
    EXPECT_TRUE(load("Lost")) << "a failed download is tried again";
    // Episode B lists nobody, so the people kept for A are dropped and Wrenna has to be requested
    // again.
    PackedAssets::Run({cached.LoadEpisodeAssets(*player.model.GetEpisodeFromId("B"))});
    loader.TakeLog();
    load("Wrenna");
    EXPECT_EQ(loader.TakeLog(), "Wrenna ");
}

TEST_F(PeopleLoading, PreparesWhatASceneNames) {
    // Knows one object of the scene. Ids it doesn't know are taken as the ids of people.
    struct : ICharacterSceneObjectIDLookup {
        Routine Initialize(IAutogeneratedAssetLoader&) override { co_return; }
        std::optional<std::string> TryGetCharacterID(const std::string& id) const override {
            return id == "wrenna-node" ? std::optional<std::string>("Wrenna") : std::nullopt;
        }
    } lookup;
    ListingLoader people;
    CharacterCutsceneDependencyHandler handler(people, people, lookup);
    // Entering needs only the template. The object's id leads to Wrenna, whose "greet" needs two
    // clips, while the empty and the unknown name are skipped. Lost has no template and so no
    // clips, and the second greeting by Wrenna needs nothing new.
    PackedAssets::Run({handler.PrepareDependencies(
        SceneOf(Entering("Hobbe"), Acting("wrenna-node", {"greet", "", "fly"}),
                Acting("Lost", {"greet"}), Acting("Wrenna", {"greet"})))});
    EXPECT_EQ(people.TakeLog(), "Hobbe Wrenna Wrenna:bow-id Wrenna:rise Lost ");
    // A missing scene must be accepted and simply needs nothing.
    PackedAssets::Run({handler.PrepareDependencies(nullptr)});
}

TEST_F(PeopleLoading, PreloadsTheAnimationsOfScenes) {
    // The template below names these components, so they must be registered before it is read.
    static const bool registered = [] {
        RegisterComponent<CharacterAnimator>("CharacterAnimator");
        RegisterComponent<StrippedAnimationLoader>("StrippedAnimationLoader");
        return true;
    }();
    (void)registered;
    PackTemplate("Hobbe",
                 "{ StrippedAnimationLoader: {}, CharacterAnimator: { animations: ["
                 "{ animationName: \"greet\", mainClipName: \"bow\" },"
                 "{ animationName: \"row\", mainClipName: \"row\" }] } }");
    CharacterPlacementController placement(loader, *this);
    SceneStage stage;
    IBackgroundCutsceneControllerEvents background;
    const CharacterAnimationPreloader preloader(placement, stage.system.events, background);
    // The person's own loader needs this before it can fetch clips, so it's set up as soon as he
    // is placed.
    const Connection initialized =
        placement.CharacterPlaced.Connect([&](const std::string&, Node& hobbe) {
            hobbe.Find<StrippedAnimationLoader>()->Initialize(loader);
        });
    const auto place = [&] { PackedAssets::Run({placement.PlaceCharacter("Hobbe", {})}); };
    // A load that has begun is enough, because nothing here waits for the clips.
    const auto expects = [&](int animation) {
        const Node& hobbe = *placement.GetPlacedCharacter("Hobbe");
        return hobbe.Find<StrippedAnimationLoader>()->IsAnimationLoadedOrLoading(
            hobbe.Find<CharacterAnimator>()->Animations()[std::size_t(animation)]);
    };
    place();
    EXPECT_FALSE(expects(0));
    // Only the event is raised and the scene never runs. The empty name and the action without
    // animations are passed over.
    stage.system.events.CutsceneWillRun.Raise(
        *stage.system.factory.Create(SceneOf(Acting("Hobbe", {"greet", ""}), Entering("Hobbe"))));
    EXPECT_TRUE(expects(0));
    EXPECT_FALSE(expects(1));
    // Background scenes announce themselves through an event of their own, which must have the
    // same effect.
    background.WillStart.Raise(*stage.system.factory.Create(SceneOf(Acting("Hobbe", {"row"}))));
    EXPECT_TRUE(expects(1));
}
