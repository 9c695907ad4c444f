// How items are shown: on buttons, as icons, and with marks where they're new.
#include "boot/configuration/IConfigGetter.h"
#include "economy/visuals/GameItemVisuals.h"
#include "engine/canvas/text.h"
#include "rewards/core/RewardIcons.h"
#include "story/customization/Buyer.h"
#include "story/customization/NoOutfits.h"
#include "story/customization/RewardCategoryWidget.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/ChoosableCustomizable.h"
#include "story/customization/choosing/CustomizationRegistries.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/customization/items/CustomizableAttentionWidgetController.h"
#include "story/customization/items/CustomizationItemIcons.h"
#include "story/customization/items/CustomizationItemWidgets.h"
#include "story/customization/items/CustomizationItemsSystem.h"
#include "story/customization/view/CustomizationSelectionWidget.h"

// Declared here so that SetUpTestSuite can register the classes which the templates below mention
// by name.
void RegisterCustomizationItemClasses();
void RegisterCustomizationViewClasses();
void RegisterRarityClasses();

namespace {
// Tint and Blush differ in their domain alone, which lets the tests see where the domain matters.
struct Tint final : CustomizationItem {
    static inline const std::string domain = "HairColours";
    const std::string& Domain() const override { return domain; }
};
struct Blush final : CustomizationItem {
    static inline const std::string domain = "Makeups";
    const std::string& Domain() const override { return domain; }
};

// Fills a database with items whose names equal their ids and offers it to the collection. The
// database must stay declared before the provider, which is built from it.
template <class Item> struct Kind {
    Kind(ICustomizationItemCollection& collection, const std::vector<std::string>& ids) {
        std::vector<Item> items(ids.size());
        for (std::size_t i = 0; i < ids.size(); ++i) items[i].id = items[i].name = ids[i];
        database.SetItems(std::move(items));
        collection.RegisterProvider(provider);
    }
    CustomizationItemDatabase<Item> database;
    const DatabaseCustomizationItemProvider<Item> provider{database, Item::domain};
};

// Adds to Buyer the three saved sections, the templates and the items that the tests share. It is
// also the configuration getter for the items system and hands out a default configuration.
struct ShownItems : Buyer, IConfigGetter<CustomizationItemsConfig> {
    static void SetUpTestSuite() {
        Buyer::SetUpTestSuite();
        Once<RegisterCustomizationItemClasses>();
        Once<RegisterCustomizationViewClasses>();
        Once<RegisterRarityClasses>();
    }
    ShownItems()
        : Buyer([](SettingsSections& sections) {
              sections.Add<CustomizationItemsPersistableState>("customizationItems",
                                                               Table::Private);
              sections.Add<AppliedVariationsPersistableState>("appliedVariations", Table::Private);
              sections.Add<CustomizationPersistableState>("props", Table::Private);
          }) {
        // Each state has a leaf node of its own, so the names of the visible leaves tell what a
        // button shows: Chosen or Free for the selection, Sewn or Spare for the applied item, then
        // the count and the New, Owned and Locked marks. The text lacks its opening brace so that
        // a layer can be put in front.
        const std::string button = R"(place: {},
            CustomizationItemVariationButton: { selection: ".", counter: "Copies", applied: "." },
            CustomizationSelectionWidget: { selectedPivot: "Chosen", deselectedPivot: "Free" },
            AppliedWidget: { appliedPivot: "Sewn", unappliedPivot: "Spare" },
            children: { Chosen: {}, Free: {}, Sewn: {}, Spare: {}, Copies: {
                AvailableCustomizationItemCounterWidget: { root: "Chip", numberLabel: "Number", zeroIcon: "Zero",
                    newState: "New", unlockedStates: ["Owned"], lockedStates: ["Locked"] },
                children: { Chip: { children: { Number: { Text: {} }, Zero: {} } }, New: {}, Owned: {}, Locked: {} } } } })";
        // Gives the same template two names, one plain and one starting with "None".
        for (const char* const name : {"", "None"})
            files[Format("CustomizationItems/{0}CustomizationItemVariationButton", name)] =
                "{" + button;
        // The layer has no meaning for the button; it lets a test tell which template was used.
        files["CustomizationItems/CustomizationItemVariationButtonTopAlignedIcon"] =
            "{ layer: 9, " + button;
        for (const char* const name : {"Reward", "Claim"})
            files[Format("CustomizationItems/CustomizationItem{0}Icon", name)] =
                "{ Text: {}, TextureWidget: {}, "
                "CustomizationItemRewardIcon: { nameLabel: \".\", icon: \".\" } }";
    }
    std::shared_ptr<const CustomizationItemsConfig> Get() const override {
        return std::make_shared<CustomizationItemsConfig>();
    }

    CustomizablesRegistry customizables;
    CustomizationModel choices{document};
    CustomizationItemsSystem system{document, *this, customizables};
    CustomizationItemsModel& items = system.customizationItemsModel;
    // No test gives copies of "own" or "never". The first is made available as a preferred id, the
    // second stays out of reach.
    const Kind<Tint> tints{system.customizationItemCollection, {"red", "blue", "own", "never"}};
    const Kind<Blush> blushes{system.customizationItemCollection, {"rose"}};
    // Besides the items of both kinds, hair offers "" for nothing and "cut", which belongs to
    // neither kind.
    const SharedCustomizable hair =
        TestCustomizable::Make("hair", {"", "red", "blue", "own", "never", "rose", "cut"});
    NoOutfits outfits;
};

