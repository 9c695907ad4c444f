// People wear the accessories that are chosen for them, even if the choice changes quickly, or
// while they are away.
#include "../../characters/loading/people_archives.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "story/characters/model/CharacterAttachmentController.h"
#include "story/customizables/accessories/AccessoryVisualizerController.h"
#include "story/customizables/accessories/HangingAttachment.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"

namespace {
// Runs the accessory controllers against packed templates and a real node tree. A choice in the
// stored model goes to AccessoryVisualizerController, which has CharacterAttachmentController load
// the template of that id and attach it to the placed person. Loading takes frames, so tests
// choose first and then call Worn, which steps the fibers and compares the attachments with the
// nodes in the tree. The later tests skip choices, add attachments directly and move her limbs to
// see where HangingAttachment puts the thing at the end of a frame.
AccessoryDatabase Jewellery() {
    AccessoryDatabase database;
    std::vector<Accessory> items;
    for (const auto& [id, category] : {std::pair{"pearls", "Ears"}, std::pair{"scarf", "Neck"},
                                       std::pair{"hoops", "Ears"}, std::pair{"studs", "Ears"}}) {
        // The reference is good until the next emplace_back may move the items, so it isn't kept
        // beyond this round.
        Accessory& item = items.emplace_back();
        item.id = id;
        item.name = std::string("the ") + id;
        item.category = category;
    }
    database.SetItems(std::move(items));
    return database;
}

// Clothes are put on when a person is enabled. Attachments must not be there yet.
struct Clothes : Component {
    void OnEnabled() override {
        // Search::All also finds inactive attachments. The flag is static and nothing resets it,
        // so one early attachment in any test of the same run keeps it true.
        isWornLast |= Owner().FindBelow<CharacterAttachment>(Search::All) != nullptr;
    }
    static inline bool isWornLast = false;
};

struct WornAccessories : PeopleArchives {
    WornAccessories() {
        // The fixture is built anew for each test, but the static makes the registration run once
        // per process. It comes before the templates, which use these names.
        static const bool registered = [] {
            RegisterComponent<LifecycleBroadcaster>("LifecycleBroadcaster");
            RegisterComponent<AccessoryVisualizer>("AccessoryVisualizer");
            RegisterComponent<Clothes>("Clothes");
            RegisterComponent<HangingAttachment>("HangingAttachment");
            RegisterComponent<CharacterCustomizationConfiguration>(
                "CharacterCustomizationConfiguration");
            return true;
        }();
        (void)registered;
        PackTemplate("Wrenna", R"({ active: false, Clothes: {},
            CharacterCustomizationConfiguration: { characterGuid: "Wrenna", characterName: "Wrenna" },
            children: {
                Head: { LifecycleBroadcaster: {},
                        AccessoryVisualizer: { category: "Ears", preferredVariationIds: ["hoops"] } },
                Neck: { LifecycleBroadcaster: {}, AccessoryVisualizer: { category: "Neck" } },
            } })");
        // Bag isn't in the database, so it can't be chosen, only added with AddAttachment.
        for (const char* const id : {"pearls", "scarf", "hoops", "studs", "Bag"})
            PackTemplate(id, "{ CharacterAttachment: {} }");
    }

    Node* Place() {
        PackedAssets::Run({placement.PlaceCharacter("Wrenna", {})});
        return placement.GetPlacedCharacter("Wrenna");
    }
    // Builds the id from her guid and the category, such as WrennaEars. Passing nullopt chooses
    // nothing for that category.
    void Choose(const char* what, OptionalId variation) {
        choices.model.SetVariation(std::string("Wrenna") + what, std::move(variation));
    }
    // Waits until everything has been loaded.
    std::string Worn() {
        for (int i = 0; i < 5; ++i) FiberCtrl::Step();
        tree.DeleteDestroyed();
        std::string worn;
        for (const std::string& id : attachments.AttachmentsOf("Wrenna")) worn += id + " ";
        // Attachments that were replaced must be gone from the tree too, not just from the
        // controller's list. Destroyed nodes are deleted above, as they would be counted
        // otherwise.
        EXPECT_EQ(tree.Root().FindAllBelow<CharacterAttachment>(Search::All).size(),
                  attachments.AttachmentsOf("Wrenna").size());
        return worn;
    }

