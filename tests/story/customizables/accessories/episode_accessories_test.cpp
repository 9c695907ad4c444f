// Which accessories an episode offers for its person, and when there is a button for them.
#include "engine/node/node.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "story/characters/loading/CharacterCustomizationVisualizer.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/customizables/accessories/AccessoryCustomizableButtonHandler.h"
#include "story/customizables/accessories/AccessoryVisualizer.h"
#include "story/customizables/accessories/EpisodeAccessoriesFactory.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"
#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeFlowRecords.h"
#include "story/episodes/model/GivenStory.h"

#include <gtest/gtest.h>

namespace {
// Checks the two steps that lead to an accessory button. EpisodeAccessoriesFactory loads the
// templates of the people in an episode's cutscenes and splits what can be changed into
// accessories and the rest; AccessoryCustomizableButtonHandler combines this with stored choices,
// owned amounts and registered customizables. The fixture itself plays the loader, the scene
// database factory and the current episode, so a test decides with framesToLoad and the stepped
// fibers when loading ends. An amount that was never set counts as zero.
struct OwnedItems final : ICustomizationItemsModel {
    void SetVisible(const std::string&, bool) override {}
    bool GetVisible(const std::string&) const override { return true; }
    void SetAmount(const std::string& id, int amount) override { amounts[id] = amount; }
    int GetAmount(const std::string& id) const override {
        return amounts.contains(id) ? amounts.at(id) : 0;
    }
    void SetSeen(const OptionalId&, bool) override {}
    bool GetSeen(const OptionalId&) const override { return true; }
    bool IdExists(const OptionalId&) const override { return false; }
    void Clear() override {}
    std::map<std::string, int> amounts;
};

// Wrenna can wear a hat, and her hair and clothes can also be changed.
struct EpisodeWardrobe : testing::Test,
                         GivenEpisode,
                         ICharacterLoader,
                         ICutsceneInfoDatabaseFactory {
    EpisodeWardrobe() {
        wrenna->Add<CharacterCustomizationConfiguration>().characterGuid = "Wrenna";
        wrenna->AddChild("Hat").Add<AccessoryVisualizer>().category = "Hat";
        auto& hair = wrenna->AddChild("Hair").Add<CharacterCustomizationVisualizer>();
        hair.Category = "Hair";
        hair.SetType(CustomizableType::Salon);
        wrenna->AddChild("Clothes").Add<CharacterCustomizationVisualizer>().Category = "Torso";
        // The factory has to find the visualizers although nothing in the template is active.
        wrenna->SetActive(false);

        place.id = "Harbour";
        auto flow = std::make_unique<WardrobeFlowData>();
        flow->cutscene.guid = "Harbour/wardrobe";
        place.flows.flows.push_back(std::move(flow));
        // The guid repeats that of the flow's cutscene, which ties the episode to the people
        // listed here.
        scenes.AddInfo({"Harbour/wardrobe", "Harbour", {"Wrenna"}});
    }
    const Episode* CurrentEpisode() const override { return &place; }
    // Hands over the template only after framesToLoad yields, so the result stays unset until
    // then. The requested name is ignored.
    Routine LoadCharacterTemplate(std::string,
                                  EnumeratorResult<CharacterTemplate> result) override {
        ++loads;
        for (int i = 0; i < framesToLoad; ++i) co_yield NextStep;
        result.value = wrenna;
    }
    Routine Initialize() override { co_return; }
    const ICutsceneInfoDatabase* Database() const override { return &scenes; }

    StoredChoices choices;
    const std::shared_ptr<Node> wrenna = std::make_shared<Node>("Wrenna");
    int framesToLoad = 0, loads = 0;
    CutsceneInfoDatabase scenes;
    Episode place;
    // Declared last, so that scenes and wrenna, which it reaches through the two interfaces, are
    // built before it and destroyed after it.
    EpisodeAccessoriesFactory episodes{*this, *this};
};
}  // namespace

TEST_F(EpisodeWardrobe, SeparatesAccessoriesFromOtherCustomizables) {
    framesToLoad = 2;
    EXPECT_FALSE(episodes.TryCreateAccessories(nullptr));
    const Episode elsewhere;
    EXPECT_FALSE(episodes.TryCreateAccessories(&elsewhere));
    // The second call comes while the first load is still running and must not start another.
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(episodes.TryCreateAccessories(&place)) << "not yet";
    // One step more than the two yields in LoadCharacterTemplate, so the template has arrived.
    for (int i = 0; i < 3; ++i) FiberCtrl::Step();
    const EpisodeAccessories* const found = episodes.TryCreateAccessories(&place);
    ASSERT_TRUE(found);
    // Counts the calls for nullptr and for the episode without flows too: neither of them may load
    // anything.
    EXPECT_EQ(loads, 1);
    ASSERT_EQ(found->accessories.size(), 1u);
    EXPECT_EQ(found->accessories[0].id, "WrennaHat");
    EXPECT_EQ(found->accessories[0].category, "Hat");
    ASSERT_EQ(found->nonAccessories.size(), 2u);
    EXPECT_EQ(found->nonAccessories.at(CustomizableType::Salon).at(0).id, "WrennaHair");
    // Ids join the guid and the category, not the node name: the node is called Clothes, its
    // category Torso. It was given no type and is listed under Wardrobe.
    EXPECT_EQ(found->nonAccessories.at(CustomizableType::Wardrobe).at(0).id, "WrennaTorso");
}

TEST_F(EpisodeWardrobe, HasButtonsForWhatThePlayerOwns) {
    AccessoryDatabase database;
    Accessory straw;
    straw.id = "straw";
    straw.category = "Hat";
    database.SetItems({straw});
    OwnedItems items;
    CustomizablesRegistry customizables;
    const AccessoryCustomizableButtonHandler buttons(database, choices.model, items, customizables,
                                                     episodes, *this);
    const auto isVisible = [&] {
        return buttons.IsVisible("WrennaHat", CustomizableType::Wardrobe);
    };
    EXPECT_FALSE(isVisible()) << "she isn't there";
    auto hat = std::make_shared<AccessoryCustomizable>();
    hat->id = "WrennaHat";
    // Owning one of these is what counts: straw is in the list from the start, but its amount is
    // still 0.
    hat->variationsList = VariationsOfCategory(database, "Hat");
    customizables.RegisterCustomizable(hat);
    EXPECT_FALSE(isVisible()) << "the player has no hat";
    items.SetAmount("straw", 1);
    EXPECT_TRUE(isVisible()) << "her clothes aren't registered";

    customizables.RegisterCustomizable(TestCustomizable::Make("WrennaTorso", {"-dress"}));
    EXPECT_TRUE(isVisible()) << "she has only one dress";
    // Same id as before, now with a second variation. This gives the clothes something to choose,
    // and the hat loses its Wardrobe button.
    customizables.RegisterCustomizable(TestCustomizable::Make("WrennaTorso", {"-dress", "smock"}));
    EXPECT_FALSE(isVisible()) << "her clothes come first";
    EXPECT_TRUE(buttons.IsVisible("WrennaHat", CustomizableType::Primary));
    // Unlocking the clothes for editing gives the hat its button back, though both variations are
    // still registered.
    choices.model.UnlockCustomizableForUserEditing("WrennaTorso");
    EXPECT_TRUE(isVisible());
    EXPECT_FALSE(buttons.IsVisible("WrennaTorso", CustomizableType::Wardrobe))
        << "neither an accessory nor a look of a person";
}
