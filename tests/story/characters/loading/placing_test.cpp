/*
 * Checks how people are placed, moved and removed, and how the things they carry follow them. The
 * first fixture logs the placement events, and the second adds a controller for attachments that
 * relies on the same placement. Most calls run to their end at once. Where calls have to overlap,
 * tests step fibers by hand, after emptying the loader if it already has what they need. Removed
 * nodes only disappear when the tree deletes them, so tests ask for that before they count what is
 * left.
 */
#include "engine/models/model.h"
#include "foundation/time/clock.h"
#include "people_archives.h"
#include "story/characters/loading/IResetOnPlaceCharacterComponent.h"
#include "story/characters/model/CharacterAttachmentController.h"

namespace {
struct Resettable : Component, IResetOnPlaceCharacterComponent {
    void Reset() override { ++resets; }
    // Static, so that it can be read without finding the component. Nothing sets it back, so only
    // one test can count on it starting at 0.
    static inline int resets = 0;
};
struct HighHeels : Component, IOffsetPositionDisabler {
    void Disable() override { state += "-"; }
    void Enable() override { state += "+"; }
    // Gets a "-" for each disabling and a "+" for each enabling. It outlives the component, so
    // calls made during a removal can still be checked.
    static inline std::string state;
};

struct Placing : PeopleArchives {
    CharacterPlacementController placement{loader, *this};
    using Id = const std::string&;
    // Declared after the controller they listen to, so they disconnect before it goes. An
    // exclamation mark appears when a node's state is unexpected: new people must still be
    // inactive, and those placed or about to go must be active. The logs expected below have none.
    const Connection listeners[5]{
        placement.CharacterInstantiated.Connect(
            [this](Id id, Node& node) { told += "new:" + id + (node.Active() ? "! " : " "); }),
        placement.CharacterPlaced.Connect(
            [this](Id id, Node& node) { told += "placed:" + id + (node.Active() ? " " : "! "); }),
        placement.InitializeCharacterInstance.Connect([this](Node&) { told += "set up "; }),
        placement.CharacterWillBeRemoved.Connect(
            [this](Id id, Node& node) { told += "goes:" + id + (node.Active() ? " " : "! "); }),
        placement.CharacterRemoved.Connect([this](Id id) { told += "gone:" + id + " "; })};

    // Runs the placement to its end and returns the person, or null if loading failed.
    Node* Place(const char* id, float x = 0, bool reset = true) {
        PackedAssets::Run({placement.PlaceCharacter(id, {.position = {x, 0, 0}, .reset = reset})});
        return placement.GetPlacedCharacter(id);
    }
};
}  // namespace

TEST_F(Placing, RaisesEventsInAFixedOrder) {
    Node* const wrenna = Place("Wrenna", 1);
    EXPECT_EQ(TakeLog(), "patched:Wrenna new:Wrenna placed:Wrenna set up ");
    EXPECT_EQ(wrenna->WorldPosition().x, 1);
    // Placing her again moves the same node, so it's neither patched nor announced as new.
    EXPECT_EQ(Place("Wrenna", 2), wrenna);
    EXPECT_EQ(TakeLog(), "placed:Wrenna set up ");
    EXPECT_EQ(wrenna->WorldPosition().x, 2);
    placement.RemoveAllCharacters();
    // She is already gone, so this must not raise the events a second time.
    placement.RemoveCharacter("Wrenna");
    EXPECT_EQ(TakeLog(), "goes:Wrenna gone:Wrenna ");
    EXPECT_FALSE(placement.GetPlacedCharacter("Wrenna"));
}

TEST_F(Placing, PlacesEachPersonOnlyOnce) {
    // Both calls overlap before she is loaded. They share one person, who ends up where the later
    // call wants her.
    PackedAssets::Run({placement.PlaceCharacter("Wrenna", {}),
                       placement.PlaceCharacter("Wrenna", {.position = {3, 0, 0}})});
    EXPECT_EQ(placement.IterateCharacters().size(), 1u);
    EXPECT_EQ(placement.GetPlacedCharacter("Wrenna")->WorldPosition().x, 3);
    EXPECT_EQ(packed.downloads, 1);

    placement.DestroyAll();
    TakeLog();
    // Makes the next call load again, so that a single step leaves it unfinished. The fiber is
    // then destroyed at the end of the block.
    loader.UnloadPreloadedContent();
    {
        Fiber broken(placement.PlaceCharacter("Wrenna", {}), FiberBucket::Manual);
        broken.Step();
    }
    EXPECT_TRUE(Place("Wrenna")) << "a call that is cut short leaves nothing behind";
}

