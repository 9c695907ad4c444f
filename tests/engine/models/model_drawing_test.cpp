#include "engine/draw/off_screen.h"
#include "engine/files/roots.h"
#include "engine/models/model.h"
#include "engine/models/paint.h"
#include "engine/node/node_tree.h"

// Cameras are only noted while they collect, and drawn when the frame ends.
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
