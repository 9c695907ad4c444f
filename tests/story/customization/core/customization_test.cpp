/*
 * Checks how customization choices are announced, stored, tried out provisionally and merged, and
 * how the registries of customizables and visualizers treat repeated ids. The fixture's tests
 * share one StoredChoices: they change choices through its model, read or alter the raw state
 * through Section(), and load what was saved through OnDisk(). Handlers connected to the model's
 * events write what they hear into one string. The registry tests at the end need no save, so they
 * use plain TEST and build their own objects.
 */
#include "StoredChoices.h"
#include "engine/node/node_tree.h"
#include "foundation/text/format.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/core/CustomizablesRegistry.h"

#include <gtest/gtest.h>

namespace {
using Variations = std::map<std::string, OptionalId>;

// The handlers capture this and append to told, and model refers into choices, so both must stay
// declared above the connections: members are initialised in the order of their declaration.
struct Customization : testing::Test {
    StoredChoices choices;
    ICustomizationModel& model = choices.model;
    std::string told;
    const Connection variations = model.VariationChanged.Connect(
        [this](const std::string& id, const OptionalId& before, const OptionalId& now) {
            // A missing variation is written as "-", so going from "x" to nothing reads "a:x>- ".
            told += Format("{0}:{1}>{2} ", id, before.value_or("-"), now.value_or("-"));
        });
    const Connection editable =
        model.UserEditableChanged.Connect([this](const std::string& id, bool isEditable) {
            told += id + (isEditable ? "+ " : "- ");
        });
};
}  // namespace

TEST_F(Customization, RaisesAnEventForEachChoice) {
    for (const OptionalId& variation :
         {OptionalId("x"), OptionalId("y"), OptionalId("y"), OptionalId(), OptionalId("x")})
        model.SetVariation("a", variation);
    model.UnlockCustomizableForUserEditing("a");
    model.UnlockCustomizableForUserEditing("a");
    // The first event names "x" as the previous value too, because "a" had no entry yet. Once an
    // entry without a variation exists, the previous value is empty instead, as in "a:->x".
    // Setting "y" twice and unlocking twice show that repeats raise events as well.
    EXPECT_EQ(told, "a:x>x a:x>y a:y>y a:y>- a:->x a+ a+ ");
}

TEST_F(Customization, StoresChoicesWithoutAVariation) {
    model.SetVariation("a", std::nullopt);
    // The result has two levels: the outer one tells whether there is an entry, the inner one
    // whether that entry has a variation. The ASSERT stops the test before an empty outer result
    // could be dereferenced.
    ASSERT_TRUE(model.TryGetVariation("a"));
    EXPECT_FALSE(*model.TryGetVariation("a"));
    EXPECT_FALSE(model.TryGetVariation("b"));
    model.SetVariation("b", "x");
    model.SetVariation("c", "x");
    EXPECT_EQ(model.CountVariationIdUsed("x"), 2);
    // The second argument names a customizable to leave out. Both "b" and "c" use "x", so leaving
    // out "c" gives 1, and leaving out an unknown id gives 2.
    EXPECT_EQ(model.CountVariationIdUsed("x", "c"), 1);
    EXPECT_EQ(model.CountVariationIdUsed("x", "nobody"), 2);
    EXPECT_EQ(model.CountVariationIdUsed(std::nullopt, "b"), 1);
}

TEST_F(Customization, IsSavedAtTheEndOfTheFrame) {
    model.SetVariation("a", "x");
    model.SetVariation("none", std::nullopt);
    model.SetVariation("gone", "x");
    // Removed before the frame ends, so "gone" must not turn up in the save, whereas "none" must
    // keep its entry without a variation.
    model.RemoveCustomizable("gone");
    model.UnlockCustomizableForUserEditing("a");
    KorvanePlayerPrefs::OnFrameEnd();
    const auto stored = choices.OnDisk();
    EXPECT_EQ(stored.customizableVariations, (Variations{{"a", "x"}, {"none", std::nullopt}}));
    EXPECT_TRUE(stored.editableCustomizables.at("a"));
}

// Changes that a merge makes while the player is choosing aren't lost.
TEST_F(Customization, StoresOnlyWhatWasChangedProvisionally) {
    choices.Section().customizableVariations = {{"a", "x"}, {"b", "x"}, {"c", "x"}};
    // Tries out a new value for "a" and a removal of "b", then ends the provisional state, keeping
    // the changes if persist is true. Meanwhile the model answers "z" while the section still
    // holds "x".
    const auto browse = [&](bool persist) {
        model.StartNonPersistedState();
        model.SetVariation("a", "z");
        model.RemoveCustomizable("b");
        EXPECT_EQ(model.TryGetVariation("a"), OptionalId("z"));
        EXPECT_EQ(choices.Section().customizableVariations.at("a"), "x");
        // Written straight into the section, past the model, as a merge would do it during the
        // provisional state.
        choices.Section().customizableVariations["c"] = "merged";
        model.StopNonPersistedState(persist);
    };
    browse(false);
    EXPECT_EQ(choices.Section().customizableVariations,
              (Variations{{"a", "x"}, {"b", "x"}, {"c", "merged"}}));
    // Now the new value of "a" and the removal of "b" reach the section, while "c", which wasn't
    // touched provisionally, keeps its merged value.
    browse(true);
    EXPECT_EQ(choices.Section().customizableVariations, (Variations{{"a", "z"}, {"c", "merged"}}));
}

