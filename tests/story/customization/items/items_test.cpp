// The player's items: how they're stored, found, sorted, used up and refused.
#include "boot/configuration/IConfigGetter.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "foundation/text/format.h"
#include "story/customizables/CustomizationItemDatabase.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/CustomizationRegistries.h"
#include "story/customization/choosing/DefaultCustomizableVariationButtonFactory.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"
#include "story/customization/items/CustomizationItemsSystem.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
// The constructor isn't explicit, so a list such as {"blue"} in SetItems turns into a Dye without
// a name or tags. Cloth has an explicit one and must be written out.
struct Dye final : CustomizationItem {
    static inline const std::string domain = "HairColours";
    Dye(std::string itemId, std::string itemName = "", std::vector<std::string> itemTags = {}) {
        id = std::move(itemId);
        name = std::move(itemName);
        tags = std::move(itemTags);
    }
    const std::string& Domain() const override { return domain; }
};

struct Cloth final : CustomizationItem {
    static inline const std::string domain = "Fabrics";
    explicit Cloth(std::string itemId) { id = std::move(itemId); }
    const std::string& Domain() const override { return domain; }
};

// Initializes the fixture's `sections` member, so FiberCtrl::Begin runs before the document and
// the items system are built. Calling it in a constructor body would be too late, as all members
// exist by then.
SettingsSections SectionsOfItems() {
    FiberCtrl::Begin();
    SettingsSections sections;
    sections.Add<CustomizationItemsPersistableState>("customizationItems", Table::Private);
    sections.Add<AppliedVariationsPersistableState>("appliedVariations", Table::Private);
    return sections;
}

// Holds the player's items on a document of its own. The members depend on those above them:
// `sections` feeds the document, the document feeds the system, and `items` and `applied` are
// references into the system. The fixture is also the source of the configuration, so it passes
// itself to the system.
struct OwnedCustomizationItems : testing::Test, IConfigGetter<CustomizationItemsConfig> {
    std::shared_ptr<const CustomizationItemsConfig> Get() const override {
        // red is listed twice on purpose, to settle which entry counts. The tests below rely on
        // the outcome: two copies of red, one of blue and none of the others.
        return std::make_shared<CustomizationItemsConfig>(
            CustomizationItemsConfig{{{"red", 7}, {"red", 2}, {"blue", 1}}});
    }

    OpenedStore store;
    SynchronizerSlot synchronizer;
    const SettingsSections sections = SectionsOfItems();
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections};
    NodeTree tree;
    // Whatever path is requested, the answer is the same list with one tag. That is where the name
    // "Warm" in the tags database comes from.
    Templates templates{[](const std::string&) -> std::expected<std::string, std::string> {
        return "{ tags: [{ id: \"warm\", name: \"Warm\" }] }";
    }};
    CustomizablesRegistry customizables;
    CustomizationItemsSystem system{document, *this, customizables};
    CustomizationItemsModel& items = system.customizationItemsModel;
    AppliedItemsModel& applied = system.appliedItemsModel;
};
}  // namespace

// A configured amount isn't a stored entry, which is why red has two copies while IdExists is
// false. The first SetSeen stores something for red, and this must not lose the configured 2.
TEST_F(OwnedCustomizationItems, StartWithTheConfiguredAmounts) {
    const Connection amounts = items.AmountChanged.Connect(
        [](const std::string& id, int a, int b) { AddToLog(Format("{0}:{1}>{2}", id, a, b)); });
    const Connection seen = items.SeenChanged.Connect([](const std::string& id) { AddToLog(id); });
    EXPECT_EQ(items.GetAmount("red"), 2) << "the last entry wins";
    EXPECT_FALSE(items.IdExists("red"));
    EXPECT_TRUE(items.GetSeen("red")) << "it was never granted";
    items.SetSeen("red", false);
    EXPECT_FALSE(items.GetSeen("red"));
    EXPECT_EQ(items.GetAmount("red"), 2);
    items.SetAmount("red", 5);
    // Setting the same amount again still raises the event, which gives "red:5>5" in the log.
    // Negative amounts are kept as they are, and a missing id is ignored without an event.
    items.SetAmount("red", 5);
    items.SetAmount("green", -1);
    items.SetSeen(std::nullopt, false);
    EXPECT_EQ(TakeLog(), "red red:2>5 red:5>5 green:0>-1");
    EXPECT_TRUE(items.GetSeen(std::nullopt));
    EXPECT_FALSE(items.IdExists(std::nullopt));
    items.SetVisible("blue", true);
    EXPECT_TRUE(items.GetVisible("blue"));
    // Clear drops the stored 5, so the configured 2 shows through again.
    items.Clear();
    EXPECT_EQ(items.GetAmount("red"), 2);
}

