// A frame with three people who breathe, against one in which nobody's bones move; and with one of
// them who wears something else in each frame.
#include "engine/draw/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"
#include "engine/files/roots.h"
#include "engine/models/model.h"
#include "engine/models/paint.h"
#include "engine/models/skeleton_animator.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"
#include "ratios.h"

#include <epoxy/gl.h>

namespace {
constexpr int width = 540, height = 960;

enum class Bones { Still, Moving };
enum class Clothes { Kept, Changed };

Model& AddPerson(Node& scene, float x, const char* clothes, const char* hair, Bones bones) {
    auto node = std::make_unique<Node>("Person");
    node->position = {x, 0, 0};
    node->turn = Turn::FromAngles({0, 180, 0});
    node->Add<Model>().shapes = {"people/body", clothes, hair};
    Node& person = scene.Add(std::move(node));
    auto& animator = person.Add<SkeletonAnimator>();
    animator.Know(FindMeshFile("people/clips")->clips);
    animator.Play("idle", 0);
    animator.Pose();
    if (bones == Bones::Still) animator.SetEnabled(false);
    return *person.Find<Model>();
}

void Frame(benchmark::State& state, Bones bones, Clothes clothes = Clothes::Kept) {
    fileRoots.content = CONTENT_FOLDER;
    Window window{"People", width, height, WindowPlace::OffScreen};
    Renderer renderer;
    screenSize = {width, height};
    if (const auto opened = OpenPictures(CONTENT_FOLDER "/pictures"); !opened)
        throw std::runtime_error(opened.error());
    AddPaintShaders();
    frameClock.step = 1.0f / 60;
    NodeTree tree;
    Node& scene = tree.AddScene("People");
    Node& view = scene.AddChild("Camera");
    view.position = {0, 1, -4};
    auto& camera = view.Add<Camera>();
    camera.perspective = true;
    camera.fieldOfView = 40;
    const auto picture = std::make_shared<Target>(width, height, TargetOptions{.depth = true});
    camera.target = picture;
    std::string& worn =
        AddPerson(scene, -0.5f, "people/dress-dotted", "people/hair-bun", bones).shapes[1];
    std::string other = "people/dungarees";
    AddPerson(scene, 0, "people/dungarees", "people/hair-curls", bones);
    AddPerson(scene, 0.5f, "people/captain-clothes", "people/captain-head", bones);
    const auto draw = [&] {
        renderer.StartFrame();
        tree.Update();
        tree.EndOfFrame();
        DrawCameras();
        picture->StartDrawing();
        std::uint32_t pixel = 0;  // reading one waits for the whole frame
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    };
    draw();  // reads the shapes
    for (auto _ : state) {
        if (clothes == Clothes::Changed) std::swap(worn, other);
        draw();
    }
    tree.Close();
}

void StillPeople(benchmark::State& state) { Frame(state, Bones::Still); }
void BreathingPeople(benchmark::State& state) { Frame(state, Bones::Moving); }
void DressingPeople(benchmark::State& state) { Frame(state, Bones::Moving, Clothes::Changed); }
BENCHMARK(StillPeople)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(BreathingPeople)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DressingPeople)->Unit(benchmark::kMillisecond)->UseRealTime();
}  // namespace

const std::vector<Ratio> ratios{{"a frame with three people who breathe against still ones",
                                 "BreathingPeople/real_time", "StillPeople/real_time", 1.2},
                                {"… in which one of them changes clothes against that",
                                 "DressingPeople/real_time", "BreathingPeople/real_time", 2}};