// The names of all visible leaf nodes, and the number of copies.
std::string Seen(const Node& node) {
    // An inner node adds the names below it rather than its own, and a hidden node hides
    // everything under it. "Number" is replaced by its text, so two copies read "2 ".
    std::string names;
    for (const Node* const child : node.Children())
        if (child->ActiveSelf())
            names += child->name == "Number"      ? child->Find<Text>()->Get() + " "
                     : !child->Children().empty() ? Seen(*child)
                                                  : child->name + " ";
    return names;
}
}  // namespace

TEST_F(ShownItems, ButtonsShowAmountAndOwnership) {
    const CustomizationSelectionWidgetController selection(choices);
    const AppliedWidgetController applied(system.appliedItemsModel);
    const AvailableCustomizationItemCounterWidgetController counter(choices, system.services);
    const CustomizationItemAvailabilityProvider availability(system.services);
    CustomizationItemVariationButtonFactory factory(system.customizationItemCollection,
                                                    availability);
    CustomizableVariationButtonFactoryRegistry factories(factory);
    factories.Register(factory);
    // Makes "own" available for hair without any copies.
    customizables.AddPreferredVariationIds("hair", {"own"});
    items.SetAmount("red", 2);
    items.SetAmount("rose", 1);
    items.SetSeen("rose", true);
    items.SetAmount("blue", 1);
    // This uses up the single copy of "blue" on another customizable, and the next line does the
    // same with "rose" on the hair itself.
    system.appliedItemsModel.ApplyItem("scarf", "blue");
    system.appliedItemsModel.ApplyItem("hair", "rose");

    Node& row = tree.CurrentScene().AddChild("Row");
    // Nothing is chosen yet, so "" is the one shown as Chosen, and it has no count. "red" has 2
    // copies left; "blue" and "rose" had 1 each, now applied, so they show Zero. "own" has no
    // count, but is both Owned and Locked. "rose" lacks New because it was marked as seen. The
    // hair colours use the template with layer 9, while "rose", from the other domain, uses the
    // ordinary one.
    const struct {
        const char *variation, *seen;
        int layer;  // the test's template with the icon at the top has layer 9
    } cases[] = {{"", "Chosen Spare ", 0},
                 {"red", "Free Spare 2 New Owned ", 9},
                 {"blue", "Free Spare Zero New Owned ", 9},
                 {"own", "Free Spare Owned Locked ", 9},
                 {"rose", "Free Sewn Zero Owned ", 0}};
    for (const auto& one : cases) {
        auto button = factories.TryCreateButton(hair, hair->GetVariation(one.variation));
        ASSERT_TRUE(button) << one.variation;
        EXPECT_EQ(button->layer, one.layer) << one.variation;
        // The name lets the checks at the end find the button again in the row. The button for ""
        // has no name and is found as the first child.
        button->name = one.variation;
        EXPECT_EQ(Seen(row.Add(std::move(button))), one.seen) << one.variation;
    }
    // "never" is a known item, but with neither copies nor a preferred id it gets no button.
    EXPECT_FALSE(factories.TryCreateButton(hair, hair->GetVariation("never")));
    // "cut" is in neither collection. The factory mustn't exclude it, only decline to create it,
    // so that it remains open to others.
    EXPECT_FALSE(factory.IsExcluded(hair, hair->GetVariation("cut")));
    EXPECT_FALSE(factory.TryCreateButton(hair, hair->GetVariation("cut")))
        << "another factory creates this one";

    // The buttons already in the row must follow the models without being created again. "red"
    // loses New and becomes Chosen, and its count stays at 2 although hair now uses it.
    items.SetSeen("red", true);
    choices.SetVariation("hair", "red");
    EXPECT_EQ(Seen(*row.FindNode("red")), "Chosen Spare 2 Owned ");
    choices.SetVariation("hair", "");
    EXPECT_EQ(Seen(*row.Children().front()), "Chosen Spare ") << "\"nothing\" is also a choice";
}