TEST_F(Customization, HasOneProvisionalStateAtATime) {
    EXPECT_THROW(model.StopNonPersistedState(true), std::logic_error);
    model.StartNonPersistedState();
    model.SetVariation("a", "z");
    // The refused second start must leave the running state as it was, so "a" still reads "z"
    // afterwards.
    EXPECT_THROW(model.StartNonPersistedState(), std::logic_error);
    EXPECT_EQ(model.TryGetVariation("a"), OptionalId("z"));
}

TEST_F(Customization, MergesWithTheNewest) {
    CustomizationPersistableState own{{{"a", "x"}, {"b", "y"}}, {{"a", true}, {"b", false}}};
    own.MergeFromOther({{{"a", "z"}, {"c", "w"}}, {{"a", false}, {"b", true}, {"d", false}}},
                       nullptr);
    // Without a last merged state the other side's variation wins: "a" becomes "z". "b" stays
    // because the other side has no entry for it, and "c" is added. An editable flag is true if
    // either side has it true.
    EXPECT_EQ(own.customizableVariations, (Variations{{"a", "z"}, {"b", "y"}, {"c", "w"}}));
    EXPECT_EQ(own.editableCustomizables,
              (std::map<std::string, bool>{{"a", true}, {"b", true}, {"d", false}}));

    // If the other device hasn't changed a choice since the last merge, the one made here stays.
    const CustomizationPersistableState last{{{"a", "z"}, {"b", "y"}}, {}};
    own = {{{"a", "x"}, {"b", "y"}}, {}};
    own.MergeFromOther({{{"a", "z"}, {"b", "w"}}, {}}, &last);
    // The other side's "a" equals the last merged "z", so the local "x" stays. Its "b" went from
    // "y" to "w", so "w" is taken.
    EXPECT_EQ(own.customizableVariations, (Variations{{"a", "x"}, {"b", "w"}}));
}

// ---------------------------------------------------------------- registries
namespace {
// The id is a public field so that a test can change it without the registry being told.
struct SofaVisualizer : Component, ICustomizableVisualizer {
    std::string id = "sofa";
    const std::string& CustomizableId() const override { return id; }
    void SetCustomizableId(std::string newId) override { id = std::move(newId); }
    CustomizableType Type() const override { return CustomizableType::Primary; }
    void SetType(CustomizableType) override {}
};

using Ids = std::vector<std::string>;
}  // namespace

TEST(Customizables, AreRegisteredAndRemovedById) {
    CustomizablesRegistry registry;
    const SharedCustomizable first = TestCustomizable::Make("sofa", {}),
                             second = TestCustomizable::Make("sofa", {});
    registry.RegisterCustomizable(first);
    registry.RegisterCustomizable(second);
    EXPECT_EQ(registry.TryGetCustomizableFromId("sofa"), second);
    // Removal goes by id, not by object: passing the first one also drops the second, which had
    // replaced it.
    registry.RemoveCustomizable(*first);
    EXPECT_FALSE(registry.TryGetCustomizableFromId("sofa"));
}

TEST(Customizables, KeepRepeatedIds) {
    CustomizablesRegistry registry;
    registry.AddPreferredVariationIds("p", {"a", "b"});
    registry.AddPreferredVariationIds("p", {"a", "b"});
    // One occurrence goes for each id given: a, b, a, b loses its first "a", and the unknown id is
    // ignored. When the last id is gone, the entry itself disappears and the lookup finds nothing.
    registry.RemovePreferredVariationIds("p", {"a", "unknown"});
    EXPECT_EQ(*registry.TryGetPreferredVariationIds("p"), (Ids{"b", "a", "b"}));
    registry.RemovePreferredVariationIds("p", {"b", "a", "b"});
    EXPECT_FALSE(registry.TryGetPreferredVariationIds("p"));
}

TEST(Customizables, OldestVisualizerShowsTheItem) {
    CustomizableVisualizerRegistry registry;
    const CustomizableVisualizerHandler handler(registry);
    NodeTree tree;
    int changes = 0;
    const Connection changed = registry.Changed.Connect([&] { ++changes; });
    // Builds each visualizer in a scene of its own, with its components in place before the node
    // joins the tree. The test doesn't call the registry's Add; that is left to the handler.
    const auto add = [&]() -> SofaVisualizer& {
        auto node = std::make_unique<Node>("Sofa");
        node->Add<LifecycleBroadcaster>();
        node->Add<SofaVisualizer>();
        return *tree.AddScene("Scene").Add(std::move(node)).Find<SofaVisualizer>();
    };
    SofaVisualizer &first = add(), &second = add();
    EXPECT_EQ(registry.TryGetVisualizer("sofa"), &first);
    // Both visualizers share the id "sofa", and iterating yields one for that id.
    EXPECT_EQ(registry.IterateAll().size(), 1u);
    first.Owner().Destroy();
    tree.DeleteDestroyed();
    EXPECT_EQ(registry.TryGetVisualizer("sofa"), &second);
    // Two additions and one removal make three changes.
    EXPECT_EQ(changes, 3);
    second.id = "other";
    // The registry can't find the visualizer under its new id, so the call changes nothing and
    // raises no event.
    registry.Remove(second);
    EXPECT_EQ(changes, 3);
}
