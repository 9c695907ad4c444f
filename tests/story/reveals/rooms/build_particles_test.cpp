/*
 * Plays a build effect on walls that have only a sprite and checks that its particles spread over
 * the sprite's size and that the effect moves to the sprite's place.
 */
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/particles.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber.h"
#include "story/reveals/rooms/PropBuildParticles.h"

#include <gtest/gtest.h>

// The walls have no models, because paint is only a picture.
TEST(BuildParticles, CoverTheWholeBuiltObject) {
    RegisterComponent<Particles>("Particles");
    RegisterComponent<PropBuildParticles>("PropBuildParticles");
    NodeTree tree;
    // Answers with the same template for whatever name is asked, so "Effect" needs no file.
    Templates templates([](const std::string&) -> std::expected<std::string, std::string> {
        return R"({ PropBuildParticles: { reshapeParticles: ["Sparks"] },
                    children: { Sparks: { Particles: { start: "Area" } } } })";
    });
    Node& scene = tree.AddScene("Place");
    Node& walls = scene.AddChild("Walls");
    walls.position = {1, 0, 2};
    Node& paint = walls.AddChild("Paint");
    paint.position = {0, 1.5f, 0};
    paint.Add<Sprite>().size = {4, 3};

    Node& effect = *templates.Copy("Effect", scene);
    Fiber playing(effect.Find<PropBuildParticles>()->Play(walls), FiberBucket::Manual);
    playing.Step();
    EXPECT_EQ(effect.FindNode("Sparks")->Find<Particles>()->area, Vector2(4, 3));
    // The walls at (1, 0, 2) plus the paint at (0, 1.5, 0) give (1, 1.5, 2).
    EXPECT_EQ(effect.WorldPosition(), Vector3(1, 1.5f, 2));
}
