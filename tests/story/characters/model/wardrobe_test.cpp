// Tests all people of the story, in all combinations of their clothes.
#include "DressedPeople.h"
#include "engine/draw/cameras/register.h"
#include "engine/draw/off_screen.h"
#include "engine/draw/picture.h"
#include "engine/files/roots.h"
#include "engine/models/mesh_file.h"
#include "engine/models/model.h"
#include "engine/models/register.h"
#include "engine/node/component_classes.h"
#include "story/backstage/BackStageCharacterAnimator.h"
#include "story/characters/loading/CharacterCustomizationVisualizer.h"
#include "story/characters/model/CharacterAttachment.h"
#include "story/characters/model/EndOfFrameSteps.h"
#include "story/characters/model/VisualCharacterElements.h"
#include "story/customizables/people/Makeup.h"
#include "story/locations/GameObjectId.h"
#include "story/locations/core/SpatialPoints.h"

#include <algorithm>

void RegisterAccessoryClasses();
void RegisterCharacterAnimationClasses();
void RegisterCharacterModelClasses();
void RegisterCharacterReactionClasses();
void RegisterFabricClasses();
void RegisterHairAndMakeupClasses();
void RegisterLayeredTextureClasses();
void RegisterLifecycleClasses();
void RegisterRopeClasses();

namespace {
constexpr Colour nothing{0, 1, 0, 1};  // nobody wears this colour
constexpr const char* everybody[] = {"Wrenna", "Hobbe", "Brenwyn", "Solenne", "Quenby", "Marlet"};

class Wardrobe : public DressedPeople {
protected:
    static void SetUpTestSuite() {
        fileRoots.content = CONTENT_FOLDER;
        static const bool registered = [] {
            RegisterDrawing();
            RegisterModels();
            RegisterLifecycleClasses();
            RegisterCharacterAnimationClasses();
            RegisterCharacterModelClasses();
            RegisterCharacterReactionClasses();
            RegisterRopeClasses();
            RegisterLayeredTextureClasses();
            RegisterAccessoryClasses();
            RegisterFabricClasses();
            RegisterHairAndMakeupClasses();
            RegisterComponent<GameObjectId>("GameObjectId");
            RegisterComponent<CharacterCustomizationVisualizer>("CharacterCustomizationVisualizer");
            RegisterComponent<SpatialPoint>("SpatialPoint");
            RegisterComponent<BackStageCharacterAnimator>("BackStageCharacterAnimator");
            return true;
        }();
        (void)registered;
    }

    void TearDown() override { tree.Close(); }  // faces have textures that belong to the window

    Node& Place(const std::string& person) {
        Node& node = *templates.Copy("Characters/" + person + "/" + person, tree.AddScene("Scene"));
        node.SetActive(true);
        return node;
    }

    // Calls this for all combinations of one look from each category.
    template <class Call>
    void ForEachOutfit(Node& person, const Call& call, std::size_t category = 0) {
        const auto& all = person.Find<CharacterCustomizationConfiguration>()->Customizables();
        if (category == all.size()) return call();
        for (const SharedVariation& variation : all[category]->Variations()) {
            choices.model.SetVariation(all[category]->Id(), variation->Id());
            ForEachOutfit(person, call, category + 1);
        }
    }

    // The shape files of all chosen looks, and of everything that can't be taken off.
    static std::set<std::string> Chosen(const Node& node, const Character& character) {
        std::set<std::string> files;
        for (const auto* const part : node.FindAllBelow<ModelPart>(Search::All)) {
            auto* const element = part->Owner().Find<VisibilityToggleVisualCharacterElement>();
            const auto worn = character.IterateActiveCustomisations();
            if (!element || std::ranges::any_of(worn, [&](const auto* customization) {
                    return customization->HasElement(element->Id());
                }))
                files.insert(part->shapes);
        }
        return files;
    }
    static bool HasElement(const Node& person, const std::string& id) {
        return std::ranges::any_of(
            person.FindAllBelow<VisualCharacterElement>(Search::All),
            [&](VisualCharacterElement* element) { return element->Id() == id; });
    }
    static std::set<std::string> Visible(const Model& model) {
        std::set<std::string> files;
        for (const std::string& part : model.VisibleParts())
            files.insert(part.substr(0, part.rfind('/')));
        return files;
    }

    // Draws the person from one side. 100 pixels are a metre, and the middle of the lowest row is
    // between the feet.
    Bitmap PictureOf(Model& model, float heading, const Node* carried = nullptr) {
        DrawList drawn;
        drawn.Start({Matrix::From({0, 0.75f, -5}),
                     Projection::Orthographic(1, 1.5f, 1, 10),
                     {0, 0, 100, 150}});
        const Matrix place = Matrix::From({}, Quaternion::FromAngles({0, heading, 0}));
        drawn.StartElement(place);
        model.Draw(drawn);
        if (carried)
            for (auto* const thing : carried->FindAllBelow<Model>()) {
                drawn.StartElement(place * model.Owner().WorldMatrix().Inverse() *
                                   thing->Owner().WorldMatrix());
                thing->Draw(drawn);
            }
        renderer.Draw(drawn, &target, Clear::Colour, nothing);
        return target.Read();
    }
    static int Differences(const Bitmap& one, const Bitmap& other) {
        int differences = 0;
        for (std::size_t i = 0; i < one.pixels.size(); ++i)
            differences += one.pixels[i] != other.pixels[i];
        return differences;
    }
    static int HolesIn(const Bitmap& picture, int x, int low, int high) {
        int holes = 0;
        for (int y = low; y < high; ++y) holes += OffScreen::PixelAt(picture, x, y) == green;
        return holes;
    }

