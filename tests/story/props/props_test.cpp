#include "FurnishedRoom.h"

#include <random>

TEST_F(FurnishedRoom, ShowsTheUsualThingUntilAnotherIsChosen) {
    const Node& room = Furnish();
    EXPECT_EQ(PropsLoading::NumPropsLoading, 1);
    Frames(10);
    EXPECT_EQ(Seen(room), "Mark old");
    EXPECT_EQ(room.Children().back()->layer, 3);
    EXPECT_FALSE(props.AnyAnimating());
    const struct {
        const char *choice, *seen;
    } cases[] = {
        {"table-oak", "oak"},           // this table hides the mark
        {"table-lost", ""},             // isn't in its archive
        {"table-hatch", "Mark hatch"},  // the mark is visible again
        {"table-unknown", "Mark"},
        {"table-oak", "oak"},
    };
    for (const auto& [choice, seen] : cases) {
        Choose(choice);
        EXPECT_TRUE(props.AnyAnimating());
        Frames(12);
        EXPECT_EQ(Seen(room), seen) << choice;
        EXPECT_FALSE(props.AnyAnimating());
    }
    EXPECT_EQ(packed.downloads, 1);
    choices.model.SetVariation("table", std::nullopt);  // as after cancelling a first choice
    Frames(12);
    EXPECT_EQ(Seen(room), "Mark old");
    Choose("table-oak");
    EXPECT_EQ(Seen(Furnish()), "Mark") << "the table appears some frames later";
    Frames(12);
    EXPECT_EQ(props.IterateVariationVisualizers("table")[1]->ShownVariation()->Id(), "table-oak");
}

TEST_F(FurnishedRoom, FastTapsEndWithTheLastChoice) {
    const Node& room = Furnish();
    for (int frames = 0; frames < 8; ++frames) {
        for (const char* const tapped : {"table-oak", "table-hatch", "table-oak", "table-hatch"}) {
            Choose(tapped);
            Frames(frames);
        }
        Choose("table-hatch");  // chosen again while it's still on its way
        Frames(12);
        EXPECT_EQ(Seen(room), "Mark hatch") << frames;
        EXPECT_EQ(room.Children().back()->scale.x, 1) << "its animation isn't cut short";
        EXPECT_EQ(PropsLoading::NumPropsLoading, 0);
    }
}

TEST_F(FurnishedRoom, RandomActionsEndWithTheChosenProp) {
    const struct {
        OptionalId choice;
        const char* seen;
    } looks[] = {{"table-oak", "oak"},
                 {"table-hatch", "Mark hatch"},
                 {"table-lost", ""},
                 {"table-unknown", "Mark"},
                 {std::nullopt, "Mark old"}};
    std::minstd_rand chance(36);
    const Node& room = Furnish();
    for (int round = 0; round < 400; ++round) {
        std::string story;
        const auto* last = &looks[0];
        for (int step = 0; step < 6; ++step) {
            const auto what = chance() % 8;
            story += std::to_string(what) + " ";
            if (what == 0) Table().SetEnableAnimations(!Table().EnableAnimations());
            if (what == 1) Table().SetRetainCachedVariations(!Table().RetainCachedVariations());
            if (what == 2) props.PlayBuildAnimation("table");
            if (what > 2) last = &looks[chance() % std::size(looks)];
            if (what > 2) choices.model.SetVariation("table", last->choice);
            Frames(int(chance() % 5));
        }
        choices.model.SetVariation("table", last->choice);
        Frames(24);
        ASSERT_EQ(Seen(room), last->seen) << round << ": " << story;
        for (const Node* const one : room.Children())
            if (one->Active()) ASSERT_EQ(one->scale.x, 1) << round << ": " << story;
        ASSERT_FALSE(props.AnyAnimating());
        ASSERT_EQ(PropsLoading::NumPropsLoading, 0);
    }
}

TEST_F(FurnishedRoom, HiddenPropsAreUpToDateWhenShownAgain) {
    Node& room = Furnish();
    Frames(10);
    for (int frames = 0; frames < 14; ++frames) {
        Choose(frames % 2 ? "table-oak" : "table-hatch");
        Frames(frames);
        room.SetActive(false);
        Frames(12);
        room.SetActive(true);
        Frames();
        EXPECT_EQ(room.Children().back()->scale.x, 1) << "hidden after " << frames << " frames";
    }
}

TEST_F(FurnishedRoom, BuildAnimationWaitsForTheProp) {
    std::string built;
    const Connection told =
        system.propVariationVisualizerEvents.VariationBuildAnimationStarted.Connect(
            [&](const auto&, const std::string& variation, Node*) { built += variation + " "; });
    const Node& room = Furnish();
    props.PlayBuildAnimation("table");  // while it's still being loaded
    Frames(12);
    EXPECT_EQ(std::exchange(built, {}), "table-old ");
    Choose("table-oak");
    props.PlayBuildAnimation("table");
    Choose("table-oak");  // stored once more when the player accepts it
    Frames(4);
    EXPECT_EQ(built, "") << "it's still being loaded";
    Frames(12);
    EXPECT_EQ(std::exchange(built, {}), "table-oak ");
    EXPECT_EQ(Seen(room), "oak");
    props.PlayBuildAnimation("table");
    Frames();
    EXPECT_EQ(room.Children().back()->scale.x, 3);
    Frames(8);
    EXPECT_EQ(room.Children().back()->scale.x, 1);
    Choose("table-lost");
    Frames(8);
    built.clear();
    props.PlayBuildAnimation("table");
    Frames(2);
    EXPECT_EQ(built, "") << "there is nothing to build";
}

