#include "diagnostics/tools/DebugTexture.h"
#include "diagnostics/tools/LogMemory.h"
#include "diagnostics/tools/PerformanceCounter.h"
#include "engine/draw/mesh_view.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/node/node_tree.h"

#include <gtest/gtest.h>

TEST(DebugTexture, ReplacesTexturesByOneForEachSize) {
    NodeTree tree;
    const auto addMesh = [&](int width) -> MeshView& {
        MeshView& mesh = tree.CurrentScene().AddChild("Mesh").Add<MeshView>();
        if (width) mesh.texture = std::make_shared<Texture>(Bitmap(width, 8));
        return mesh;
    };
    const MeshView &wide = addMesh(512), &same = addMesh(512), &narrow = addMesh(16),
                   &plain = addMesh(0);
    DebugTexture textures;
    textures.ApplyDebugTexture(tree.CurrentScene(), DebugTexture::Shows::Pixels);
    EXPECT_EQ(wide.texture, same.texture);
    EXPECT_NE(wide.texture, narrow.texture);
    EXPECT_EQ(wide.texture->Width(), 512);
    EXPECT_FALSE(plain.texture);
    EXPECT_NE(textures.Get(512, 8, DebugTexture::Shows::Levels), wide.texture);
}

TEST(LogMemory, KeepsTheLatestLines) {
    LogMemory memory;
    for (int i = 1; i <= 26; ++i) memory.Log(LogLevel::Info, "Test", std::to_string(i));
    ASSERT_EQ(memory.Lines().size(), 25u);
    EXPECT_EQ(memory.Lines().front(), "Test: 2");
    EXPECT_EQ(memory.Lines().back(), "Test: 26");
}

TEST(PerformanceCounter, LeavesFramesOutThatNobodyMeasured) {
    PerformanceCounter counter(2, 4);
    EXPECT_EQ(counter.Average(), 0);
    for (const double sample : {9, 1, 3}) counter.AddSample(sample);
    EXPECT_NEAR(counter.Average(), 13.0 / 3, 0.001);
    EXPECT_EQ(counter.Samples().back(), 3);
    for (int i = 0; i < PerformanceCounter::NUM_SAMPLES - 2; ++i) counter.AddSample(1);
    EXPECT_EQ(counter.Samples().front(), 1);
    EXPECT_EQ(counter.GetColour(1), (Colour{0, 1, 0}));
    EXPECT_EQ(counter.GetColour(4), (Colour{1, 0, 0}));
}
