// Fabrics for furniture: which ones are offered, how they are placed, and that new furniture also
// has them.
#include "../../props/FurnishedRoom.h"
#include "../../rendering/textures/FarTextures.h"
#include "engine/models/model.h"
#include "story/customizables/fabrics/FabricTypeDatabase.h"
#include "story/customizables/fabrics/FabricVariationsGetter.h"
#include "story/customizables/rooms/FabricPropVisualizerHandler.h"

namespace {
FabricDatabase Bolts() {
    std::vector<Fabric> fabrics(4);
    const char* const ids[] = {"dots", "gulls", "checks", "oilskin"};
    for (std::size_t i = 0; i < fabrics.size(); ++i) fabrics[i].id = fabrics[i].name = ids[i];
    for (const std::size_t soft : {0, 1, 2}) fabrics[soft].tags = {"Soft"};
    fabrics[0].scale = {2, 2};
    fabrics[0].typeId = "silk";
    FabricDatabase database;
    database.SetItems(std::move(fabrics));
    return database;
}

struct FabricRoomTest : FurnishedRoom {
    FabricRoomTest() {
        static const bool registered = [] {
            RegisterComponent<Model>("Model");
            RegisterComponent<FabricPropVisualizer>("FabricPropVisualizer");
            return true;
        }();
        (void)registered;
        types.fabricTypes.resize(1);
        types.fabricTypes[0].id = "silk";
        types.fabricTypes[0].lutTexture.Set(shine);
        types.fabricTypes[0].reflectionEnabled = true;
    }
    // A table with a cloth, and on it a cushion that has a fabric of its own.
    Node& Build(const std::string& members = R"(tags: ["Soft"])") {
        (void)FileSystem::WriteAllBytes(packed.folder / "Cloth.json", R"({
            LifecycleBroadcaster: {},
            PropVisualizer: { prop: { id: "table", variations: [{ id: "table-oak", template: { guid: "oak" } }] } },
            FabricPropVisualizer: { customizableId: "table-fabric", )" + members +
                                                                          R"( },
            children: { Cover: { Model: {} }, Cushion: { LifecycleBroadcaster: {}, Model: {},
                FabricPropVisualizer: { customizableId: "cushion", tags: ["Soft"] } } } })");
        Node& room = *Templates::Current().Copy("Cloth", tree.CurrentScene());
        Frames(2);
        return room;
    }
    void Cover(OptionalId fabric, const char* id = "table-fabric") {
        choices.model.SetVariation(id, std::move(fabric));
        Frames(5);
    }
    std::string Seen(const Node& node) {
        const SharedMaterial& material = node.Find<Model>()->material;
        const SharedTexture picture = material ? material->MainTexture() : nullptr;
        for (const auto& [id, texture] : textures.textures)
            if (picture == texture) return id;
        return picture ? "own" : "";
    }
    std::string Offered(const char* id) {
        std::string all;
        for (const SharedVariation& one : customizables.TryGetCustomizableFromId(id)->Variations())
            all += (one->IsUserSelectable() ? "" : "-") + one->Id() + "=" + one->name + " ";
        return all;
    }

    const SharedTexture shine = std::make_shared<Target>(8, 1);
    const FabricDatabase bolts = Bolts();
    FabricTypeDatabase types;
    const FabricVariationsGetter variations{bolts};
    FarTextures textures{"dots", "gulls"};
    FabricPropVisualizerHandler handler{choices.model,
                                        {bolts, types, variations, customizables, textures,
                                         system.propVariationVisualizerEvents, *this}};
};
}  // namespace