    StoredChoices choices;
    CustomizablesRegistry customizables;
    const AccessoryDatabase database = Jewellery();
    CharacterPlacementController placement{loader, *this};
    CharacterAttachmentController attachments{placement, loader, *this};
    // Comes after all that it is given here, so it is built last and destroyed first.
    AccessoryVisualizerController controller{
        {customizables, choices.model, placement}, database, attachments};
};
}  // namespace

TEST_F(WornAccessories, CanBeChosenAsLongAsSheIsThere) {
    Place();
    const SharedCustomizable ears = customizables.TryGetCustomizableFromId("WrennaEars");
    ASSERT_TRUE(ears);
    EXPECT_EQ(ears->Name(), "Wrenna Ears");
    EXPECT_FALSE(ears->DefaultVariation());
    std::string offered;
    for (const SharedVariation& one : ears->Variations()) offered += one->Id() + ",";
    // The first entry has an empty id and stands for wearing nothing. The others keep the order of
    // the database, and the scarf between pearls and hoops is left out because its category is
    // Neck.
    EXPECT_EQ(offered, ",pearls,hoops,studs,");
    EXPECT_EQ(*customizables.TryGetPreferredVariationIds("WrennaEars"),
              std::vector<std::string>{"hoops"});
    placement.RemoveCharacter("Wrenna");
    // Her customizables and preferences are registered only while she is placed.
    EXPECT_TRUE(customizables.IterateAllCustomizables().empty());
    EXPECT_FALSE(customizables.TryGetPreferredVariationIds("WrennaEars"));
}

TEST_F(WornAccessories, OnlyOneOfEachKindIsWorn) {
    Place();
    Choose("Ears", "pearls");
    Choose("Neck", "scarf");
    EXPECT_EQ(Worn(), "pearls scarf ");
    Choose("Ears", "hoops");
    EXPECT_EQ(Worn(), "hoops scarf ");
    // No frame passes between these choices. Pearls come first and last, so a load that was
    // overtaken has the same id as the one that counts.
    for (const char* const id : {"pearls", "studs", "hoops", "pearls"}) Choose("Ears", id);
    EXPECT_EQ(Worn(), "pearls scarf ") << "the last choice wins, though all were still loading";
    Choose("Ears", "studs");
    // The studs are still loading when the choice is withdrawn, and must not turn up afterwards.
    Choose("Ears", std::nullopt);
    EXPECT_EQ(Worn(), "scarf ");
    // An id that the database doesn't know still replaces the scarf, with nothing.
    Choose("Neck", "something that is gone");
    EXPECT_EQ(Worn(), "");
}

TEST_F(WornAccessories, ChoicesMadeInHerAbsenceAreApplied) {
    Choose("Ears", "pearls");
    Place();
    EXPECT_EQ(Worn(), "pearls ") << "chosen before she was first placed";
    Choose("Neck", "scarf");
    PackedAssets::Run({attachments.AddAttachment("Wrenna", "Bag")});
    // The names are sorted, not listed in the order of wearing: Bag was added after the pearls,
    // but its capital letter puts it first.
    EXPECT_EQ(Worn(), "Bag pearls scarf ");

    placement.RemoveCharacter("Wrenna");
    Choose("Ears", "studs");
    // Forgets the choice instead of setting it to nothing. The scarf she wore before has to be
    // gone on her return all the same.
    choices.model.RemoveCustomizable("WrennaNeck");
    Place();
    EXPECT_EQ(Worn(), "Bag studs ") << "she still carries what scenes gave her";

    // The scarf was loaded earlier in this test. Unloading makes it load again, so that the
    // removal below falls into that time.
    loader.UnloadPreloadedContent();
    Choose("Neck", "scarf");
    placement.RemoveCharacter("Wrenna");
    // Worn also counts nodes, so Bag and studs must remain in the tree while she is away.
    EXPECT_EQ(Worn(), "Bag studs ") << "she was removed before it was loaded";
    // The scarf is still the stored choice, so it is put on now.
    Place();
    EXPECT_EQ(Worn(), "Bag scarf studs ");
    EXPECT_FALSE(Clothes::isWornLast) << "they may hide clothes, so they come later";
}

