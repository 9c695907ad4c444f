#include "engine/draw/cameras/light.h"
#include "engine/draw/off_screen.h"
#include "engine/files/roots.h"
#include "engine/models/highlight.h"
#include "engine/models/model.h"
#include "engine/models/paint.h"
#include "engine/node/node_tree.h"

namespace {
struct LightsTest : OffScreen {
    LightsTest() {
        fileRoots.content = CONTENT_FOLDER;
        AddPaintShaders();
        auto node = std::make_unique<Node>("Parcel");
        node->layer = 9;
        part = &node->AddChild("Paper").Add<ModelPart>();
        part->shapes = "things/parcel";
        part->colours = {{"woodlight", {1, 1, 1}}, {"coral", {1, 1, 1}}};
        model = &node->Add<Model>();
        tree.AddScene("Scene").Add(std::move(node));
    }

    // The colour of the parcel's front.
    std::uint32_t Front() {
        list.Start(FlatView());
        list.StartElement(
            Matrix::From({32, 0, 0}, Quaternion::FromAngles({0, 180, 0}), {200, 200, 200}));
        model->Draw(list);
        return PixelAt(Draw(), 20, 12);
    }

    NodeTree tree;
    ModelPart* part;
    Model* model;
};
}  // namespace

TEST_F(LightsTest, ShineOnTheirLayersOnly) {
    const std::uint32_t usual = Front();
    Node& lamp = tree.AddScene("Lamps").AddChild("Lamp");
    auto& light = lamp.Add<Light>();
    light.layers = 1 << 8;
    EXPECT_EQ(Front(), usual);
    light.layers = 1 << 9;
    EXPECT_EQ(Front(), usual) << "by default a light looks like the usual one";

    light.look.lit = light.look.shade = {1, 1, 0};
    light.look.rim = {0, 0, 0};
    const std::uint32_t little = (usual >> 16 & 255) / 4;
    EXPECT_LT(Front() >> 16 & 255, little) << "no blue";
    lamp.Add<Light>().look.lit = {0, 0, 1};
    EXPECT_LT(Front() >> 16 & 255, little) << "the first one wins";
    lamp.SetActive(false);
    EXPECT_EQ(Front(), usual);
}

TEST_F(LightsTest, HighlightsTintPartsByTheirMaterials) {
    const std::uint32_t usual = Front();
    globalShaderValues.Set(Highlight::colour, Colour{0, 1, 0, 1});
    EXPECT_EQ(Front(), usual);
    part->material = std::make_shared<Material>("Paint");
    part->material->Set(Highlight::isOn, 1.0f);
    EXPECT_LT(Front() & 255, (usual & 255) / 2);
    part->material->Set(Highlight::isOn, 0.0f);
    EXPECT_EQ(Front(), usual);
    globalShaderValues.Set(Highlight::isOn, 1.0f);
    EXPECT_EQ(Front(), usual) << "that only applies to people";
    globalShaderValues.Remove(Highlight::isOn);
}