TEST_F(Placing, PersonRemovedWhileLoadingIsNotPlaced) {
    Fiber coming(placement.PlaceCharacter("Wrenna", {}), FiberBucket::Manual);
    coming.Step();
    // Cancels the call that is still loading, but not the one that begins afterwards. Finishing
    // the first must therefore place nobody, and finishing the second places her once.
    placement.RemoveCharacter("Wrenna");
    Fiber comingBack(placement.PlaceCharacter("Wrenna", {.position = {3, 0, 0}}),
                     FiberBucket::Manual);
    comingBack.Step();
    coming.StepUntilTerminated();
    EXPECT_TRUE(placement.IteratePlacedCharacters().empty());
    comingBack.StepUntilTerminated();
    EXPECT_EQ(placement.IterateCharacters().size(), 1u);
}

TEST_F(Placing, ListsPeopleInTheOrderOfPlacement) {
    PackTemplate("Hobbe", "{}");
    // Placing Wrenna a second time doesn't move her to the end of the list. Only removing her
    // first does.
    for (const char* const id : {"Wrenna", "Hobbe", "Wrenna"}) Place(id);
    const auto ids = [&] {
        std::string all;
        for (const PlacedCharacter& one : placement.IteratePlacedCharacters()) all += one.id + " ";
        return all;
    };
    EXPECT_EQ(ids(), "Wrenna Hobbe ");
    EXPECT_EQ(placement.IterateCharacters().front(), placement.GetPlacedCharacter("Wrenna"));
    placement.RemoveCharacter("Wrenna");
    Place("Wrenna");
    EXPECT_EQ(ids(), "Hobbe Wrenna ");
}

TEST_F(Placing, RetriesPeopleWhoCouldntBeLoaded) {
    packed.isOffline = true;
    EXPECT_FALSE(Place("Wrenna"));
    // A person who couldn't be loaded is listed without a node, so only the list of ids contains
    // her. No events are raised for her.
    EXPECT_EQ(placement.IteratePlacedCharacters().size(), 1u);
    EXPECT_TRUE(placement.IterateCharacters().empty());
    EXPECT_EQ(TakeLog(), "");
    packed.isOffline = false;
    EXPECT_TRUE(Place("Wrenna"));
}

TEST_F(Placing, ResetsComponentsAndControlsHeelOffsets) {
    Node& wrenna = *Place("Wrenna");
    // Both components are on nodes below her, so they have to be searched for there.
    wrenna.AddChild("Clothes").Add<Resettable>();
    wrenna.AddChild("Shoes").Add<HighHeels>();
    Place("Wrenna", 0, false);
    EXPECT_EQ(Resettable::resets, 0);
    Place("Wrenna");
    EXPECT_EQ(Resettable::resets, 1);

    CharacterOffsetPositionController offsets(placement);
    offsets.DisableOffset("Nobody");
    // Nothing was disabled yet, so there is nothing to enable.
    offsets.EnableOffset("Wrenna");
    EXPECT_EQ(HighHeels::state, "");
    offsets.DisableOffset("Wrenna");
    // Each call reaches the shoes, but they aren't counted: her removal later enables them just
    // once.
    offsets.DisableOffset("Wrenna");
    // She was placed by the controller and not externally, so this must not count as her removal.
    placement.RemoveExternallyPlacedCharacter(wrenna);
    EXPECT_EQ(HighHeels::state, "--");
    placement.RemoveCharacter("Wrenna");
    EXPECT_EQ(HighHeels::state, "--+");
    // This is a new node made from the template, without the shoes that were added by hand.
    Place("Wrenna");
    offsets.DisableOffset("Wrenna");
    EXPECT_EQ(HighHeels::state, "--+") << "she has no heels any more";
}