// Merging keeps the better part of both sides for each item: the larger amount, and a flag that
// either side has set. For a, 1 and 3 give 3; for b, 4 and 1 give 4, though its Seen comes from
// the other side. Items known to only one side are kept.
TEST_F(OwnedCustomizationItems, LoseNothingInAMerge) {
    CustomizationItemsPersistableState own{{{"a", {.Amount = 1}}, {"b", {.Amount = 4}}}};
    own.MergeFromOther({{{"a", {.Visible = true, .Amount = 3}},
                         {"b", {.Seen = true, .Amount = 1}},
                         {"c", {.Amount = 2}}}},
                       nullptr);
    EXPECT_EQ(own.Items,
              (std::map<std::string, CustomizationItemState>{{"a", {.Visible = true, .Amount = 3}},
                                                             {"b", {.Seen = true, .Amount = 4}},
                                                             {"c", {.Amount = 2}}}));

    // Applied variations are joined without repeats: "1" with "2" and "1" gives "1", "2". The
    // warning stays ignored if either side had ignored it.
    AppliedVariationsPersistableState used{{{"A", {{"1"}}}}, false};
    used.MergeFromOther({{{"A", {{"2", "1"}}}, {"B", {{"3"}}}}, true}, nullptr);
    EXPECT_EQ(used.AppliedVariations.at("A").Variations, (std::vector<std::string>{"1", "2"}));
    EXPECT_EQ(used.AppliedVariations.at("B").Variations, (std::vector<std::string>{"3"}));
    EXPECT_TRUE(used.IgnoreWarning);
}

// ---------------------------------------------------------------- finding them
TEST_F(OwnedCustomizationItems, AreFoundByTagAndDomain) {
    // The first list holds the tags an item has and the second those that are required. All
    // required ones must be there, in any order and in the same case, so an empty requirement
    // matches even an item without tags.
    const TagMatcher matcher;
    using Tags = std::vector<std::string>;
    EXPECT_TRUE(matcher.Match({}, {}));
    EXPECT_FALSE(matcher.Match({}, {"a"}));
    EXPECT_TRUE(matcher.Match({"a", "b", "c"}, {"c", "a"}));
    EXPECT_FALSE(matcher.Match({"A"}, {"a"}));
    EXPECT_EQ(system.tagsDatabase.Tags().front().name, "Warm");

    CustomizationItemDatabase<Dye> colours;
    // Both entries for red stay in the list, but a lookup by id returns the later one, "new". The
    // warm view therefore has two items, both called red, and leaves out blue, which has no tags.
    colours.SetItems({{"red", "old", Tags{"warm"}}, {"blue"}, {"red", "new", Tags{"x", "warm"}}});
    const TaggedCustomizationItemDatabase<Dye> warm(colours, {"warm"});
    EXPECT_EQ(warm.Items().size(), 2u);
    EXPECT_EQ(warm.TryGetItem("red")->name, "new");
    EXPECT_FALSE(warm.TryGetItem(GameItemId{"HairColours", "blue"}));
    EXPECT_TRUE(colours.TryGetItem(GameItemId{"HairColours", "blue"}));

    CustomizationItemDatabase<Cloth> cloths;
    cloths.SetItems({Cloth("red"), Cloth("linen")});
    const DatabaseCustomizationItemProvider provider(cloths, Cloth::domain);
    const DatabaseCustomizationItemProvider colourProvider(colours, Dye::domain);
    CustomizationItemCollection& collection = system.customizationItemCollection;
    // Fabrics is registered before HairColours, and this order decides what FindItem returns for
    // an id that exists in both. Until the second provider is added, an id from HairColours finds
    // nothing.
    collection.RegisterProvider(provider);
    EXPECT_FALSE(collection.GetItem({"HairColours", "red"}));
    collection.RegisterProvider(colourProvider);
    // A domain can be registered only once. The refused call adds nothing: the total is still 5,
    // three colours with the repeated red and two cloths.
    EXPECT_THROW(collection.RegisterProvider(provider), std::invalid_argument);
    EXPECT_EQ(collection.GetAllItems().size(), 5u);
    EXPECT_EQ(collection.FindItem("red"), (GameItemId{"Fabrics", "red"})) << "the first one wins";
    EXPECT_EQ(collection.FindItem("boat"), GameItemId());
    TestVariation variation;
    EXPECT_FALSE(collection.GetCustomizationItem(variation)) << "an empty id";
    variation.id = "linen";
    EXPECT_EQ(collection.GetCustomizationItem(variation), cloths.TryGetItem("linen"));

    // SetItems replaces the whole content, so both entries for red are gone, from the lookup as
    // well.
    colours.SetItems({{"green"}});
    EXPECT_FALSE(colours.TryGetItem("red"));
}

