#include "engine/draw/cameras/mesh_view.h"
#include "engine/models/model.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "story/characters/model/CharacterCustomization.h"
#include "story/characters/model/CharacterSearchUtils.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/characters/model/EndOfFrameSteps.h"
#include "story/characters/model/TextureLayerElements.h"
#include "story/characters/model/VisualCharacterElements.h"
#include "story/customizables/LayeredTexture.h"

#include <gtest/gtest.h>

namespace {
struct Elements : testing::Test {
    NodeTree tree;
    Node& person = tree.AddScene("Scene");
    template <class T> T& Add(const char* name) { return person.AddChild(name).Add<T>(); }
};
}  // namespace

// Other code may scale the node meanwhile, even after the element's update.
TEST_F(Elements, KeepTheirScale) {
    auto& steps = person.Add<EndOfFrameSteps>();
    auto& element = Add<ScaleVisualCharacterElement>("Head");
    Node& head = element.Owner();
    const Connection clip =
        steps.EventOf(EndOfFrameSteps::Posed).Connect([&] { head.scale = {5, 5, 5}; });
    head.scale = {2, 2, 2};
    element.scale = 1.5f;
    element.Apply();
    element.Apply();
    EXPECT_EQ(head.scale, Vector3(3, 3, 3));
    tree.Update();
    tree.EndOfFrame();
    EXPECT_EQ(head.scale, Vector3(3, 3, 3));
    element.Remove();
    EXPECT_EQ(head.scale, Vector3(2, 2, 2));
}

TEST_F(Elements, DisabledOffsetsAreAppliedWhenEnabled) {
    auto& element = Add<OffsetPositionVisualCharacterElement>("Body");
    element.offset = {0, 0.05f, 0};
    element.Disable();
    element.Apply();
    EXPECT_EQ(element.Owner().position, Vector3());
    element.Enable();
    EXPECT_EQ(element.Owner().position, element.offset);
    element.Disable();
    element.Remove();
    element.Enable();
    EXPECT_EQ(element.Owner().position, Vector3());
}

TEST_F(Elements, RestoreOnlyMaterialsThatTheyReplaced) {
    const auto silk = std::make_shared<Material>("Solid"),
               wool = std::make_shared<Material>("Solid");
    auto& mesh = Add<MeshView>("Scarf");
    auto& override = mesh.Owner().Add<OverrideMaterialVisualCharacterElement>();
    override.materialToOverride = wool;
    mesh.material = silk;
    for (int i = 0; i < 2; ++i) {
        override.Apply();
        EXPECT_TRUE(mesh.material == wool && override.ShouldBeIgnoredByLayeredTexture());
    }
    override.Remove();
    override.Remove();
    EXPECT_TRUE(mesh.material == silk && !override.ShouldBeIgnoredByLayeredTexture());

    auto& set = Add<SetMaterialsVisualCharacterElement>("Look");
    set.materialMappings = {{&mesh, wool}, {nullptr, silk}, {&mesh, nullptr}};
    set.Apply();
    set.Remove();
    EXPECT_EQ(mesh.material, wool);
}

TEST_F(Elements, ToggleTheirOwnNodeOrOthers) {
    auto& own = Add<VisibilityToggleVisualCharacterElement>("Hat");
    auto& others = Add<EnableToggleVisualCharacterElement>("Set");
    others.targets = {&own.Owner(), nullptr};
    own.Remove();
    EXPECT_FALSE(own.Owner().ActiveSelf());
    others.Apply();
    EXPECT_TRUE(own.Owner().ActiveSelf());
    others.Remove();
    EXPECT_FALSE(own.Owner().ActiveSelf());
    own.Apply();
    EXPECT_TRUE(own.Owner().ActiveSelf());
}

