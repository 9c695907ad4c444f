// Fabrics for clothes: which ones are offered, what is shown, and the icons of the original
// fabrics.
#include "../../characters/loading/people_archives.h"
#include "../../rendering/textures/FarTextures.h"
#include "engine/draw/picture.h"
#include "story/characters/model/VisualCharacterElements.h"
#include "story/customizables/LayeredTexture.h"
#include "story/customizables/fabrics/FabricTypeDatabase.h"
#include "story/customizables/fabrics/FabricVariationsGetter.h"
#include "story/customizables/fabrics/FabricVisualizerController.h"
#include "story/customizables/fabrics/PreferredFabrics.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"

namespace {
// Follows a fabric from the database to the material of the clothes. FabricVariationsGetter
// filters the fabrics by tags, FabricVisualizerController registers them for a placed person,
// loads the texture of the chosen one and gives it to the FabricVisualizer, and LayeredTexture
// puts it on the material at the end of a frame. Tests place Wrenna, choose, let frames pass where
// loading is slow, and read a short summary with Seen. The shelf holds awkward cases on purpose:
// gulls have an unknown type, and sold out has no texture in the store.
FabricDatabase Shelf() {
    struct Row {
        const char *id, *type;
        std::vector<std::string> tags;
    };
    std::vector<Fabric> fabrics;
    for (const Row& row : std::vector<Row>{{"dots", "silk", {"Fabrics", "Warm"}},
                                           {"canvas", "silk", {"Warm"}},
                                           {"gulls", "unheard of", {"Fabrics"}},
                                           {"sold out", "plain", {"Fabrics"}}}) {
        Fabric& fabric = fabrics.emplace_back();
        fabric.id = fabric.name = row.id;
        fabric.typeId = row.type;
        fabric.tags = row.tags;
    }
    FabricDatabase database;
    database.SetItems(std::move(fabrics));
    return database;
}

// Marks variations that the user can't select with a minus. The original fabric has an empty id,
// so it appears as a bare comma, or as a minus and a comma.
std::string IdsOfVariations(const std::vector<SharedVariation>& variations) {
    std::string ids;
    for (const SharedVariation& one : variations)
        ids += (one->IsUserSelectable() ? "" : "-") + one->Id() + ",";
    return ids;
}

struct Sewn final : Component, IDrawsWithMaterial {
    // Returns the pointer by reference, so that others can create or replace the material in
    // place. It is null until something does.
    SharedMaterial& UsedMaterial() override { return material; }
    SharedMaterial material;
};

struct FabricClothesTest : PeopleArchives {
    FabricClothesTest() {
        static const bool registered = [] {
            RegisterComponent<Sewn>("Sewn");
            RegisterComponent<LayeredTexture>("LayeredTexture");
            RegisterComponent<FabricVisualizer>("FabricVisualizer");
            RegisterComponent<PreferredFabrics>("PreferredFabrics");
            RegisterComponent<VisibilityToggleVisualCharacterElement>("VisibilityToggle");
            RegisterComponent<CharacterCustomizationConfiguration>(
                "CharacterCustomizationConfiguration");
            return true;
        }();
        (void)registered;
        // Dress is inactive and Smock is active, which decides the order of the preferred fabrics.
        // The look gala has no elements, so no node belongs to it.
        PackTemplate("Wrenna", R"({ active: false,
            CharacterCustomizationConfiguration: { characterGuid: "Wrenna", characterName: "Miss Wrenna", customizations: [
                { id: "dress", name: "Dress", category: "Torso", elementIds: ["Skirt", "Dress"], isUserSelectable: false },
                { id: "smock", name: "Smock", category: "Torso", elementIds: ["Smock"] },
                { id: "gala", name: "Gala", category: "Torso", isUserSelectable: false, isPurchasable: true },
                { id: "bun", name: "Bun", category: "Hair" },
            ] },
            children: {
                Dress: { active: false, Sewn: {}, LayeredTexture: {}, VisibilityToggle: { id: "Dress" },
                         FabricVisualizer: { category: "Torso" }, PreferredFabrics: { items: [{ id: "gulls" }] } },
                Smock: { Sewn: {}, LayeredTexture: {}, VisibilityToggle: { id: "Smock" },
                         FabricVisualizer: { category: "Torso", tileRate: "1 2" }, PreferredFabrics: { items: [{ id: "dots" }] } },
            } })");
        types.fabricTypes.resize(2);
        types.fabricTypes[0].id = "plain";
        types.fabricTypes[1].id = "silk";
        // Only silk has a shine texture; plain has none.
        types.fabricTypes[1].lutTexture.Set(silk);
    }