    Window window{"Test", 64, 64, WindowPlace::OffScreen};
    Renderer renderer;
    Target target{100, 150, {.depth = true}};
};
}  // namespace

TEST_F(Wardrobe, FitsEverybodyInAllCombinations) {
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    int outfits = 0;
    std::set<std::string> ids;
    for (const char* const name : everybody) {
        Node& person = Place(name);
        Model& model = *person.Find<Model>();
        const auto character = characters.GetCharacter(name);
        for (const auto& look : character->CustomizationConfiguration()->customizations) {
            EXPECT_TRUE(ids.insert(look.id).second) << look.id << " also belongs to somebody else";
            for (const std::string& id : look.elementIds)
                EXPECT_TRUE(HasElement(person, id)) << look.id << " has no " << id;
        }
        ForEachOutfit(person, [&] {
            ++outfits;
            std::string looks;
            for (const auto* const look : character->IterateActiveCustomisations())
                looks += look->id + " ";
            SCOPED_TRACE(looks);
            EXPECT_EQ(Visible(model), Chosen(person, *character));
            EXPECT_LE(model.TriangleCount(), 9500);
            for (const float heading : {0.0f, 90.0f, 180.0f, 270.0f})
                EXPECT_EQ(HolesIn(PictureOf(model, heading), 50, 62, 130), 0) << heading;
            for (const int leg : {43, 57}) EXPECT_EQ(HolesIn(PictureOf(model, 0), leg, 3, 62), 0);
        });
    }
    EXPECT_GE(outfits, 16);
}

TEST_F(Wardrobe, ChangesFaces) {
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    Model& model = *Place("Wrenna").Find<Model>();
    const auto pictureWith = [&](const char* face) {
        choices.model.SetVariation("WrennaFace", face);
        return PictureOf(model, 180);
    };
    const auto seenIn = [](const Bitmap& picture) {
        return std::ranges::count_if(picture.pixels, [](auto pixel) { return pixel != green; });
    };
    const Bitmap slim = pictureWith("wrenna-slim-cheeks"), full = pictureWith("wrenna-full-cheeks"),
                 freckled = pictureWith("wrenna-freckles");
    EXPECT_GT(seenIn(full), seenIn(slim));
    EXPECT_EQ(seenIn(freckled), seenIn(slim));
    EXPECT_NE(freckled.pixels, slim.pixels);
    EXPECT_EQ(pictureWith("wrenna-slim-cheeks").pixels, slim.pixels);
}

TEST_F(Wardrobe, ShowsEarringsWhateverHidesTheEars) {
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    for (const std::string name : everybody) {
        Node& person = Place(name);
        Model& model = *person.Find<Model>();
        Node& earrings = *templates.Copy("Attachments/pearl-earrings/pearl-earrings", person);
        earrings.Find<CharacterAttachment>()->SetParent(&person);
        const SharedCustomizable hair = customizables.TryGetCustomizableFromId(name + "Hair");
        for (const SharedVariation& style : hair->Variations()) {
            choices.model.SetVariation(hair->Id(), style->Id());
            person.Find<EndOfFrameSteps>()->OnEndOfFrame();
            EXPECT_GT(Differences(PictureOf(model, 180, &earrings), PictureOf(model, 180)), 10)
                << style->Id();
        }
    }
}

TEST_F(Wardrobe, ShowsLipstickOnEachMouth) {
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    std::set<std::string> mouths;
    for (const SharedClip& clip : FindMeshFile("people/clips")->clips)
        for (const auto& [time, mouth] : clip->mouths)
            if (!mouth.empty()) mouths.insert(mouth);
    for (const char* const name : {"Wrenna", "Hobbe"}) {  // his mouth is on his beard
        Model& model = *Place(name).Find<Model>();
        auto& lipstick = *model.Owner().FindBelow<MakeupVisualizer>(Search::All);
        for (const std::string& mouth : mouths) {
            EXPECT_TRUE(FindPicture("faces/" + mouth + "-lips")) << mouth;
            model.SetMouth(mouth);
            const Bitmap bare = PictureOf(model, 180);
            lipstick.SetLips({0, 0, 1});
            EXPECT_GT(Differences(PictureOf(model, 180), bare), 5) << name << " " << mouth;
            lipstick.SetLips({0, 0, 0, 0});
            EXPECT_EQ(Differences(PictureOf(model, 180), bare), 0) << name << " " << mouth;
        }
    }
}