TEST_F(Elements, LayTexturesInTheOrderOfTheirCategory) {
    const Templates templates([](const std::string&) {
        return "{ categoryOverrides: [{ category: \"Face\", renderOrder: 3 }, { category: "
               "\"Face\", "
               "renderOrder: 10 }] }";
    });
    auto& skin = Add<LayeredTexture>("Head");
    auto& freckles = skin.Owner().Add<TextureLayerVisualCharacterElement>();
    freckles.category = "Face";
    freckles.renderOrderOffset = 2;
    EXPECT_EQ(freckles.DrawOrder(), 12);
    freckles.category = "Ears";
    EXPECT_EQ(freckles.DrawOrder(), 2);
    freckles.Remove();
    for (int i = 0; i < 2; ++i) freckles.Apply();
    EXPECT_EQ(skin.IterateLayers(), std::vector<ITextureLayer*>{&freckles});
    freckles.Remove();
    EXPECT_TRUE(skin.IterateLayers().empty());
}

TEST_F(Elements, AreHighlightedByCategory) {
    const auto add = [&](const char* category) {
        auto& element = Add<VisibilityToggleVisualCharacterElement>(category);
        element.category = category;
        return element.Owner().Add<MeshView>().material = std::make_shared<Material>("Solid");
    };
    const SharedMaterial hair = add("Hair"), shoes = add("Feet");
    const auto lit = [&] {
        constexpr const char* highlight = "_CHARACTER_ELEMENT_HIGHLIGHT";
        return Vector2{hair->Get(highlight).x, shoes->Get(highlight).x};
    };
    auto& body = person.Add<CharacterVisualizer>();
    body.SetHighlights("Feet", CharacterVisualizer::Others::Keep);
    body.SetHighlights("Hair", CharacterVisualizer::Others::Keep);
    EXPECT_EQ(lit(), Vector2(1, 1));
    body.SetHighlights("Hair", CharacterVisualizer::Others::Clear);
    EXPECT_EQ(lit(), Vector2(1, 0));
    body.ClearHighlights();
    EXPECT_EQ(lit(), Vector2(0, 0));

    auto& coat = Add<VisibilityToggleVisualCharacterElement>("Coat");
    coat.category = "Torso";
    const SharedMaterial& cloth = coat.Owner().Add<ModelPart>().material;
    body.SetHighlights("Torso", CharacterVisualizer::Others::Keep);
    EXPECT_TRUE(cloth && cloth->Get("_CHARACTER_ELEMENT_HIGHLIGHT").x) << "it gets a material";
}

TEST_F(Elements, FindBonesByTheEndOfTheirNames) {
    Node& hand = person.AddChild("arm").AddChild("wrenna:hand_L");
    person.AddChild("hobbe:foot").SetActive(false);
    using namespace CharacterSearchUtils;
    EXPECT_EQ(FindObject("wrenna:hand_L", person), &hand);
    EXPECT_EQ(FindObject("hobbe:hand_L", person), &hand);
    EXPECT_TRUE(FindObject("wrenna:foot", person));
    EXPECT_FALSE(FindObject("hand_L", person));
    using namespace CharacterStringHelper;
    EXPECT_TRUE(EndsWithCaseIgnored("wrenna:LeftHand", "lefthand"));
    EXPECT_FALSE(EndsWithCaseIgnored("Hand", "LeftHand"));
}

TEST(Loadouts, KnowOneLookForEachCategory) {
    CharacterLoadout loadout{"party", {"curls"}, {"Hair", "Torso"}};
    EXPECT_EQ(loadout.GetCustomization("Hair"), "curls");
    EXPECT_EQ(loadout.GetCustomization("Torso"), "");
    loadout.SetCustomization("Hair", "bob");
    loadout.SetCustomization("Feet", "boots");
    EXPECT_EQ(loadout.GetCustomization("Hair"), "bob");
    EXPECT_EQ(loadout.customizationIds, (std::vector<std::string>{"bob", "boots"}));
    EXPECT_EQ(loadout.GetIconId("Wrenna"), "Wrennaloparty");
}