// ---------------------------------------------------------------- choosing them
namespace {
// Gives the two cases that matter here: "coat" can be bought but isn't owned, and "bought" is
// owned. Any other id isn't an outfit at all.
struct Outfits final : IOutfitsCustomizationModel {
    bool IsPurchased(const std::string& id) const override { return id == "bought"; }
    bool IsPurchasable(const std::string& id) const override {
        return id == "coat" || IsPurchased(id);
    }
    int GetPrice(const std::string&) const override { return 0; }
};

// Gives the answer that the test has set.
struct Asking final : IApplyCustomizationItemFlowFactory,
                      INotEnoughCustomizationItemFlowFactory,
                      IOutfitsBuyConfirmationFlowFactory {
    struct Flow final : IFlow {
        Flow(const EnumeratorResult<ConfirmCustomizationItemResult>& result,
             ConfirmCustomizationItemResult answer)
            : result(result), answer(answer) {}
        // The answer arrives only after a step, so a caller that reads the result without running
        // the flow to its end gets the old value.
        Routine Run() override {
            co_yield NextStep;
            result.value = answer;
        }
        EnumeratorResult<ConfirmCustomizationItemResult> result;
        const ConfirmCustomizationItemResult answer;
    };
    explicit Asking(const char* name) : name(name) {}
    std::shared_ptr<IFlow> Create(
        SharedCustomizable, SharedVariation variation,
        EnumeratorResult<ConfirmCustomizationItemResult> result) override {
        AddToLog(name + variation->Id());
        // The flow takes the answer as it is now. Changing `answer` later affects only flows
        // created after that.
        return std::make_shared<Flow>(result, answer);
    }
    const std::string name;
    ConfirmCustomizationItemResult answer = ConfirmCustomizationItemResult::Confirmed;
};

struct ChosenItems : OwnedCustomizationItems {
    ChosenItems() {
        colours.SetItems({{"red", "Red"},
                          {"blue", "Blue"},
                          {"amber", "Amber"},
                          {"never", "Never"},
                          {"own", "Own"}});
        system.customizationItemCollection.RegisterProvider(provider);
        customizables.AddPreferredVariationIds("hair", {"own"});
        // Drops whatever the setup has logged, so that a test sees only its own entries.
        TakeLog();
    }
    // Writes the sorted groups as one line, such as "Shop: coat never; ". Each id has a space in
    // front of it, so the variation with the empty id shows up as a double space after
    // "Character:".
    std::string Groups(const SharedCustomizable& customizable) {
        SortedVariationCollection sorted;
        sorters.Sort(customizable, customizable->Variations(), sorted);
        std::string all;
        for (const auto& group : sorted.SortedGroups) {
            all += group.name + ":";
            for (const SharedVariation& one : group.variations) all += " " + one->Id();
            all += "; ";
        }
        return all;
    }
    // The choice is stored before the event is raised, so that listeners find the new variation in
    // the model.
    void Choose(const SharedCustomizable& customizable, const std::string& variation) {
        choices.model.SetVariation(customizable->Id(), variation);
        events.CustomizationChosen.Raise({customizable, variation, "", OpenedBy::Player});
    }

    // The variations mix dyes, the outfits "coat" and "bought", and two that are neither: "bald"
    // and the empty id. Of the dyes, "own" is the preferred one for hair, and only red and blue
    // have copies.
    const std::shared_ptr<TestCustomizable> hair = TestCustomizable::Make(
        "hair", {"never", "red", "blue", "coat", "bald", "", "amber", "own", "bought"});
    const std::shared_ptr<TestCustomizable> beard = TestCustomizable::Make("beard", {"red", "own"});
    CustomizationItemDatabase<Dye> colours;
    const DatabaseCustomizationItemProvider<Dye> provider{colours, Dye::domain};
    StoredChoices choices;
    IChooseCustomizationFlowEvents events;
    const Outfits outfits;
    VariationSorterRegistry sorters;
    ChosenCustomizationValidatorRegistry validators;
    CustomizationAvailabilityProviderRegistry availability;
    DefaultCustomizableVariationButtonFactory plainButtons{outfits};
    CustomizableVariationButtonFactoryRegistry buttons{plainButtons};
    Asking apply{"apply-"}, notEnough{"buy-"}, buyOutfit{"outfit-"};
    // Constructing this connects the items to the registries and events above, which the tests
    // then use directly. It's declared last because it needs all of them, and so it's also
    // destroyed before them.
    const CustomizationItemChoices itemChoices{
        system.services, choices.model, events, outfits,   sorters,  validators,
        availability,    buttons,       apply,  notEnough, buyOutfit};
};
}  // namespace