// ---------------------------------------------------------------- attachments
namespace {
struct Carrying : Placing {
    CharacterAttachmentController attachments{placement, loader, *this};

    void Give(const char* thing = "Bag") {
        PackedAssets::Run({attachments.AddAttachment("Wrenna", thing)});
    }
    // Includes inactive things, because those of an absent person are kept but hidden.
    std::vector<CharacterAttachment*> Things() {
        return tree.Root().FindAllBelow<CharacterAttachment>(Search::All);
    }
    // Returns where her hand is, and where the bag's handle is.
    std::pair<float, float> MoveHandTo(float x) {
        Node& wrenna = *placement.GetPlacedCharacter("Wrenna");
        wrenna.FindNode("Hand_L")->position.x = x;
        // Things catch up with the hand at the end of the frame, so without this the bag would
        // still be at its old place.
        tree.EndOfFrame();
        return {wrenna.FindNode("Hand_L")->WorldPosition().x,
                Things().at(0)->Owner().FindNode("hand_l")->WorldPosition().x};
    }
};
}  // namespace

TEST_F(Carrying, AttachmentFollowsTheHand) {
    Place("Wrenna", 1);
    Give();
    // The hand's position is relative to her, so 2 for someone at 1 is 3 in the world.
    EXPECT_EQ(MoveHandTo(2), std::pair(3.0f, 3.0f));
    placement.RemoveCharacter("Wrenna");
    tree.DeleteDestroyed();
    // The bag outlives her removal, hidden, and is in her hand again when she returns.
    ASSERT_EQ(Things().size(), 1u);
    EXPECT_FALSE(Things()[0]->Owner().Active());
    Place("Wrenna", 5);
    EXPECT_EQ(MoveHandTo(3), std::pair(8.0f, 8.0f));

    placement.DestroyAll();  // destroys her and her bag, without events
    tree.DeleteDestroyed();
    EXPECT_TRUE(Things().empty());
    // The bag was destroyed but is still noted as hers, so she gets a new one. Only removing the
    // attachment ends that.
    Place("Wrenna", 6);
    EXPECT_EQ(MoveHandTo(1), std::pair(7.0f, 7.0f));
    attachments.RemoveAttachment("Wrenna", "Bag");
    tree.DeleteDestroyed();
    EXPECT_TRUE(Things().empty());
    EXPECT_TRUE(attachments.AttachmentsOf("Wrenna").empty());
}

TEST_F(Carrying, AttachmentWaitsForItsPerson) {
    // She isn't placed yet. The bag is loaded anyway and waits inactive, while things that can't
    // be loaded aren't noted.
    Give();
    Give("Nothing");
    Give("");
    Give("Wrenna");  // can't be carried
    EXPECT_EQ(attachments.AttachmentsOf("Wrenna"), std::vector<std::string>{"Bag"});
    EXPECT_FALSE(Things().at(0)->Owner().Active());
    Place("Wrenna");
    EXPECT_TRUE(Things().at(0)->Owner().Active());
}

TEST_F(Carrying, IsLoadedOnceAndNotAfterItsRemoval) {
    Place("Wrenna");
    PackedAssets::Run(
        {attachments.AddAttachment("Wrenna", "Bag"), attachments.AddAttachment("Wrenna", "Bag")});
    EXPECT_EQ(Things().size(), 1u);
    attachments.RemoveAttachment("Wrenna", "Bag");
    // Makes the next calls load again, so that they are still under way when the bag is removed.
    loader.UnloadPreloadedContent();
    tree.DeleteDestroyed();

    const auto begin = [&] {
        return Fiber(attachments.AddAttachment("Wrenna", "Bag"), FiberBucket::Manual);
    };
    Fiber first = begin(), second = begin();
    first.Step();
    second.Step();
    attachments.RemoveAttachment("Wrenna", "Bag");
    // The sum steps both fibers in every round. With a logical or, the second would wait until the
    // first has finished.
    while (first.Step() + second.Step()) {
    }
    EXPECT_TRUE(Things().empty());

    loader.UnloadPreloadedContent();
    Fiber brokenOff = begin(), other = begin();
    brokenOff.Step();
    other.Step();
    // Ending one of two waiting calls must not cancel the loading they share.
    brokenOff.Terminate();
    while (other.Step()) {
    }
    EXPECT_EQ(Things().size(), 1u) << "the other caller still wants it";
}

