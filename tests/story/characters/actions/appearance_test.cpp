/*
 * Plays short scenes of records and checks what they do to people: which clothes they show, where
 * they stand and what they carry. Clothes are tested through the log of the dressing fixture.
 * Placing and attachments are tested against a recording stage that writes the calls into one
 * string, so their order can be compared. The tests also check what a scene undoes when it ends.
 */
#include "people_scene.h"
#include "story/characters/actions/AppearanceActions.h"
#include "story/characters/actions/PlacementActions.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/DressedPeople.h"
#include "story/characters/model/ICharacterAttachmentController.h"
#include "story/locations/GameObjectId.h"
#include "story/stage/IMoveableController.h"

namespace {
struct DressingRecords : DressedPeople {
    PeopleScene<RestoreCharacterCustomizationsLogic, ShowDefaultCharacterCustomizationsLogic,
                ShowCharacterLoadoutLogic>
        scene{characters};
};
}  // namespace

TEST_F(DressingRecords, ShowOtherClothesAndStoreNothing) {
    Node& wrenna = AddWrenna();
    auto& sheet = *wrenna.Find<CharacterCustomizationConfiguration>();
    sheet.loadouts.push_back({.name = "ball"});
    sheet.loadouts.back().SetCustomization("Hair", "bun");
    choices.model.SetVariation("WrennaHair", "curls");
    // Empties the log, so that what follows comes from the scene alone.
    TakeLog();

    // The loadout has a bun while the stored choice is curls. The waiting record keeps the scene
    // running, so Terminate() stops it in the middle, and the curls must come back even then.
    scene.Begin(
        "{ _type_: 'ShowLoadout', characterId: 'Wrenna', loadoutId: 'ball' }, "
        "{ _type_: 'WaitAction', duration: 9 }");
    scene.fiber.Step();
    EXPECT_NE(TakeLog().rfind("+bun"), std::string::npos);
    scene.fiber.Terminate();
    const std::string after = TakeLog();
    EXPECT_NE(after.rfind("+curls"), std::string::npos) << after;

    scene.Play("{ _type_: 'ShowDefaultCharacterCustomizationsActionData', characterId: 'Wrenna' }");
    const std::string usual = TakeLog();
    // The curls come off before the bun goes on, and nothing after it brings the curls back:
    // unlike a loadout, the default look outlasts its scene.
    EXPECT_TRUE(usual.ends_with("-curls +bun ")) << "the default isn't shown last: " << usual;
    scene.Play(
        "{ _type_: 'RestoreCharacterCustomizationsActionData', characterId: 'Wrenna' }, "
        "{ _type_: 'RestoreCharacterCustomizationsActionData', characterId: 'Nobody' }");
    EXPECT_NE(TakeLog().rfind("+curls"), std::string::npos);
    EXPECT_EQ(Stored("WrennaHair"), "curls");
}

// ---------------------------------------------------------------- placing and removing
namespace {
// Plays three services at once, so that noted calls to them land in one string in the order they
// came. Methods without a note do nothing or give a fixed answer.
struct ToldStage : ICharacterPlacementController,
                   IMoveableController,
                   ICharacterAttachmentController {
    Routine PlaceCharacter(std::string id, CharacterPlacement place) override {
        // The last two values have no space between them, so 'sit' and 'smile' become 'sitsmile',
        // and without both the text ends in a bare space.
        told += Format("place {0} {1} {2} {3} {4}{5}; ", id, place.position.x,
                       place.rotation.Angles().y, place.reset, place.idleAnimationOverride,
                       place.idleFaceAnimationOverride);
        co_return;
    }
    void RemoveCharacter(const std::string& id) override { told += "remove " + id + "; "; }
    void RemoveAllCharacters() override {}
    void DestroyAll() override {}
    Node* GetPlacedCharacter(const std::string& id) const override {
        // Wrenna alone has a node on the stage, so for Hobbe there is nobody to stop.
        return id == "Wrenna" ? wrenna : nullptr;
    }
    std::vector<Node*> IterateCharacters() const override { return {}; }
    std::vector<PlacedCharacter> IteratePlacedCharacters() const override { return {}; }
    void InitialiseExternallyPlacedCharacter(Node&) override {}
    void RemoveExternallyPlacedCharacter(Node&) override {}

    Moveable* TryGetMoveable(std::string_view) override { return nullptr; }
    void PlaceAtTransform(std::string_view, const Node&, const FollowedCoordinates&) override {}
    void FollowTransform(std::string_view, Node&, const FollowedCoordinates&, float) override {}
    void StopFollow(std::string_view) override {}
    void Reset(std::string_view) override {}
    Routine Move(std::string, MoveableTarget) override { co_return; }
    Routine Turn(std::string, ::Quaternion, bool, bool) override { co_return; }
    void StopMove(std::string_view id) override { told += "stop " + std::string(id) + "; "; }

    Routine AddAttachment(std::string id, std::string thing) override {
        told += "give " + id + " " + thing + "; ";
        co_return;
    }
    void RemoveAttachment(const std::string& id, const std::string& thing) override {
        told += "take " + id + " " + thing + "; ";
    }
    std::vector<std::string> AttachmentsOf(const std::string&) const override { return {}; }

    Node* wrenna = nullptr;
    std::string told;
};
}  // namespace

TEST(PlacingRecords, StopWalkingPeopleAndRemoveThemAfterTheScene) {
    NodeTree tree;
    ToldStage stage;
    stage.wrenna = &tree.AddScene("Scene").AddChild("Wrenna");
    // The node's id differs from the character's, which shows that walking is stopped by the
    // node's id.
    stage.wrenna->Add<GameObjectId>().SetId("wrenna-node");
    PeopleScene<PlaceCharacterLogic, RemovePlacedCharacterLogic> scene{
        static_cast<ICharacterPlacementController&>(stage),
        static_cast<IMoveableController&>(stage)};

    scene.Play(
        "{ _type_: 'PlaceCharacter', characterId: 'Wrenna', position: { x: 2 } },"
        "{ _type_: 'PlaceCharacter', characterId: 'Hobbe', rotation: { y: 1 }, reset: false,"
        " persist: true, idleanim: 'sit', idleface: 'smile' }");
    // A rotation with only y at 1 is a quaternion for half a turn about y, hence 180. Both people
    // are removed only after the second placement, when the scene ends.
    EXPECT_EQ(stage.told,
              "stop wrenna-node; place Wrenna 2 0 True ; place Hobbe 0 180 False sitsmile; "
              "remove Wrenna; remove Hobbe; ");
    stage.told.clear();
    scene.Play("{ _type_: 'RemovePlacedCharacter', characterId: 'Wrenna' }");
    EXPECT_EQ(stage.told, "remove Wrenna; ") << "she can't be moved, so nothing stops";
}

TEST(CarryingRecords, RemoveTheirAttachmentsAfterTheScene) {
    ToldStage stage;
    PeopleScene<AddCharacterAttachmentActionLogic, RemoveCharacterAttachmentActionLogic> scene{
        static_cast<ICharacterAttachmentController&>(stage)};
    scene.Play(
        "{ _type_: 'AddCharacterAttachment', characterId: 'Wrenna', attachment: 'Bag' },"
        "{ _type_: 'RemoveCharacterAttachment', characterId: 'Hobbe', attachment: 'Cup' }");
    // The bag is taken back when the scene ends, after the second record. The cup isn't given
    // back.
    EXPECT_EQ(stage.told, "give Wrenna Bag; take Hobbe Cup; take Wrenna Bag; ");
}