TEST_F(FabricRoomTest, PreferredFabricsComeFirstAndAreAlwaysOffered) {
    Node& room = Build(R"(tags: ["Soft"],
        preferredFabricVariations: [{ fabricId: "oilskin" }, { fabricId: "gulls" }])");
    EXPECT_EQ(Offered("table-fabric"), "oilskin=v1 gulls=v2 -=None dots=dots checks=checks ");
    const SharedCustomizable cloth = customizables.TryGetCustomizableFromId("table-fabric");
    EXPECT_EQ(cloth->DefaultVariation()->Id(), "oilskin");
    EXPECT_EQ(cloth->Group(), "FabricProps");
    using Ids = std::vector<std::string>;
    EXPECT_EQ(*customizables.TryGetPreferredVariationIds("table-fabric"),
              (Ids{"oilskin", "gulls"}));
    EXPECT_EQ(*customizables.Secondaries().TryGet("table"), Ids{"table-fabric"});
    EXPECT_FALSE(customizables.Connections().TryGet("table-fabric"));
    EXPECT_TRUE(customizables.Connections().TryGet("cushion"));

    room.Destroy();
    Frames();
    EXPECT_FALSE(customizables.TryGetCustomizableFromId("table-fabric"));
    EXPECT_FALSE(customizables.TryGetPreferredVariationIds("table-fabric"));
    EXPECT_FALSE(customizables.Secondaries().TryGet("table"));
    EXPECT_FALSE(customizables.Connections().TryGet("cushion"));
}

TEST_F(FabricRoomTest, FabricAndFurnitureSetTheTiling) {
    Node& room = Build(R"(tiling: { scale: "1.5 1", offset: "0.25 0", rotation: 90 })");
    const Node& cover = *room.FindNode("Cover");
    EXPECT_EQ(Seen(cover), "");
    Cover("dots");
    EXPECT_EQ(Seen(cover), "dots");
    const Material& material = *cover.Find<Model>()->material;
    EXPECT_EQ(material.Get("tiling"), ShaderValue(3, 2, 0.25f, 0));
    EXPECT_FLOAT_EQ(material.Get("turn").x, 1);
    EXPECT_NEAR(material.Get("turn").y, 0, 1e-6);
    EXPECT_EQ(material.Find("shine")->texture, shine);
    EXPECT_EQ(material.Get("reflective").x, 1);

    Cover("gulls");  // has no type
    EXPECT_EQ(Seen(cover), "gulls");
    EXPECT_FALSE(cover.Find<Model>()->material->Find("shine"));
    EXPECT_EQ(cover.Find<Model>()->material->Get("reflective").x, 0);
    Cover(std::nullopt);
    EXPECT_EQ(Seen(cover), "");
}

TEST_F(FabricRoomTest, LatestChoiceWinsWhateverLoadsFirst) {
    Node& room = Build();
    textures.frames["gulls"] = 3;
    choices.model.SetVariation("table-fabric", "gulls");
    Cover("dots");
    EXPECT_EQ(Seen(*room.FindNode("Cover")), "dots");
    Cover("of last year");
    EXPECT_EQ(Seen(*room.FindNode("Cover")), "");
    EXPECT_EQ(choices.model.TryGetVariation("table-fabric"), OptionalId("of last year"));
}

TEST_F(FabricRoomTest, NewFurnitureIsMadeOfTheSameFabric) {
    Node& room = Build();
    Cover("dots");
    Cover("gulls", "cushion");
    Node& bench = room.AddChild("Bench");
    bench.Add<Model>();
    system.propVariationVisualizerEvents.VariationInstantiated.Raise("lamp", "lamp-tin", nullptr);
    EXPECT_EQ(Seen(bench), "");
    Choose("table-oak");
    Frames(10);
    EXPECT_EQ(Seen(bench), "dots");
    EXPECT_EQ(Seen(*room.FindNode("Cushion")), "gulls");
}

// New fabrics must be marked even for a room that hasn't been shown yet.
TEST_F(FabricRoomTest, FabricsAreRegisteredBeforeTheirRoomIsShown) {
    Build().Destroy();
    Frames(1);
    Templates::Current().Copy("Cloth", tree.CurrentScene())->SetActive(false);
    Frames(2);
    EXPECT_TRUE(customizables.TryGetCustomizableFromId("cushion"));
}