    Node& Place() {
        PackedAssets::Run({placement.PlaceCharacter("Wrenna", {})});
        Node& wrenna = *placement.GetPlacedCharacter("Wrenna");
        // Search::All is needed to reach the inactive Dress as well. The base has to be set before
        // Seen composes the texture.
        for (auto* const layers : wrenna.FindAllBelow<LayeredTexture>(Search::All))
            layers->base = &weave;
        return wrenna;
    }
    void Frames(int count) {
        for (; count > 0; --count) FiberCtrl::Step();
    }
    void Choose(OptionalId fabric) {
        choices.model.SetVariation("WrennaTorso_material", std::move(fabric));
    }
    // What the smock is made of, and how it shines.
    std::string Seen(Node& wrenna) const {
        const Node& smock = *wrenna.FindNode("Smock");
        // Composes the texture now, as no frame of the tree ends in these tests. Without it the
        // material would still show the state before the choice.
        smock.Find<LayeredTexture>()->OnEndOfFrame();
        const auto& visualizer = *smock.Find<FabricVisualizer>();
        const SharedMaterial& material = smock.Find<Sewn>()->material;
        const ShaderValues::Value* const shine = material ? material->Find("shine") : nullptr;
        // For dots the result is built as cloth, since the material has a main texture, then
        // :dots, since the visualizer holds that texture of the store, then :silk for the shine.
        // Without a main texture it starts with as sewn.
        std::string seen = material && material->MainTexture() ? "cloth" : "as sewn";
        for (const auto& [id, texture] : store.textures)
            if (visualizer.Texture() == texture) seen += ":" + id;
        if (shine) seen += shine->texture == silk ? ":silk" : ":usual";
        return seen;
    }

    const Picture weave{.name = "weave", .size = {8, 8}};
    const SharedTexture silk = std::make_shared<Target>(4, 1);
    StoredChoices choices;
    CustomizablesRegistry customizables;
    const FabricDatabase database = Shelf();
    const FabricVariationsGetter getter{database};
    FabricTypeDatabase types;
    FarTextures store{"dots", "gulls"};
    CharacterPlacementController placement{loader, *this};
    // Built last, since it refers to most of the members above. The types are filled in by the
    // constructor body after that.
    FabricVisualizerController controller{{customizables, choices.model, placement},
                                          {database, types, getter, store}};
};
}  // namespace

TEST_F(FabricClothesTest, AreOfferedFabricsThatSuitPeople) {
    const struct {
        bool defaultIsSelectable;
        std::vector<std::string> tags;
        const char* offered;
    } cases[] = {
        {true, {"Fabrics"}, ",dots,gulls,sold out,"},
        {false, {"Fabrics", "Warm"}, "-,dots,"},
        {false, {}, "-,dots,canvas,gulls,sold out,"},
        {true, {"Cold"}, ","},
    };
    // A fabric needs all the given tags: only dots are both Fabrics and Warm. No tags let
    // everything through, and a tag that nobody has leaves just the original fabric, which comes
    // first in each case.
    for (const auto& [defaultIsSelectable, tags, offered] : cases)
        EXPECT_EQ(IdsOfVariations(getter.GetVariations(defaultIsSelectable, tags)), offered);

    Place();
    const SharedCustomizable cloth = customizables.TryGetCustomizableFromId("WrennaTorso_material");
    ASSERT_TRUE(cloth);
    EXPECT_EQ(cloth->Name(), "Miss Wrenna Torso");
    EXPECT_EQ(cloth->Group(), "Fabrics");
    EXPECT_EQ(IdsOfVariations(cloth->Variations()), cases[0].offered);
    EXPECT_EQ(cloth->DefaultVariation(), cloth->Variations().front());
    using Ids = std::vector<std::string>;
    // The fabric is registered as a secondary of the clothes, so it can be found from the main id.
    EXPECT_EQ(*customizables.Secondaries().TryGet("WrennaTorso"), Ids{"WrennaTorso_material"});
    // Dress comes first in the template, but she wears the smock, so its dots are listed before
    // the gulls.
    EXPECT_EQ(*customizables.TryGetPreferredVariationIds("WrennaTorso_material"),
              (Ids{"dots", "gulls"}))
        << "for all her clothes, first those that she wears";

    placement.RemoveCharacter("Wrenna");
    EXPECT_TRUE(customizables.IterateAllCustomizables().empty());
    EXPECT_FALSE(customizables.Secondaries().TryGet("WrennaTorso"));
    EXPECT_FALSE(customizables.TryGetPreferredVariationIds("WrennaTorso_material"));
}

