#include "engine/draw/off_screen.h"
#include "engine/draw/picture.h"
#include "engine/files/roots.h"
#include "engine/models/model.h"
#include "engine/models/paint.h"
#include "engine/node/node_tree.h"

#include <algorithm>

// Cameras only collect what they see. It's drawn when the frame ends.
TEST_F(OffScreen, TwoCamerasSeeTwoPosesOfAModelInOneFrame) {
    fileRoots.content = CONTENT_FOLDER;
    AddPaintShaders();
    NodeTree tree;
    auto node = std::make_unique<Node>("Cat");
    node->Add<Model>().shapes = {"people/cat"};
    Model& model = *tree.AddScene("Scene").Add(std::move(node)).Find<Model>();
    model.face = {{"white", ""}, {"iris", ""}, {"lash", ""}, {"lid", ""}, {"mouth", ""}};

    const Matrix place = Matrix::From({16, 4, 0}, {}, {80, 80, 80});
    DrawList other;
    other.Start(FlatView());
    list.StartElement(place);
    model.Draw(list);
    model.FindBone("hips")->position.x += 0.4f;  // 32 pixels
    other.StartElement(place);
    model.Draw(other);

    const auto showsAt = [&](const DrawList& drawn, int x) {
        renderer.Draw(drawn, nullptr, Clear::Colour, {0, 0, 0, 1});
        return PixelAt(window.Read(), x, 16) != black;
    };
    EXPECT_TRUE(showsAt(list, 16) && !showsAt(list, 48));
    EXPECT_TRUE(!showsAt(other, 16) && showsAt(other, 48));
}

TEST_F(OffScreen, OnlyTheNearSideOfAFaceIsDrawn) {
    fileRoots.content = CONTENT_FOLDER;
    AddPaintShaders();
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    NodeTree tree;
    auto node = std::make_unique<Node>("Cat");
    node->Add<Model>().shapes = {"people/cat"};
    Model& model = *tree.AddScene("Scene").Add(std::move(node)).Find<Model>();
    model.Owner().position = {size / 2, size / 2, 0};
    const auto drawnAt = [&](float heading) {
        model.Owner().rotation = Quaternion::FromAngles({0, heading, 0});
        list.Start(FlatView());
        list.StartElement(model.Owner().WorldMatrix());
        model.Draw(list);
        return list.Indices().size();
    };
    const auto fades = [&] {
        return std::ranges::any_of(list.Vertices(), [](const Vertex& vertex) {
            return vertex.colour >> 24 != 0 && vertex.colour >> 24 != 255;
        });
    };
    drawnAt(125);
    EXPECT_TRUE(fades()) << "the far eye must fade towards the edge of the head";
    const std::size_t fromTheSide = drawnAt(100), fromAhead = drawnAt(180);
    EXPECT_FALSE(fades());
    EXPECT_GT(fromAhead, fromTheSide);
    EXPECT_GT(fromTheSide, 0);
    EXPECT_EQ(drawnAt(0), 0) << "nothing must be drawn from behind";
}
