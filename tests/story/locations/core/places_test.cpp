/*
 * Switches between story locations and checks which scenes get loaded, shown and hidden along the
 * way. The scenes are small JSON texts packed in memory, and the fixture itself fills the two
 * interfaces that the loaders and the core system ask for. SwitchTo steps a switch to its end in a
 * fiber, so once it returns, the outcome can be read from Scenes, the log and the cameras. What
 * one switch has loaded is still there for the next, so the order of the switches within a test
 * matters.
 */
#include "cloud/assets/packed_assets.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "foundation/call_log.h"
#include "story/locations/Location.h"
#include "story/locations/core/LumoraCoreSystem.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"
#include "ui/views/stack/ViewFrameworkSystem.h"

#include <gtest/gtest.h>

namespace {
// Two episodes, each with two scenes. The quay belongs to both.
struct Places : testing::Test, IMeshRendererQualityIdGetter, IBundledShaderMaterialPatcher {
    Places() {
        for (const char* const scene : {"Room", "Quay", "Studio"}) Pack(scene, "{}");
        // A location points back to its collection. This can only be set here, because Episode
        // returns collections by value and their final address is that of the fixture's members.
        for (LocationCollection* const episode : {&shop, &gallery})
            for (Location& location : episode->locations) location.collection = episode;
        TakeLog();
    }

    void Pack(const std::string& scene, const std::string& text) {
        packed.Pack({scene}, {{scene + ".json", text}});
    }

    // Runs the routine frame by frame, and returns the number of its steps.
    int Run(Routine routine) {
        // The manual bucket leaves the stepping to this loop. Counting starts at 1 because the
        // last Step, the one that returns false, doesn't reach the increment.
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        int steps = 1;
        for (; fiber.Step(); ++steps) tree.DeleteDestroyed();
        // The step that ends the routine skips the loop's body, so nodes destroyed in it are
        // removed here.
        tree.DeleteDestroyed();
        return steps;
    }
    int SwitchTo(const Location& location, DoTransitions doTransitions = DoTransitions::No) {
        return Run(core.locationSwitcher.SwitchLocation(&location, doTransitions, {}));
    }

    // All scenes that have been loaded: in "Quay- Room+", the quay is hidden and the room is
    // visible.
    std::string Scenes() const {
        // Scenes are listed in this fixed order whatever the order of loading, and a loader
        // without a scene is left out. Another scene needs its name in this list to be seen.
        std::string all;
        for (const char* const guid : {"Quay", "Room", "Studio"}) {
            const ISceneLoader* const loader = core.sceneLoaderCache.TryGetLoader(guid);
            if (!loader || !loader->VellumScene()) continue;
            all += (all.empty() ? "" : " ") + std::string(guid) +
                   (loader->VellumScene()->Active() ? "+" : "-");
        }
        return all;
    }

    // The quality can be changed by a test, while the id for a tier type is fixed. That way the
    // two can differ.
    std::string GetId() const override { return quality; }
    std::string GetId(TierType) const override { return "Normal"; }
    Routine Initialize() override { co_return; }
    void AddShader(std::string, std::string, ShaderKind) override {}
    void PatchMaterials(Node*) override {}

    std::string quality = "High";
    PackedAssets packed;
    NodeTree tree;
    ViewFrameworkSystem views;
    // Members are built in the order of their declaration: the factory needs the packed assets,
    // and the core system needs the views and the factory, so it comes last.
    SceneLoaderFactory loaderFactory{packed, *this, packed, *this};
    LumoraCoreSystem core{views.baseViewStack, loaderFactory, *this};

    static Location At(const char* id, const char* scene) {
        Location location;
        location.id = id;
        location.scene.guid = scene;
        return location;
    }
    static LocationCollection Episode(Location first, Location second, Location third) {
        LocationCollection episode;
        episode.locations.push_back(std::move(first));
        episode.locations.push_back(std::move(second));
        episode.locations.push_back(std::move(third));
        return episode;
    }
    // The room and the corner are two places in one scene, so going from one to the other changes
    // the location but not the scenes.
    LocationCollection shop = Episode(At("Room", "Room"), At("Corner", "Room"), At("Quay", "Quay"));
    LocationCollection gallery =
        Episode(At("Studio", "Studio"), At("Shore", "Quay"), At("Attic", "Studio"));
    // These refer into the vectors, so no location may be added to the episodes later on.
    const Location &room = shop.locations[0], &corner = shop.locations[1],
                   &quay = shop.locations[2];
    const Location &studio = gallery.locations[0], &shore = gallery.locations[1];
};
}  // namespace

