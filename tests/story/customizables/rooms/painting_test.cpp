// Paint and wallpaper: what is offered, how it is placed on the walls, and which load wins.
#include "../../props/FurnishedRoom.h"
#include "../../rendering/textures/FarTextures.h"
#include "story/customizables/rooms/CustomizableMaterialVisualizerHandler.h"

namespace {
struct PaintedRoom : FurnishedRoom, ITextureDatabaseIdProvider {
    PaintedRoom() {
        static const bool registered = [] {
            RegisterComponent<GameObjectId>("GameObjectId");
            RegisterComponent<CustomizableMaterialVisualizer>("CustomizableMaterialVisualizer");
            return true;
        }();
        (void)registered;
    }
    // Two walls, with a third one between them that is missing.
    Node& Build(const std::string& members) {
        (void)FileSystem::WriteAllBytes(
            packed.folder / "Painted.json",
            R"({ LifecycleBroadcaster: {}, GameObjectId: { id: "walls" },
            CustomizableMaterialVisualizer: { textureDatabaseId: "Papers", renderers: [
                { renderer: "Left", defaultMaterial: "Solid", textureSlotName: "paper" },
                { renderer: "Lost", defaultMaterial: "Solid", textureSlotName: "paper" },
                { renderer: "Right", defaultMaterial: "Solid", textureSlotName: "paper" }], )" +
                members + R"( },
            children: { Left: { Sprite: { material: "Picture" } }, Lost: { Sprite: {} },
                        Right: { Sprite: { material: "Picture" } } } })");
        Node& room = *Templates::Current().Copy("Painted", tree.CurrentScene());
        room.FindNode("Lost")->Destroy();
        Frames();
        return room;
    }
    void Paint(OptionalId paint) { choices.model.SetVariation("walls", std::move(paint)); }
    static const ShaderValues::Value* Paper(Node& room, const char* wall, const char* value) {
        const SharedMaterial& material = room.FindNode(wall)->Find<Sprite>()->material;
        return material ? material->Find(value) : nullptr;
    }
    // The name of the paper on the left wall.
    std::string Seen(Node& room) {
        const auto* const paper = Paper(room, "Left", "paper");
        for (const auto& [id, texture] : papers.textures)
            if (paper && paper->texture == texture) return id;
        return paper && paper->texture ? "own" : "";
    }
    const std::vector<std::string>* TryGetTextureIds(const std::string& id) const override {
        return id == "Papers" ? &ids : nullptr;
    }
    bool DoesTextureIdExist(const std::string&) const override { return true; }

    const std::vector<std::string> ids{"waves", "stars", "sold out"};
    FarTextures papers{"waves", "stars"};
    CustomizableMaterialVisualizerHandler handler{papers, *this, choices.model, customizables};
};

std::string Offered(const ICustomizable& thing) {
    std::string all;
    for (const SharedVariation& one : thing.Variations())
        all += (one->IsUserSelectable() ? "" : "-") + one->Id() + "=" + one->name + " ";
    return all;
}
}  // namespace

TEST_F(PaintedRoom, ArchivedWallpapersComeBeforeCustomTextures) {
    Build(R"(customTextures: [{ id: "plain" }, { id: "old", isSelectable: false }])");
    const SharedCustomizable walls = customizables.TryGetCustomizableFromId("walls");
    ASSERT_TRUE(walls);
    EXPECT_EQ(Offered(*walls),
              "waves=Material stars=Material sold out=Material plain=<null> -old=<null> ");
    EXPECT_EQ(walls->GetIconId("stars"), "wallsstars");
}

TEST_F(PaintedRoom, EachWallHasThePaperAsItIsPlacedThere) {
    Node& room = Build(R"(textureData: [{}, { rendererData: [
        { textureCoords: { scale: "2 3", offset: "0.5 0" } }] }])");
    Paint("stars");
    EXPECT_EQ(Seen(room), "stars");
    EXPECT_EQ(Paper(room, "Left", "paper_ST")->value, ShaderValue(2, 3, 0.5f, 0));
    EXPECT_EQ(Paper(room, "Right", "paper_ST")->value, ShaderValue(1, 1, 0, 0));
    Paint("sold out");
    EXPECT_EQ(Seen(room), "stars");  // the old paper is better than a bare wall
    Paint(std::nullopt);
    EXPECT_EQ(Seen(room), "");
    EXPECT_EQ(room.FindNode("Right")->Find<Sprite>()->material->Shader(), "Picture");
}

TEST_F(PaintedRoom, LatestChoiceWinsWhateverLoadsFirst) {
    papers.frames["waves"] = 3;
    Node& room = Build("");
    struct Case {
        std::vector<OptionalId> choices;
        const char* seen;
    };
    for (const Case& one : {Case{{"waves", "stars"}, "stars"}, Case{{"stars", "waves"}, "waves"},
                            Case{{"waves", std::nullopt}, ""}, Case{{"waves", ""}, ""}}) {
        for (const OptionalId& paint : one.choices) Paint(paint);
        Frames(5);
        EXPECT_EQ(Seen(room), one.seen);
    }
}

TEST_F(PaintedRoom, HiddenWallsArePaintedWhenShownAgain) {
    papers.frames["waves"] = 3;
    Node& room = Build("");
    Paint("waves");
    room.SetActive(false);
    Frames(5);
    EXPECT_EQ(Seen(room), "");
    EXPECT_TRUE(customizables.TryGetCustomizableFromId("walls"));
    room.SetActive(true);
    Frames(5);
    EXPECT_EQ(Seen(room), "waves");
}

TEST_F(PaintedRoom, UnknownPapersFallBackToACustomTexture) {
    Node& room = Build(R"(customTextures: [{ id: "plain" }, { id: "old" }])");
    auto& walls = *room.Find<CustomizableMaterialVisualizer>();
    const SharedTexture smaller = std::make_shared<Target>(2, 2);
    EXPECT_TRUE(walls.GetTextures().empty());
    EXPECT_TRUE(walls.ApplyModifiedTextures({{nullptr, smaller}}));
    EXPECT_EQ(walls.GetTextures().size(), 2u);
    Paint("stars");
    EXPECT_EQ(walls.GetActiveTexture(), smaller);
}