TEST_F(FabricClothesTest, ShowWhatWasChosenLast) {
    Node& wrenna = Place();
    EXPECT_EQ(Seen(wrenna), "as sewn");
    // A material is created only once there is a fabric to show.
    EXPECT_FALSE(wrenna.FindNode("Smock")->Find<Sewn>()->material) << "it needs no material yet";
    Choose("dots");
    EXPECT_EQ(Seen(wrenna), "cloth:dots:silk");
    Choose("gulls");
    EXPECT_EQ(Seen(wrenna), "cloth:gulls") << "there is no such type, and no default shine";

    // Makes dots take three frames while gulls are ready sooner. After five frames both loads are
    // over, and the late dots must not replace the newer choice.
    store.frames["dots"] = 3;
    Choose("dots");
    Choose("gulls");
    Frames(5);
    EXPECT_EQ(Seen(wrenna), "cloth:gulls") << "the dots were loaded later";
    // Four ways to end up without a fabric: no choice, an empty id, an id that the database
    // doesn't know, and a known fabric whose texture the store lacks. Each round starts from
    // gulls, so there is something to take off.
    for (const OptionalId& none :
         {OptionalId(), OptionalId(""), OptionalId("no fabric"), OptionalId("sold out")}) {
        Choose("gulls");
        Choose(none);
        Frames(1);
        EXPECT_EQ(Seen(wrenna), "as sewn") << none.value_or("none");
    }

    // She leaves right after the choice, and the frames let any load finish without her. The later
    // choice then has to be applied when she returns.
    Choose("dots");
    placement.RemoveCharacter("Wrenna");
    Frames(5);
    Choose("gulls");
    EXPECT_EQ(Seen(Place()), "cloth:gulls") << "chosen while she was away";
}

// A look may replace the material of the clothes for a while.
TEST_F(FabricClothesTest, RestoredMaterialsShowTheLatestChoice) {
    Node& wrenna = Place();
    Node& smock = *wrenna.FindNode("Smock");
    const auto gold = std::make_shared<Material>("Solid");
    gold->SetMainTexture(std::make_shared<Target>(4, 4));
    auto& gala = smock.Add<OverrideMaterialVisualCharacterElement>();
    gala.materialToOverride = gold;
    // The fabric before the look, the one chosen while it covers the smock, and what must be seen
    // after it is removed. The empty choices check that a fabric can also vanish or first appear
    // under the look.
    for (const auto& [before, meanwhile, after] : {std::tuple("dots", "gulls", "cloth:gulls"),
                                                   {"dots", "", "as sewn"},
                                                   {"", "dots", "cloth:dots:silk"}}) {
        Choose(before);
        // Called for its effect: it puts the fabric on the material before the look covers it.
        Seen(wrenna);
        gala.Apply();
        Choose(meanwhile);
        // Composes once more while gold is in place, so that a wrong write would land on gold and
        // be noticed below.
        Seen(wrenna);
        EXPECT_EQ(smock.Find<Sewn>()->material, gold) << meanwhile;
        // An empty choice clears the fabric, but must not take the texture from the material of
        // the look.
        EXPECT_TRUE(gold->MainTexture()) << meanwhile;
        gala.Remove();
        EXPECT_EQ(Seen(wrenna), after);
    }
}

TEST_F(FabricClothesTest, RepeatTheirPattern) {
    Node& wrenna = Place();
    auto& visualizer = *wrenna.FindNode("Smock")->Find<FabricVisualizer>();
    EXPECT_EQ(visualizer.TileRate(), (Vector2{1, 1}));
    Choose("gulls");
    // The template's rate of 1 2 applies only while a fabric is shown; without one it is 1 1.
    EXPECT_EQ(visualizer.TileRate(), (Vector2{1, 2}));
    EXPECT_FALSE(visualizer.BaseTexture());
}

TEST_F(FabricClothesTest, VisualizersAreFoundByLook) {
    Node& wrenna = Place();
    const struct {
        const char *thing, *look, *found;
    } cases[] = {
        {"WrennaTorso_material", "dress", "Dress"}, {"WrennaTorso_material", "smock", "Smock"},
        {"WrennaTorso_material", "gala", ""},       {"WrennaTorso_material", "unheard of", ""},
        {"HobbeTorso_material", "dress", ""},
    };
    // The look's element ids lead to the node: dress lists Skirt and Dress, and a visualizer
    // exists for Dress. Gala has no elements, unheard of is no look, and Hobbe isn't placed, so
    // these three find nothing.
    for (const auto& [thing, look, expected] : cases) {
        const auto* const found = controller.TryGetVisualizerFromCustomizableId(thing, look);
        EXPECT_EQ(found ? found->Owner().name : "", expected) << thing << " " << look;
    }

    const auto& sheet = *wrenna.Find<CharacterCustomizationConfiguration>();
    std::string icons;
    // The smock's visualizer asks for icons for its own look and for gala, a purchasable Torso
    // look without elements. It has none for dress, which lists other elements, or for bun, which
    // is Hair. The ids have the same form as those on the default fabric button.
    for (const auto& icon : wrenna.FindNode("Smock")->Find<FabricVisualizer>()->GetIconIds(sheet))
        icons += icon.id + ": " + icon.description + "\n";
    EXPECT_EQ(icons,
              "WrennaTorsosmock_default: Fabric Torso Default for Smock\n"
              "WrennaTorsogala_default: Fabric Torso Default for Gala\n");
}