TEST_F(FurnishedRoom, ThingsOnItBounceWithIt) {
    const Node& room = Furnish();
    Frames(10);
    const Node& table = *room.Children().back();
    const Node& thing = mark->Add(table.Copy());
    Node& otherFurniture = mark->AddChild("Machine");
    otherFurniture.Add<PropVisualizer>();
    const Node& machine = otherFurniture.Add(table.Copy());
    props.PlayBuildAnimation("table");
    Frames();
    EXPECT_EQ(thing.scale.x, 3);
    EXPECT_EQ(machine.scale.x, 1) << "it has a build animation of its own";
}

TEST_F(FurnishedRoom, ChangesWithinTheCallWithoutAnimations) {
    const Node& room = Furnish();
    Frames(12);
    Table().SetEnableAnimations(false);
    PackedAssets::Run({loading.propVariationLoader.CacheVariations(
        customizables.TryGetCustomizableFromId("table")->Variations())});
    Choose("table-hatch");
    EXPECT_EQ(Seen(room), "Mark hatch");
    EXPECT_FALSE(props.AnyAnimating());

    Table().SetRetainCachedVariations(true);
    const Node* const hatch = room.Children().back();
    Choose("table-oak");
    Choose("table-hatch");
    EXPECT_EQ(Seen(room), "Mark hatch");
    EXPECT_TRUE(hatch->Active()) << "it's the same object as before";
    Table().SetRetainCachedVariations(false);
    EXPECT_EQ(room.Children().size(), 2u);
}

// The next episode only starts once no props are being loaded.
TEST_F(FurnishedRoom, CanBeDestroyedWhileLoading) {
    for (int frames = 0; frames < 4; ++frames) {
        Node& room = Furnish();
        Frames(frames);
        room.Destroy();
        Frames();
        EXPECT_EQ(PropsLoading::NumPropsLoading, 0);
        EXPECT_FALSE(props.AnyAnimating());
        EXPECT_FALSE(customizables.TryGetCustomizableFromId("table"));
    }
    const Node& room = Furnish();
    Frames(8);
    EXPECT_EQ(Seen(room), "Mark old");
}

TEST_F(FurnishedRoom, StaysEmptyWithoutArchivesAndShowsThingsLater) {
    packed.isOffline = true;
    const Node& room = Furnish();
    Frames(8);
    EXPECT_EQ(Seen(room), "Mark");
    EXPECT_EQ(PropsLoading::NumPropsLoading, 0);
    packed.isOffline = false;
    Table().SetEnableAnimations(false);
    Choose("table-hatch");
    EXPECT_EQ(Seen(room), "Mark") << "it still has to be loaded";
    Frames(8);
    EXPECT_EQ(Seen(room), "Mark hatch");
}

TEST_F(FurnishedRoom, LoadsTheArchiveForTheDeviceTier) {
    packed.Pack({"PropsHarbourLow"}, {{"old.json", "{ position: [7, 0] }"}});
    EXPECT_EQ(Furnish().Children().size(), 1u);
    Frames(8);
    Node* const old = props.All().at("table").places[0].component->Owner().Children().back();
    EXPECT_EQ(old->position.x, 7);
}

TEST_F(FurnishedRoom, ReadsItsListAgainWithNewContent) {
    hasDatabase = false;
    const Node& room = Furnish();
    Frames(8);
    EXPECT_EQ(Seen(room), "Mark");
    hasDatabase = true;
    PackedAssets::Run({newContent.NewManifestLoaded.InvokeAll()});
    EXPECT_EQ(databasesRead, 2);
    Choose("table-oak");
    Frames(8);
    EXPECT_EQ(Seen(room), "oak");
}

TEST_F(FurnishedRoom, FixedPropIsVisibleOnlyWhenOn) {
    (void)FileSystem::WriteAllBytes(
        packed.folder / "Fixed.json",
        "{ LifecycleBroadcaster: {}, StaticPropVisualizer: { id: \"cat\", staticMeshObject: "
        "\"Cat\" }, children: { Cat: { children: { Tail: { Sprite: {} } } } } }");
    Node& fixed = *Templates::Current().Copy("Fixed", tree.CurrentScene());
    const Sprite& tail = *fixed.FindBelow<Sprite>();
    EXPECT_FALSE(tail.Enabled());
    for (const char* const value : {"on", "On", "Off"}) {
        choices.model.SetVariation("cat", value);
        EXPECT_EQ(tail.Enabled(), value == std::string("On"));
    }
    EXPECT_EQ(customizables.TryGetCustomizableFromId("cat")->Name(), "Fixed");
    fixed.Destroy();
    Frames();
    EXPECT_FALSE(customizables.TryGetCustomizableFromId("cat"));
}