TEST_F(ShownItems, AreMarkedWhereTheyAreNew) {
    // Not a component of a node, so the test adds and removes it in the registry by hand. Its type
    // is Salon, which the mark named Salon looks for; no visualizer here is Primary, so Rooms has
    // nothing to show at first.
    struct Visualizer final : ICustomizableVisualizer {
        explicit Visualizer(std::string id) : id(std::move(id)) {}
        const std::string& CustomizableId() const override { return id; }
        void SetCustomizableId(std::string) override {}
        CustomizableType Type() const override { return CustomizableType::Salon; }
        void SetType(CustomizableType) override {}
        const std::string id;
    } visualizer("hair"), hidden("brows");
    // Wraps a customizable without any outfits, which is enough for the controller to go through
    // its variations.
    struct Factory final : IChoosableCustomizableFactory {
        std::shared_ptr<const IChoosableCustomizable> Create(SharedCustomizable one) override {
            return std::make_shared<ChoosableCustomizable>(
                ChoosableCustomizable::Parts{std::move(one), nullptr, {}, {}}, sorters, outfits);
        }
        VariationSorterRegistry sorters;
        NoOutfits outfits;
    } choosable;
    CustomizableVisualizerRegistry visualizers;
    for (Visualizer* const one : {&visualizer, &hidden}) visualizers.Add(*one);
    CustomizableButtonVisibilityRegistry visibility;
    const CustomizationModelCustomizableButtonVisibilityChecker checker(choices);
    visibility.Register(checker);
    customizables.RegisterCustomizable(hair);
    // "brows" offers "red" as well but isn't unlocked for editing, so its mark must stay dark
    // throughout.
    customizables.RegisterCustomizable(TestCustomizable::Make("brows", {"red"}));
    choices.UnlockCustomizableForUserEditing("hair");
    const CustomizableAttentionWidgetController marks(
        {items, customizables, choosable, visualizers, visibility, document});

    // Builds the text of one marked node: for "Hair" the pivot is "Hair/New", a child that is
    // visible while there is something new. Doubled braces come out of Format as single ones.
    const auto mark = [](const char* name, const char* values) {
        return Format(
            "{0}: {{ CustomizableAttentionWidget: {{ pivot: \"{0}/New\", {1} }}, "
            "children: {{ New: {{}} }} }}, ",
            name, values);
    };
    Node& shown = Show("children: {" + mark("Hair", "customizableId: \"hair\"") +
                       mark("Brows", "customizableId: \"brows\"") +
                       mark("Salon", "customizableType: \"Salon\"") +
                       mark("Rooms", "customizableType: \"Primary\"") + "}")
                      .Owner();
    // Lists the marks whose New child is active, in the order of the template.
    const auto lit = [&shown] {
        std::string names;
        for (Node* const child : shown.Children())
            if (child->FindNode("New")->ActiveSelf()) names += child->name + " ";
        return names;
    };
    EXPECT_EQ(lit(), "");
    items.SetAmount("red", 1);
    // The change isn't worked out at once. Marks are brought up to date over the following frames,
    // so nothing is lit before the first of them.
    EXPECT_EQ(lit(), "");
    Frame();
    Frame();
    EXPECT_EQ(lit(), "Hair ") << "one per frame";
    for (int i = 0; i < 4; ++i) Frame();
    EXPECT_EQ(lit(), "Hair Salon ");
    // Giving a widget another id takes effect without waiting for a frame.
    shown.FindNode("Rooms")->Find<CustomizableAttentionWidget>()->SetCustomizableId("hair");
    EXPECT_EQ(lit(), "Hair Salon Rooms ");
    // Six frames were enough above for all four marks, so the later steps wait as long before they
    // look.
    const auto frames = [this] {
        for (int i = 0; i < 6; ++i) Frame();
    };
    items.SetSeen("red", true);
    frames();
    EXPECT_EQ(lit(), "");

    // The item becomes new again while the marks are inactive. They must be right as soon as they
    // are active, with no further frame.
    shown.SetActive(false);
    items.SetSeen("red", false);
    frames();
    shown.SetActive(true);
    EXPECT_EQ(lit(), "Hair Salon Rooms ") << "added while another screen was shown";
    // The item is still new, but with no visualizer for hair there is nothing to point at, so the
    // marks go out.
    visualizers.Remove(visualizer);
    frames();
    EXPECT_EQ(lit(), "");
    visualizers.Add(visualizer);
    frames();
    EXPECT_EQ(lit(), "Hair Salon Rooms ") << "when people return after another screen";

    // The merge writes into the section without going through items, so no change is announced
    // there. Raising SettingsSynced is what makes the marks look again.
    document.GetSettings<CustomizationItemsPersistableState>()->MergeFromOther(
        {{{"red", {.Seen = true}}}}, nullptr);
    document.SettingsSynced.Raise();
    frames();
    EXPECT_EQ(lit(), "") << "seen on another device";
}