TEST_F(Places, OnePlaceIsShownAndTheOthersOfItsEpisodeStayLoaded) {
    // Each row starts from what the row before has left. Going from the corner to the studio loads
    // only the studio, as the quay is kept for the new episode, while the room is dropped and has
    // to be loaded again in the last row.
    const struct {
        const Location& to;
        const char *scenes, *loaded;
    } steps[] = {
        {room, "Quay- Room+", "Room Quay"},  {quay, "Quay+ Room-", ""},
        {corner, "Quay- Room+", ""},         {corner, "Quay- Room+", ""},
        {studio, "Quay- Studio+", "Studio"}, {shore, "Quay+ Studio-", ""},
        {room, "Quay- Room+", "Room"},
    };
    const Connection finished = core.loaderEvents.LoadingFinished.Connect(
        [](const std::string& scene, Node&) { AddToLog(scene); });
    for (const auto& [to, scenes, loaded] : steps) {
        SwitchTo(to);
        EXPECT_EQ(Scenes(), scenes) << to.id;
        EXPECT_EQ(TakeLog(), loaded) << to.id;
        // Addresses are compared, which tells the corner from the room although they share a
        // scene.
        EXPECT_EQ(core.locationSwitcher.CurrentLocation(), &to);
        EXPECT_EQ(core.locationCamera.ExclusiveScene(), core.locationSwitcher.CurrentVellumScene());
        EXPECT_TRUE(core.locationCamera.ExclusiveScene()->Active());
    }
    // Without a target the switch changes nothing, and the room of the last row remains the
    // current place.
    Run(core.locationSwitcher.SwitchLocation(nullptr, DoTransitions::Yes, {}));
    EXPECT_EQ(core.locationSwitcher.CurrentLocation(), &room);
}

TEST_F(Places, ListenersMayCoverTheScreenMeanwhile) {
    auto& events = core.switcherEvents;
    // The word is taken by value and nothing is captured, so the routine doesn't depend on
    // anything that ends before it does.
    const auto cover = [](std::string word) -> Routine {
        AddToLog(word);
        // The pause shows that the switcher waits: "/in" has to be logged before "start".
        co_yield NextStep;
        AddToLog("/" + word);
    };
    const Connection connections[] = {
        events.SwitchPrepareTransitions.Connect([&](LocationSwitcherEventData& data) {
            data.TransitionInAnimation = cover("in");
            data.TransitionOutAnimation = cover("out");
        }),
        events.SwitchStarted.Connect([](auto&) { AddToLog("start"); }),
        events.PreSwitchTransitionOut.Connect([](auto&) { AddToLog("there"); }),
        events.SwitchEnded.Connect([](auto&) { AddToLog("end"); }),
        core.locationSceneEvents.SceneChanged.Connect([](Node& scene) { AddToLog(scene.name); }),
    };
    float before = 0;
    Run(core.locationSwitcher.SwitchLocation(&room, DoTransitions::Yes, [&](float progress) {
        EXPECT_GE(progress, before);
        before = progress;
    }));
    EXPECT_EQ(before, 1);
    EXPECT_EQ(TakeLog(), "in /in start Room there out /out end");
    // Without transitions neither cover runs, and the change of scene is reported before the start
    // instead of after it.
    SwitchTo(quay);
    EXPECT_EQ(TakeLog(), "Quay start there end");
}

TEST_F(Places, StandEvenAfterASwitchThatWasEnded) {
    SwitchTo(studio);
    // The switch is cut off after one to five steps. It may be finished before that, so
    // IsSwitching is compared with the state of the fiber.
    for (int steps = 1; steps < 6; ++steps) {
        Fiber ended(core.locationSwitcher.SwitchLocation(&room, DoTransitions::No, {}),
                    FiberBucket::Manual);
        for (int i = 0; i < steps; ++i) ended.Step();
        EXPECT_EQ(core.locationSwitcher.IsSwitching(), !ended.IsTerminated());
        // The routine doesn't get to its own end here, and still the switcher must not remain
        // busy.
        ended.Terminate();
        EXPECT_FALSE(core.locationSwitcher.IsSwitching());
        // The corner needs the same scene that the ended switch was loading. As the studio would
        // be listed after the room, "Room+" at the end also means that the studio is gone.
        SwitchTo(corner);
        EXPECT_TRUE(Scenes().ends_with("Room+")) << Scenes() << " after " << steps;
        SwitchTo(studio);
    }
}

