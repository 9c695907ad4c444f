#include "engine/draw/making/mesh_builder.h"

#include <gtest/gtest.h>

TEST(MeshBuilder, PutsRectanglesTogether) {
    MeshBuilder mesh, rim;
    mesh.AddQuad({}, {2, 1}, {0, 0, 1, 0.5f}, Colour(), false);
    EXPECT_EQ(mesh.vertices.at(2), (Vector3{2, 1, 0}));
    EXPECT_EQ(mesh.uvs.at(2), (Vector2{1, 0.5f}));

    const Colour red = Colour::FromHex(0xFF0000);
    rim.AddInsetQuad({}, {2, 2}, {0, 0, 1, 1}, Colour(), red, 0.5f, true);
    EXPECT_EQ(rim.vertices.at(6), (Vector3{1, 1, 0}));
    EXPECT_EQ(rim.colors.at(3), red);

    mesh.Combine(rim);
    ASSERT_EQ(mesh.triangles.size(), 36u);
    EXPECT_EQ(mesh.triangles[7], 4u + 5u) << "continues after the first rectangle";
    EXPECT_EQ(mesh.MakeMesh()->TriangleCount(), 12);
}