TEST_F(ShownItems, HaveIconsAmongRewards) {
    const RewardIconAmountTextProviderRegistry amounts;
    RewardIconFactory rewards(amounts);
    // The test registers nothing itself: this factory is handed rewards and adds its icons there,
    // so the checks below ask rewards. The claim icons work the same way with visuals.
    CustomizationItemRewardIconFactory rewardIcons(system.customizationItemCollection, rewards);
    GameItemVisualsFactory visuals;
    CustomizationItemGameItemVisualsFactory claimIcons(system.customizationItemCollection, visuals);
    // The boat has the same id as the hair colour but a domain without a provider, so matching by
    // id alone would wrongly find an icon for it.
    const GameItemId red{"HairColours", "red"}, boat{"Boats", "red"};
    const auto icon = rewards.TryCreateIcon({}, {red, 1});
    // The label shows the name in capitals, while TryGetItemName returns it unchanged.
    EXPECT_EQ(icon->Find<Text>()->Get(), "RED");
    EXPECT_EQ(icon->Find<TextureWidget>()->TextureId(), "red");
    EXPECT_EQ(rewards.TryGetItemName({red, 1}), "red");
    EXPECT_FALSE(rewardIcons.TryCreateIcon({}, {boat, 1}));
    EXPECT_FALSE(rewards.TryGetItemName({boat, 1}));
    EXPECT_TRUE(visuals.TryCreateVisuals(red));
    EXPECT_FALSE(visuals.TryCreateVisuals(boat));
}

TEST_F(ShownItems, CategoryIconShowsThePartOfTheBody) {
    // The icons are named after their positions in the list, so what Seen returns is the index of
    // the visible one.
    Node& badge = Show(R"(children: { Badge: {
        RewardCategoryWidget: { categoryContainer: "Badge", categoryIcons: ["0", "1", "2", "3", "4", "5", "6", "7"] },
        children: { "0": {}, "1": {}, "2": {}, "3": {}, "4": {}, "5": {}, "6": {}, "7": {} } } })")
                      .Owner();
    auto& category = *badge.FindNode("Badge")->Find<RewardCategoryWidget>();
    // "Lips" shows the icon at index 5, the sixth. An unknown category such as "Anchor" must also
    // hide the icon shown before it.
    category.SetCategory("Lips");
    EXPECT_EQ(Seen(badge), "5 ");
    category.SetCategory("Anchor");
    EXPECT_EQ(Seen(badge), "");
}
