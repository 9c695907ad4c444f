// Compares frames with three people: breathing or still, with one of them in new clothes in each
// frame, and with or without things that swing. Also compares a dressed-up person with a plain one.
#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"
#include "engine/files/roots.h"
#include "engine/images/bitmap.h"
#include "engine/models/model.h"
#include "engine/models/paint.h"
#include "engine/models/skeleton_animator.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"
#include "ratios.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/animation/ropes/PhysicsBoneAnimator.h"
#include "story/characters/model/EndOfFrameSteps.h"

#include <epoxy/gl.h>

namespace {
constexpr int width = 540, height = 960;

enum class Bones { Still, Moving };
enum class Clothes { Kept, Changed };

Model& AddPerson(Node& scene, float x, const char* clothes, const char* hair, Bones bones) {
    auto node = std::make_unique<Node>("Person");
    node->position = {x, 0, 0};
    node->rotation = Quaternion::FromAngles({0, 180, 0});
    node->Add<Model>().shapes = {"people/body", clothes, hair};
    Node& person = scene.Add(std::move(node));
    auto& animator = person.Add<SkeletonAnimator>();
    animator.AddClips(FindMeshFile("people/clips")->clips);
    animator.Play("idle", 0);
    animator.Pose();
    if (bones == Bones::Still) animator.SetEnabled(false);
    return *person.Find<Model>();
}

class Stage {
public:
    Stage() {
        screenSize = {width, height};
        if (const auto opened = OpenPictures(CONTENT_FOLDER "/pictures"); !opened)
            throw std::runtime_error(opened.error());
        AddPaintShaders();
        frameClock.step = 1.0f / 60;
        Node& view = scene.AddChild("Camera");
        view.position = {0, 1, -4};
        auto& camera = view.Add<Camera>();
        camera.perspective = true;
        camera.fieldOfView = 40;
        camera.target = picture_;
    }
    ~Stage() { tree_.Close(); }

    void Draw() {
        renderer_.StartFrame();
        tree_.Update();
        tree_.EndOfFrame();
        DrawCameras();
        picture_->StartDrawing();
        std::uint32_t pixel = 0;  // reading a pixel waits for the whole frame
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    }

private:
    Window window_{"People", width, height, WindowPlace::OffScreen};
    Renderer renderer_;
    NodeTree tree_;
    const std::shared_ptr<Target> picture_ =
        std::make_shared<Target>(width, height, TargetOptions{.depth = true});

public:
    Node& scene = tree_.AddScene("People");
};

void Frame(benchmark::State& state, Bones bones, Clothes clothes = Clothes::Kept) {
    fileRoots.content = CONTENT_FOLDER;
    Stage stage;
    std::string& worn =
        AddPerson(stage.scene, -0.5f, "people/dress-dotted", "people/hair-bun", bones).shapes[1];
    std::string other = "people/dungarees";
    AddPerson(stage.scene, 0, "people/dungarees", "people/hair-curls", bones);
    AddPerson(stage.scene, 0.5f, "people/captain-clothes", "people/captain-head", bones);
    stage.Draw();  // loads the shapes
    for (auto _ : state) {
        if (clothes == Clothes::Changed) std::swap(worn, other);
        stage.Draw();
    }
}

void MeasureSwingingPeople(benchmark::State& state, bool haveRopes) {
    fileRoots.content = CONTENT_FOLDER;
    Stage stage;
    for (const float x : {-0.5f, 0.0f, 0.5f}) {
        const Model& person =
            AddPerson(stage.scene, x, "people/dress-dotted", "people/hair-ponytail", Bones::Moving);
        person.Owner().Add<EndOfFrameSteps>();
        auto& animator = person.Owner().Add<CharacterAnimator>();
        CharacterAnimation idle;
        idle.AnimationName = idle.MainClipName = animator.DefaultIdleAnimation = "idle";
        idle.MainClipIsLooping = true;
        animator.SetAnimations({idle});
        for (const char* const bone : {"tail", "tapeL", "tapeR"})
            if (haveRopes) person.FindBone(bone)->Add<PonytailBoneAnimator>();
    }
    stage.Draw();
    for (auto _ : state) {
        NodeTree::Current().FixedStep();
        stage.Draw();
    }
}

// Draws one person in two pieces of clothing.
void DrawOnePerson(benchmark::State& state, bool isDressedUp) {
    fileRoots.content = CONTENT_FOLDER;
    Stage stage;
    Model& person = AddPerson(stage.scene, 0, "people/body", "people/hair-bob", Bones::Moving);
    person.shapes.erase(person.shapes.begin());
    for (const char* const shapes : {"people/smock", "people/dress-dotted"}) {
        ModelPart& part = person.Owner().AddChild(shapes).Add<ModelPart>();
        part.shapes = shapes;
        if (!isDressedUp) continue;
        part.OwnMaterial().SetMainTexture(std::make_shared<Texture>(Bitmap(128, 128, 0xFF8040FF)));
        part.OwnMaterial().Set("shine", std::make_shared<Texture>(Bitmap(64, 8, 0xFF404040)));
    }
    if (isDressedUp) {
        for (const char* const colour : {"hair", "hairTips", "hairRim", "hairShine", "brow"})
            person.OwnMaterial().Set(colour, Colour{0.2f, 0.5f, 0.6f});
        auto bag = std::make_unique<Node>("Bag");
        bag->Add<Model>().shapes = {"things/sewing-bag"};
        person.FindBone("handL")->Add(std::move(bag));
    }
    stage.Draw();
    for (auto _ : state) stage.Draw();
}

void PlainPerson(benchmark::State& state) { DrawOnePerson(state, false); }
void DressedUpPerson(benchmark::State& state) { DrawOnePerson(state, true); }
void StillPeople(benchmark::State& state) { Frame(state, Bones::Still); }
void BreathingPeople(benchmark::State& state) { Frame(state, Bones::Moving); }
void DressingPeople(benchmark::State& state) { Frame(state, Bones::Moving, Clothes::Changed); }
void PeopleWithRopes(benchmark::State& state) { MeasureSwingingPeople(state, true); }
void PeopleWithoutRopes(benchmark::State& state) { MeasureSwingingPeople(state, false); }
BENCHMARK(PeopleWithRopes)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(PeopleWithoutRopes)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(StillPeople)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(BreathingPeople)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DressingPeople)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(PlainPerson)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(DressedUpPerson)->Unit(benchmark::kMillisecond)->UseRealTime();
}  // namespace

const std::vector<Ratio> ratios{{"a frame with three people who breathe against still ones",
                                 "BreathingPeople/real_time", "StillPeople/real_time", 1.2},
                                {"… in which one of them changes clothes, against the same without",
                                 "DressingPeople/real_time", "BreathingPeople/real_time", 2},
                                {"three people with things that swing against the same without",
                                 "PeopleWithRopes/real_time", "PeopleWithoutRopes/real_time", 1.05},
                                {"a person with two fabrics, a new hair colour and a bag against "
                                 "the same one without",
                                 "DressedUpPerson/real_time", "PlainPerson/real_time", 1.2}};