TEST_F(Carrying, ThingGlidesToAPersonNearby) {
    static const bool registered = (RegisterComponent<Model>("Model"), true);
    (void)registered;
    PackTemplate("Hobbe", "{ active: false, children: { Hand_L: {} } }");
    PackTemplate("Lamp",
                 "{ CharacterAttachment: {}, children: { hand_l: { children: {"
                 " Lamp: { position: [0, 0, 0.1], Model: {} } } } } }");
    const FixedStepScope step(0.1f);
    // Wrenna, who is at 0, gives the lamp to Hobbe.
    const auto handOverTo = [&](float hobbe) {
        attachments.RemoveAttachment("Hobbe", "Lamp");
        Place("Wrenna");
        Place("Hobbe", hobbe);
        Give("Lamp");
        // Brings the lamp into Wrenna's hand first, so that it has a place to start from.
        tree.EndOfFrame();
        // The lamp is taken from her before Hobbe gets his, but deleted only afterwards. Then his
        // is the only one left to look at.
        attachments.RemoveAttachment("Wrenna", "Lamp");
        PackedAssets::Run({attachments.AddAttachment("Hobbe", "Lamp")});
        tree.DeleteDestroyed();
    };
    // Follows the model inside the lamp and not its handle, since the model is what glides.
    const auto nextPlace = [&] {
        tree.EndOfFrame();
        return Things().at(0)->Owner().FindNode("hand_l/Lamp")->WorldPosition().x;
    };
    handOverTo(0.5f);
    // Five frames of 0.1 seconds. The lamp must move on in each of the first three without
    // arriving, and be in his hand by the fifth.
    std::vector<float> way(5);
    std::ranges::generate(way, nextPlace);
    EXPECT_TRUE(way[0] > 0 && way[0] < way[1] && way[1] < way[2] && way[2] < 0.5f);
    EXPECT_EQ(way.back(), 0.5f);

    handOverTo(0.5f);
    nextPlace();
    // Removing him in the middle of the glide must end it, so that the lamp doesn't carry on from
    // its old place when he returns.
    placement.RemoveCharacter("Hobbe");
    tree.DeleteDestroyed();
    Place("Hobbe", 0.5f);
    EXPECT_EQ(nextPlace(), 0.5f) << "he was placed again in the meantime";

    handOverTo(3);
    EXPECT_EQ(nextPlace(), 3) << "they are too far apart";
}

TEST_F(Carrying, AttachmentShowsThePartsForTheGender) {
    // His part starts visible and hers hidden, the opposite of what Wrenna needs, so the first
    // check proves that her gender was applied.
    PackTemplate("Boots",
                 "{ CharacterAttachment: {}, children: {"
                 "His: { CharacterAttachmentGenderVisibility: { gender: \"Male\" },"
                 " children: { hand_l: {} } },"
                 "Hers: { active: false, CharacterAttachmentGenderVisibility: {"
                 " gender: \"Female\" }, children: { hand_l: {} } } } }");
    Place("Wrenna")->Add<CharacterCustomizationConfiguration>();
    Give("Boots");
    Node& boots = Things().at(0)->Owner();
    const auto shown = [&] {
        return std::pair(boots.FindNode("His")->Active(), boots.FindNode("Hers")->Active());
    };
    EXPECT_EQ(shown(), std::pair(false, true));
    placement.GetPlacedCharacter("Wrenna")->FindNode("Hand_L")->position.x = 2;
    tree.EndOfFrame();
    EXPECT_EQ(boots.FindNode("Hers/hand_l")->WorldPosition().x, 2) << "her part follows the hand";
    // The gender can also change while the boots are worn, and the parts swap at once.
    Things()[0]->UpdateGender(CharacterGender::Male);
    EXPECT_EQ(shown(), std::pair(true, false));
}