TEST_F(Places, BrokenPlacesOnlyFailWhenTheyAreEntered) {
    // The unknown name stands on the second line of this text, which is the line the message has
    // to give.
    Pack("Quay", "{\n  Sprit: {}\n}");
    // Entering the room also tries to load the quay for later. That failure isn't thrown, the quay
    // is just missing from the loaded scenes.
    SwitchTo(room);
    EXPECT_EQ(Scenes(), "Room+");
    try {
        SwitchTo(quay);
        FAIL();
    } catch (const std::runtime_error& error) {
        const std::string message = error.what();
        EXPECT_TRUE(message.starts_with("Unable to load location, error: ")) << message;
        EXPECT_NE(message.find("Quay, line 2"), message.npos) << message;
    }
    EXPECT_FALSE(core.locationSwitcher.IsSwitching());
    SwitchTo(room);
    EXPECT_EQ(Scenes(), "Room+");
}

TEST_F(Places, AreLoadedOnceTheNetworkIsBack) {
    packed.isOffline = true;
    EXPECT_THROW(SwitchTo(room), std::runtime_error);
    packed.isOffline = false;
    // The corner uses the scene that has just failed, so the failure must not be remembered. The
    // quay isn't loaded along with it now, and only follows when it is entered.
    SwitchTo(corner);
    EXPECT_EQ(Scenes(), "Room+");
    SwitchTo(quay);
    EXPECT_EQ(Scenes(), "Quay+ Room-");
}

TEST_F(Places, MayBeShownByTheSecondCamera) {
    LocationSwitcher& switcher = core.locationSwitcher;
    SwitchTo(room);
    Run(switcher.SetSecondaryLocation(&studio));
    EXPECT_EQ(Scenes(), "Quay- Room+ Studio+");
    EXPECT_EQ(core.secondaryLocationCamera.ExclusiveScene(),
              switcher.SecondaryLocationVellumScene());
    EXPECT_EQ(core.locationCamera.ExclusiveScene(), switcher.CurrentVellumScene());
    // Switching the camera off hides the studio, but doesn't unload it.
    switcher.DisableSecondaryLocation();
    EXPECT_EQ(Scenes(), "Quay- Room+ Studio-");

    // If both cameras show the same scene, it stays visible when the second one is switched off.
    // The studio is still loaded, so nothing is downloaded for it.
    Run(switcher.SetSecondaryLocation(&corner));
    switcher.DisableSecondaryLocation();
    EXPECT_EQ(Scenes(), "Quay- Room+ Studio-");
    EXPECT_FALSE(switcher.SecondaryLocation());
    packed.downloads = 0;
    SwitchTo(studio);
    EXPECT_EQ(packed.downloads, 0);
    EXPECT_EQ(Scenes(), "Quay- Studio+");

    // While one place turns into the next, both are visible.
    Run(switcher.SetSecondaryLocation(&studio));
    SwitchTo(gallery.locations[1]);
    EXPECT_EQ(Scenes(), "Quay+ Studio+");
    switcher.DisableSecondaryLocation();
    EXPECT_EQ(Scenes(), "Quay+ Studio-");
}

TEST_F(Places, HaveVariantsForEachDeviceTier) {
    // The position tells which file was taken. The last two have names that merely resemble a
    // variant of the hall, and as they set no position, choosing one wouldn't give 2.
    const std::map<std::string, std::string> scenes{{"Hall.json", "{ position: [1, 0, 0] }"},
                                                    {"Hall_High.json", "{ position: [2, 0, 0] }"},
                                                    {"Hall_Low.json", "{ position: [3, 0, 0] }"},
                                                    {"HallChair_High.json", "{}"},
                                                    {"parts/Hall_High.json", "{}"}};
    // Each call has a new loader, so nothing is left from the previous quality. The position is
    // copied before unloading, since the scene is gone afterwards.
    const auto load = [this] {
        const auto loader = loaderFactory.CreateLoader("Hall");
        Run(loader->Load(core.loaderEvents));
        const float which = loader->VellumScene()->position.x;
        Run(loader->Unload());
        EXPECT_FALSE(loader->VellumScene());
        return which;
    };
    packed.Pack({"Hall"}, scenes);
    // There is no file for "Medium", so the plain one is used.
    for (const auto& [id, which] : {std::pair("High", 2), {"Medium", 1}, {"", 3}}) {
        quality = id;
        EXPECT_EQ(load(), which) << id;
    }
    const auto pack = [this](const char* tag, int which) {
        packed.Pack({"Hall", {tag}},
                    {{"Hall.json", "{ position: [" + std::to_string(which) + ", 0, 0] }"}});
    };
    quality = "High";
    // With this quality the pack without a tag gave 2, so 5 means that the tagged pack comes
    // first. The pack tagged with the quality itself then wins over the one tagged "Normal".
    pack("Normal", 5);
    EXPECT_EQ(load(), 5);
    pack("High", 4);
    EXPECT_EQ(load(), 4);
}