// If a person has earrings of her own, they are offered together with those of the player.
TEST_F(WornAccessories, AreOfferedTogetherWithHerOwnItems) {
    const Connection registers =
        placement.CharacterInstantiated.Connect([this](const std::string&, Node& node) {
            // Adds her own earrings to the sheet before registering it, under the same id,
            // WrennaEars, that the accessories use.
            auto& sheet = *node.Find<CharacterCustomizationConfiguration>();
            sheet.customizations.push_back({.id = "own", .category = "Ears"});
            sheet.RegisterCustomizables(customizables);
        });
    Place();
    std::string offered;
    for (const auto& one : customizables.TryGetCustomizableFromId("WrennaEars")->Variations())
        offered += one->Id() + ",";
    // There is no empty entry here, unlike the list for a person without earrings of her own.
    EXPECT_EQ(offered, "own,pearls,hoops,studs,");
    Choose("Ears", "pearls");
    EXPECT_EQ(Worn(), "pearls ");
    // No accessory has this id, so the pearls are taken off and no attachment replaces them.
    Choose("Ears", "own");
    EXPECT_EQ(Worn(), "");
}

TEST_F(WornAccessories, HangDownFromAnArmInAnyPose) {
    PackTemplate(
        "basket",
        R"({ HangingAttachment: { hand: "Hand_L", crook: "Elbow_L", aboveCrook: 0.1, thing: "It" },
             children: { Hand_L: {}, Elbow_L: {}, It: {} } })");
    Node& wrenna = *Place();
    Node &elbow = wrenna.AddChild("Elbow_L"), &hand = elbow.AddChild("Hand_L");
    elbow.position = {0.4f, 1, 0};
    hand.position = {0, -0.5f, 0};
    PackedAssets::Run({attachments.AddAttachment("Wrenna", "basket")});
    const Node& basket = *tree.Root().FindNodes("It").front();
    constexpr int handOnHip = -40;
    // The elbow is at height 1 and the hand 0.5 below it. Unturned, the basket hangs from the hand
    // at 0.5. At 90 degrees the hand is level with the elbow, so the basket moves to the crook, at
    // 1 + 0.1. At -40 the hand is at about 1 - 0.5 * 0.77 = 0.62, still below the elbow, yet the
    // crook is used there too.
    for (const auto& [turn, height] : {std::pair{0, 0.5f}, std::pair{90, 1.1f},
                                       std::pair{170, 1.1f}, std::pair{handOnHip, 1.1f}}) {
        elbow.rotation = Quaternion::FromAngles({0, 0, float(turn)});
        // The thing is placed at the end of the frame, so the limbs have to be moved before this.
        tree.EndOfFrame();
        EXPECT_NEAR(basket.WorldPosition().y, height, 0.001f) << turn;
        // The basket stays upright, however far the arm has turned.
        EXPECT_EQ(basket.WorldRotation(), wrenna.WorldRotation());
    }
}

TEST_F(WornAccessories, StandNextToTheFeetOfPeopleWhoSit) {
    PackTemplate("basket", R"({
        HangingAttachment: { hand: "Hand_L", crook: "Elbow_L", thing: "It", chest: "Chest_M", onFloor: "NextToFeet" },
        children: { Hand_L: {}, Elbow_L: {}, Chest_M: {}, NextToFeet: { position: [-0.2, 0.2, 0] }, It: {} } })");
    Node& wrenna = *Place();
    wrenna.position = {3, 0, 0};
    // Turned and moved away from the origin, so that the position of the chest has to be judged in
    // her own space; world axes would give wrong answers.
    wrenna.rotation = Quaternion::FromAngles({0, 90, 0});
    Node& chest = wrenna.AddChild("Chest_M");
    wrenna.AddChild("Hand_L").position = {-0.3f, 0.5f, 0};
    wrenna.AddChild("Elbow_L").position = {-0.3f, 1, 0};
    PackedAssets::Run({attachments.AddAttachment("Wrenna", "basket")});
    const Node& basket = *tree.Root().FindNodes("It").front();
    // How far the chest is in front of her own origin. Only a chest well behind it counts as
    // sitting, and then the basket goes from the hand at 0.5 to NextToFeet at 0.2.
    constexpr float standing = 0, leaningForwards = 0.25f, sitting = -0.25f;
    for (const auto& [body, height] :
         {std::pair{standing, 0.5f}, std::pair{leaningForwards, 0.5f}, std::pair{sitting, 0.2f}}) {
        chest.position = {0, 0.8f, body};
        tree.EndOfFrame();
        EXPECT_NEAR(basket.WorldPosition().y, height, 0.001f) << body;
    }
}

