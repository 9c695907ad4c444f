// Tests the copies of people, which keep the old look, and the layers on which people are drawn.
#include "../customizables/people/PeopleWithLooks.h"
#include "engine/draw/cameras/camera.h"
#include "story/cameras/CameraRegistries.h"
#include "story/cameras/RenderLayers.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/characters/model/CharactersController.h"
#include "story/reveals/RevealCharacterController.h"
#include "story/reveals/RevealLayers.h"

namespace {
struct Copies : PeopleWithLooks {
    Copies() {
        // A static local is set up once per process, while a new fixture is built for each test,
        // so the classes aren't registered again.
        static const bool registered = [] {
            RegisterComponent<CharacterVisualizer>("CharacterVisualizer");
            RegisterComponent<LifecycleBroadcaster>("LifecycleBroadcaster");
            return true;
        }();
        (void)registered;
        // Both hairstyles start inactive, so one shows only after something has switched it on.
        // Two nodes are named Hand, one directly below the person and one below Hand2, for the
        // check of the pose.
        PackTemplate("Wrenna",
                     R"({ active: false, CharacterVisualizer: {}, LifecycleBroadcaster: {},
            CharacterCustomizationConfiguration: { characterGuid: "Wrenna", customizations: [
                { id: "bun", category: "Hair", elementIds: ["Bun"], isDefault: true },
                { id: "curls", category: "Hair", elementIds: ["Curls"] },
            ] },
            children: {
                Hand: {}, Hand2: { children: { Hand: {} } },
                Bun: { active: false, ModelPart: {}, VisibilityToggle: { id: "Bun", category: "Hair" } },
                Curls: { active: false, ModelPart: {}, VisibilityToggle: { id: "Curls", category: "Hair" } },
            } })");
    }
    void Wear(Node& person, const char* style) {
        for (const char* const each : {"Bun", "Curls"})
            person.FindNode(each)->SetActive(std::string(each) == style);
    }
    // Joins the names of the active hairstyles, so a result of "Curls" also proves that the bun is
    // hidden; both together would give "BunCurls".
    static std::string Seen(Node& person) {
        std::string seen;
        for (const char* const each : {"Bun", "Curls"})
            if (person.FindNode(each)->Active()) seen += each;
        return seen;
    }
    Node* Copy(bool reset = false, const char* id = "Wrenna") {
        const EnumeratorResult<Ref<Node>> copy;
        PackedAssets::Run({copies.AddPreRevealCharacter(id, reset, copy)});
        return copy.value.Get();
    }

    // Members are built in the order of their declaration: characters takes stored, and copies
    // takes characters, so this order must stay.
    CharactersCustomizationController stored{choices.model};
    CharactersController characters{stored, customizables, nullptr};
    RevealCharacterController copies{loader, placement, characters};
};
}  // namespace

TEST_F(Copies, KeepTheOldLookAndFollowTheOriginalsPose) {
    Node& wrenna = Place();
    Wear(wrenna, "Curls");
    wrenna.FindNode("Curls")->Find<ModelPart>()->OwnMaterial().Set("hair", 0.5f);
    Node* const copy = Copy();
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->layer, RenderLayers::RevealCharacter);
    // Changes the original after the copy was made. If the copy shared her material, it would show
    // 0.9 below instead of 0.5.
    Wear(wrenna, "Bun");
    wrenna.FindNode("Curls")->Find<ModelPart>()->OwnMaterial().Set("hair", 0.9f);
    EXPECT_EQ(Seen(*copy), "Curls");
    EXPECT_EQ(copy->FindNode("Curls")->Find<ModelPart>()->material->Get("hair").x, 0.5f);

    wrenna.SetWorldPosition({1, 2, 3});
    wrenna.FindNode("Hand2/Hand")->position = {0, 5, 0};  // the last of two nodes with this name
    wrenna.FindNode("Hand")->position = {0, 9, 0};
    Camera::FrameStarts.Raise();
    EXPECT_EQ(copy->WorldPosition(), (Vector3{1, 2, 3}));
    // The last Hand lends its pose: 2 from the person plus 5 from Hand2/Hand is 7. The other Hand
    // would give 2 + 9 = 11.
    EXPECT_EQ(copy->FindNode("Hand")->WorldPosition(), (Vector3{1, 7, 3}));

    EXPECT_EQ(Copy(true), copy) << "there is only one copy of each person";
    copies.RemovePreRevealCharacter("Wrenna");
    EXPECT_TRUE(copy->IsDestroyed());
    EXPECT_EQ(copies.Count(), 0u);
    EXPECT_EQ(Seen(*Copy(true)), "Bun") << "what she wears by default";
    EXPECT_FALSE(Copy(false, "Nobody"));
    copies.RemovePreRevealCharacter("Nobody");
}

TEST_F(Copies, SimultaneousRequestsShareOneCopy) {
    Place();
    // Without the preloaded content both requests have to load it, so the second can arrive while
    // the first is still unfinished.
    loader.UnloadPreloadedContent();
    const EnumeratorResult<Ref<Node>> first, second;
    PackedAssets::Run({copies.AddPreRevealCharacter("Wrenna", false, first),
                       copies.AddPreRevealCharacter("Wrenna", false, second)});
    EXPECT_TRUE(first.value);
    EXPECT_EQ(first.value, second.value);
    copies.RemovePreRevealCharacter("Wrenna");
    // The Ref turns empty by itself once its node is destroyed; the test doesn't clear it.
    EXPECT_FALSE(first.value);
}

TEST_F(Copies, PeopleMoveToALayerThatTheCameraShows) {
    CameraEventsRegistry cameras;
    ICameraEvents events;
    cameras.RegisterCamera(events);
    RevealAttachmentController attachments(cameras);
    RevealLayerUtility layers(attachments, placement);
    Node& wrenna = Place();
    Node& hand = *wrenna.FindNode("Hand2");
    Camera& camera = tree.AddScene("Cameras").Add<Camera>();
    layers.PreserveCharactersInAllLayers(true);
    // Sets what the camera sees, raises the event and returns the layer that results. The hand is
    // a child, so this also shows that the layer reaches below the person's own node.
    const auto layerFor = [&](std::uint32_t seen) {
        camera.layers = seen;
        events.CameraAppliedLayerMask.Raise(4, camera);
        return hand.layer;
    };
    const int people = RenderLayers::Characters, copied = RenderLayers::RevealCharacter;
    // With both layers in the mask, the people's own layer wins.
    EXPECT_EQ(layerFor(RenderLayers::Mask(people) | RenderLayers::Mask(copied)), people);
    EXPECT_EQ(layerFor(RenderLayers::Mask(copied)), copied);
    EXPECT_EQ(layerFor(1), copied) << "it sees neither layer, so nothing changes";
    wrenna.Find<RevealLayerPreserver>()->PreserverLayerOnlyIfInCameraMask = false;
    // Without the flag, the people's layer is used even though the mask leaves it out.
    EXPECT_EQ(layerFor(1), people);
    layerFor(RenderLayers::Mask(copied));
    layers.PreserveCharactersInAllLayers(false);
    tree.DeleteDestroyed();
    // The same mask gave the copies' layer above, so the preserver no longer acts.
    EXPECT_EQ(layerFor(RenderLayers::Mask(copied)), people) << "as before";

    hand.Add<RevealAttachment>();  // finds the cameras by itself
    // An attachment takes the layer number that the event carries, here 4.
    EXPECT_EQ(layerFor(1), 4);
}
