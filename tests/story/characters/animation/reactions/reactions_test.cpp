/*
 * Checks that people react when the player tries a new look on them, and that reactions are drawn
 * evenly from those that fit. Raising CustomizationSelectionChanged makes CharacterReactionsSystem
 * pick the wearer from the placed people and play the reaction through the animation controller,
 * which finds animators in the registry. A second test asks a CharacterReactionConfiguration
 * directly, without people or events.
 */
#include "../person.h"
#include "analytics/events/RecordingAnalytics.h"
#include "foundation/records/json_text.h"
#include "story/characters/animation/CharacterAnimationController.h"
#include "story/characters/animation/reactions/CharacterReactionController.h"
#include "story/characters/animation/reactions/CharacterReactions.h"
#include "story/characters/loading/PlacedPeople.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/cutscenes/PauseController.h"

using enum CharacterAnimationLayer;

namespace {
struct TestPart final : ICustomizableWithCategory {
    // Only the id is chosen by the test. The category is Hair, to match the reaction that Place
    // sets up, and the other answers are empty, null or false.
    explicit TestPart(std::string id) : id(std::move(id)) {}
    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Name() const override { return id; }
    std::string Group() const override { return {}; }
    SharedVariation DefaultVariation() const override { return nullptr; }
    std::vector<SharedVariation> Variations() const override { return {}; }
    std::string GetIconId(const std::string&) const override { return {}; }
    bool RequiresUserChoice() const override { return false; }
    const std::string& Category() const override { return category; }
    std::string id, category = "Hair";
};

struct ReactionsTest : PersonTest {
    // A person has to be entered twice: in the registry, from which the animations are played, and
    // in placement, which the reactions system is given. Placement keeps a plain pointer, while
    // the scene owns the node.
    Node& Place(const std::string& id) {
        Node& person = AddPerson();
        auto& sheet = *person.Find<CharacterCustomizationConfiguration>();
        sheet.characterGuid = id;
        sheet.customizations = {{.elementIds = {"Curls"}, .id = "curls"}, {.id = "bald"}};
        auto& reactions = person.Add<CharacterReactionConfiguration>();
        // The text has to decode, since value() throws if it doesn't.
        reactions.SelectionReactions =
            JsonSerializer::Decode<CharacterReactionList>(
                R"({"reactionAnimations":[{"category":"Hair","mainAnimation":"wave","faceAnimation":"smile"}]})")
                .value();
        registry.Register(id, *person.Find<CharacterAnimator>());
        placement.placed.push_back({id, &person});
        return person;
    }
    // Returns what the person plays now, and stops it.
    static std::string Shown(Node& person) {
        auto& animator = *person.Find<CharacterAnimator>();
        const std::string shown =
            animator.GetCurrentAnimation(Primary) + " " + animator.GetCurrentAnimation(Secondary);
        animator.Reset();
        return shown;
    }

    // The controller is built from the members above it, and the system from events, animations
    // and placement, so each must stay declared before its user.
    PlacedPeople placement;
    CharacterAnimatorRegistry registry;
    PauseController pause;
    RecordingAnalytics analytics;
    CharacterAnimationController animations{registry, pause, analytics, "test"};
    IChooseCustomizationFlowEvents events;
    CharacterReactionsSystem system{events, animations, placement};
};
}  // namespace

TEST_F(ReactionsTest, WearerReactsToLooksThatThePlayerTries) {
    // "WrennaHair" begins with both ids, so the order of these calls decides that Wrenna is the
    // one who reacts.
    Node &wrenna = Place("Wrenna"), &wren = Place("Wren");
    const auto hair = std::make_shared<TestPart>("WrennaHair");
    const std::string idle = Shown(wrenna);
    struct Case {
        ChosenCustomization chosen;
        bool reacts;
    };
    // This id also begins with "Wrenna", yet a sofa must not make her react.
    const SharedCustomizable sofa = TestCustomizable::Make("WrennaSofa", {"curls"});
    // A reaction needs a look opened by the player and a variation that isn't empty or absent. The
    // variation needn't be on the wearer's sheet, as "somebody-elses" shows.
    for (const auto& [chosen, reacts] : {Case{{hair, "curls", "", OpenedBy::Player}, true},
                                         Case{{hair, "somebody-elses", "", OpenedBy::Player}, true},
                                         Case{{hair, "curls", "", OpenedBy::Story}, false},
                                         Case{{hair, "", "", OpenedBy::Player}, false},
                                         Case{{hair, {}, "", OpenedBy::Player}, false},
                                         Case{{sofa, "curls", "", OpenedBy::Player}, false}}) {
        // The event is handled within this call, so no frame is needed before looking at the
        // result.
        events.CustomizationSelectionChanged.Raise(chosen);
        EXPECT_EQ(Shown(wrenna), reacts ? "wave smile" : idle) << chosen.variationId.value_or("-");
        EXPECT_EQ(Shown(wren), idle) << "only the first person whose id fits";
    }
    placement.placed.pop_back();
    // The sheet lists bald without any elements, and choosing it brings no reaction.
    events.CustomizationSelectionChanged.Raise({hair, "bald", "", OpenedBy::Player});
    EXPECT_EQ(Shown(wrenna), idle);
}

TEST(CharacterReactions, ReactionsOfACategoryAreEquallyLikely) {
    CharacterReactionConfiguration reactions;
    reactions.SelectionReactions =
        JsonSerializer::Decode<CharacterReactionList>(
            R"({"reactionAnimations":[{"category":"Hair","mainAnimation":"a"},{"category":"Hair","mainAnimation":"b","faceAnimation":"b"},
            {"category":"Torso","mainAnimation":"d"},{"category":"Hair","mainAnimation":"c"}]})")
            .value();
    using enum CharacterReactionType;
    std::map<std::string, int> seen;
    // Three of the four reactions are for Hair, so each should come about 1000 times. The standard
    // deviation is about 26, so a tolerance of 150 practically never fails by chance.
    for (int i = 0; i < 3000; ++i)
        ++seen[reactions.TryGetReaction("Hair", CustomizationSelection)->MainAnimation];
    ASSERT_EQ(seen.size(), 3u);
    for (const auto& [name, times] : seen) EXPECT_NEAR(times, 1000, 150) << name;
    // There is no reaction for this type, and none for Feet below; both give an empty result.
    EXPECT_FALSE(reactions.TryGetReaction("Hair", CustomizationConfirmation));
    EXPECT_FALSE(reactions.TryGetReaction("Feet", CustomizationSelection));

    // The reaction b uses this name for body and face, so both change, and both appear in the
    // list. Reactions without a face animation add one name each.
    reactions.HandleRenamedAnimation("b", "new");
    EXPECT_EQ(reactions.AnimationIds(), (std::vector<std::string>{"a", "new", "new", "d", "c"}));
}