TEST_F(WornAccessories, LeanAwayFromTheBodyWithoutGettingInFrontOfIt) {
    PackTemplate("basket", R"({
        HangingAttachment: { hand: "Hand_L", crook: "Elbow_L", thing: "It", leaning: "Leaning",
                             chest: "Chest_M", shoulder: "Arm_L" },
        children: { Hand_L: {}, Elbow_L: {}, Chest_M: {}, Arm_L: {}, It: { children: { Leaning: {} } } } })");
    Node& wrenna = *Place();
    Node &chest = wrenna.AddChild("Chest_M"), &hand = wrenna.AddChild("Hand_L");
    chest.AddChild("Arm_L").position = {-0.1f, 0.1f, 0};
    wrenna.AddChild("Elbow_L").position = {0, 1, 0};
    PackedAssets::Run({attachments.AddAttachment("Wrenna", "basket")});
    const Node& leaning = *tree.Root().FindNodes("Leaning").front();
    const auto swing = [&](Vector3 handPosition) {
        hand.position = handPosition;
        tree.EndOfFrame();
        // The direction in which the thing hangs: (0, -1, 0) is straight down, and a negative x
        // points outwards on the side of this arm.
        return leaning.rotation({0, -1, 0});
    };
    const Vector3 inFront = swing({-0.02f, 0.5f, 0.1f}), aside = swing({-0.3f, 0.5f, 0});
    // The hand is at -0.02, closer to the middle than the shoulder at -0.1, so the basket must
    // tilt sideways by more than about 17 degrees (the sine of which is 0.3), but not forwards. At
    // -0.3 the hand is outside the shoulder and no tilt is needed.
    EXPECT_LT(inFront.x, -0.3f);
    EXPECT_NEAR(inFront.z, 0, 0.001f);
    EXPECT_NEAR(aside.x, 0, 0.001f) << "far enough from the body";
}

// A raised hand reaches for something in front of the player, so a basket in the crook of this arm
// stays there.
TEST_F(WornAccessories, HangFromTheOtherArmIfTheHandHoldsSomethingElse) {
    PackTemplate("basket", R"({
        HangingAttachment: { hand: "Hand_L/Palm", crook: "Elbow_L", otherHand: "Hand_R/Palm",
                             otherCrook: "Elbow_R", thing: "It" },
        children: { Hand_L: { children: { Palm: {} } }, Hand_R: { children: { Palm: {} } },
                    Elbow_L: {}, Elbow_R: {}, It: {} } })");
    PackTemplate("letter", "{ CharacterAttachment: {}, children: { Hand_L: {} } }");
    Node& wrenna = *Place();
    // The return type is spelled out because a plain lambda would return a Node by value, and
    // turning left below has to move the real arm.
    const auto addArm = [&](const std::string& side, float x) -> Node& {
        Node& elbow = wrenna.AddChild("Elbow_" + side);
        elbow.position = {x, 1, 0};
        elbow.AddChild("Hand_" + side).position = {0, -0.5f, 0};
        return elbow;
    };
    Node& left = addArm("L", 0.4f);
    addArm("R", -0.4f);
    // With the arm down, the letter sends the basket to the other arm, from 0.4 to -0.4. With the
    // arm raised by 90 degrees, the basket hangs in the crook at 0.4 and remains there.
    for (const auto& [turn, x] : {std::pair{0, -0.4f}, std::pair{90, 0.4f}}) {
        left.rotation = Quaternion::FromAngles({0, 0, float(turn)});
        PackedAssets::Run({attachments.AddAttachment("Wrenna", "basket")});
        const Node& basket = *tree.Root().FindNodes("It").front();
        tree.EndOfFrame();
        EXPECT_NEAR(basket.WorldPosition().x, 0.4f, 0.001f) << turn;
        PackedAssets::Run({attachments.AddAttachment("Wrenna", "letter")});
        tree.EndOfFrame();
        EXPECT_NEAR(basket.WorldPosition().x, x, 0.001f) << turn;
        for (const char* const id : {"basket", "letter"})
            attachments.RemoveAttachment("Wrenna", id);
        // The next round looks up the first node called It, which must not be the basket of this
        // round.
        tree.DeleteDestroyed();
    }
}