// What has been applied to hair counts as the character's own, even amber, which has no copies.
// Beard takes the only copy of blue, so for hair blue moves from the inventory to the shop. Groups
// without variations are left out.
TEST_F(ChosenItems, AreSortedByOwner) {
    EXPECT_EQ(Groups(hair),
              "Shop: coat never amber; Inventory: red blue; Character:  bald bought own; ");
    applied.ApplyItem("hair", "red");
    applied.ApplyItem("hair", "amber");
    applied.ApplyItem("beard", "blue");
    EXPECT_EQ(Groups(hair), "Shop: coat never blue; Character:  bald bought own amber red; ");
    EXPECT_EQ(Groups(TestCustomizable::Make("hat", {"never"})), "Shop: never; ");
}

TEST_F(ChosenItems, EachChoiceUsesUpACopy) {
    const auto blue = hair->GetVariation("blue"), own = hair->GetVariation("own");
    const Connection told =
        applied.ItemApplied.Connect([](const std::string& customizable, const std::string& item) {
            AddToLog(customizable + "+" + item);
        });
    EXPECT_EQ(system.availableCustomizationItemModel.GetNumAvailable("blue"), 1);
    // Choosing blue twice for the same customizable uses one copy and raises ItemApplied once.
    // With one copy owned, none is left for beard, though blue stays visible there because the
    // player owns it.
    Choose(hair, "blue");
    Choose(hair, "blue");
    EXPECT_EQ(system.availableCustomizationItemModel.GetNumAvailable("blue"), 0);
    EXPECT_TRUE(availability.IsVariationAvailable(hair, blue)) << "it's used there";
    EXPECT_FALSE(availability.IsVariationAvailable(beard, blue));
    EXPECT_TRUE(availability.IsVariationVisible(beard, blue));
    EXPECT_FALSE(availability.IsVariationVisible(hair, hair->GetVariation("never")));
    EXPECT_TRUE(items.IdExists("hair"));

    // Neither choice may add to the log: "own" is preferred for hair and needs no copy, and "bald"
    // isn't an item. The same "own" isn't available to beard, where nobody has made it preferred.
    Choose(hair, "own");
    Choose(beard, "bald");
    EXPECT_TRUE(availability.IsVariationPreferred(hair, own));
    EXPECT_TRUE(availability.IsVariationAvailable(hair, own));
    EXPECT_FALSE(availability.IsVariationAvailable(beard, own));
    EXPECT_EQ(TakeLog(), "hair+blue");

    items.SetSeen("red", false);
    items.SetSeen("never", false);
    events.VariationsSeen.Raise(hair, hair->Variations());
    EXPECT_TRUE(items.GetSeen("red"));
    EXPECT_FALSE(items.GetSeen("never")) << "it stays new until the player can have it";

    // Clear gives back the copy of blue but keeps the player's wish to ignore the warning.
    applied.SetIgnoreWarning(true);
    applied.Clear();
    EXPECT_TRUE(applied.IgnoreWarning());
    EXPECT_EQ(system.availableCustomizationItemModel.GetNumAvailable("blue"), 1);
}

// An item with a free copy asks for confirmation, one without copies offers a purchase, and an
// outfit that isn't owned has its own purchase. Confirmed passes, Closed fails and Cancelled fails
// with a revert. The rows that ask nothing have Closed as their answer, so an unwanted question
// would turn their result into a failure.
TEST_F(ChosenItems, AreConfirmedOrBought) {
    using enum ChosenCustomizationValidatorResult;
    using Answer = ConfirmCustomizationItemResult;
    applied.ApplyItem("hair", "amber");
    const struct {
        const char* variation;
        Answer answer;
        const char* asked;
        ChosenCustomizationValidatorResult result;
    } cases[] = {
        {"bald", Answer::Closed, "", Passed},
        {"bought", Answer::Closed, "", Passed},
        {"own", Answer::Closed, "", Passed},
        {"amber", Answer::Closed, "", Passed},
        {"red", Answer::Confirmed, "apply-red", Passed},
        {"red", Answer::Closed, "apply-red", Failed},
        {"never", Answer::Confirmed, "buy-never", Passed},
        {"never", Answer::Cancelled, "buy-never", FailedRevert},
        {"coat", Answer::Cancelled, "outfit-coat", FailedRevert},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.variation);
        // All three factories get the same answer, so only the log can tell which of them was
        // asked.
        apply.answer = notEnough.answer = buyOutfit.answer = one.answer;
        EnumeratorResult<ChosenCustomizationValidatorResult> result;
        // Starts as Failed, so a row that expects Passed shows that the validator has really
        // written it.
        result.value = Failed;
        Fiber fiber(validators.ValidateSelection(hair, hair->GetVariation(one.variation), result),
                    FiberBucket::Manual);
        // Steps until the fiber ends, because the flow that is asked for sets its answer only
        // after its first step.
        while (fiber.Step()) {
        }
        EXPECT_EQ(result.value, one.result);
        EXPECT_EQ(TakeLog(), one.asked);
    }
}
