#include "DressedPeople.h"

TEST_F(DressedPeople, WearAndStoreTheFirstDefaults) {
    Add("Hobbe", {{"Hair", "cap", true}, {"Hair", "hat", true}, {"Feet", "boots"}});
    EXPECT_EQ(TakeLog(), "-cap -hat -boots +cap ");
    EXPECT_EQ(Stored("HobbeHair"), "cap");
    EXPECT_EQ(Stored("HobbeFeet"), "-");
    EXPECT_EQ(customizables.TryGetCustomizableFromId("HobbeHair")->DefaultVariation()->Id(), "hat");
}

TEST_F(DressedPeople, ChangeOnlyTheirOwnClothes) {
    AddWrenna();
    Add("Hobbe", {{"Hair", "cap", true}});
    TakeLog();
    choices.model.SetVariation("WrennaHair", "curls");
    EXPECT_EQ(TakeLog(), "-bun -bun -curls +curls +curls ");
    choices.model.SetVariation("sofa", "red");
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(DressedPeople, GoBackToTheDefaultWhenNothingIsChosen) {
    Node& wrenna = AddWrenna();
    choices.model.SetVariation("WrennaHair", "curls");
    TakeLog();
    const auto& sheet = *wrenna.Find<CharacterCustomizationConfiguration>();
    customization.RemoveCustomization("Wrenna", *sheet.TryGetCustomisation("curls"));
    EXPECT_EQ(Stored("WrennaHair"), "bun");
    EXPECT_TRUE(TakeLog().ends_with("+bun "));
}

// The look stays stored, in case the content has it again.
TEST_F(DressedPeople, ShowTheDefaultForALookThatIsGone) {
    choices.model.SetVariation("WrennaHair", "wig");
    Node& wrenna = AddWrenna();
    EXPECT_EQ(TakeLog(), "-bun -curls -dress +dress +bun ");
    EXPECT_EQ(Stored("WrennaHair"), "wig");
    choices.model.SetVariation("WrennaHair", "curls");
    EXPECT_EQ(TakeLog(), "-bun -curls +curls ");
    wrenna.SetActive(false);
    wrenna.SetActive(true);
    EXPECT_EQ(TakeLog(), "-bun -curls -dress +curls +dress ");
}

TEST_F(DressedPeople, WearTheSuccessorOfARenamedLook) {
    choices.model.SetVariation("WrennaHair", "ringlets");
    AddWrenna();
    EXPECT_EQ(Stored("WrennaHair"), "curls");
    choices.model.SetVariation("WrennaHair", "bun");
    choices.model.SetVariation("WrennaHair", "ringlets");  // from a device with an older version
    EXPECT_EQ(Stored("WrennaHair"), "curls");
    EXPECT_TRUE(TakeLog().ends_with("+curls "));
}

// Disabling one of two bodies destroys the model of both. The next model serves both again.
TEST_F(DressedPeople, AreDressedOnceInEachBody) {
    Node& first = AddWrenna();
    AddWrenna();
    first.SetActive(false);
    first.SetActive(true);
    TakeLog();
    choices.model.SetVariation("WrennaHair", "curls");
    const std::string once = "-bun -bun -curls +curls ";
    EXPECT_EQ(TakeLog(), once + once + "+curls +curls ");
}

TEST_F(DressedPeople, ShowLoadoutsWithoutStoringThem) {
    AddWrenna();
    TakeLog();
    const auto wrenna = characters.GetCharacter("Wrenna");
    wrenna->SetTemporaryLoadout({"party", {"unknown", "curls"}, {"Hair", "Hair"}});
    EXPECT_EQ(TakeLog(), "-bun -curls +curls ");
    EXPECT_EQ(Stored("WrennaHair"), "bun");
    wrenna->ReloadCustomizations();
    EXPECT_EQ(TakeLog(), "-bun -curls -dress +bun +dress ");
}

TEST_F(DressedPeople, AttachmentsCanOverrideClothes) {
    Node& wrenna = AddWrenna();
    AddElement(wrenna, "Feet", "heels");
    auto& sheet = *wrenna.Find<CharacterCustomizationConfiguration>();
    sheet.attachmentOverrides.push_back(
        {.elementIds = {"heels"}, .category = "Feet", .attachmentTag = "HighHeels"});
    wrenna.SetActive(false);
    wrenna.SetActive(true);
    TakeLog();
    auto& body = *wrenna.Find<CharacterVisualizer>();
    body.RemoveAttachmentTag("HighHeels");
    body.AddAttachmentTag("FlatShoes");
    EXPECT_EQ(TakeLog(), "");
    body.AddAttachmentTag("HighHeels");
    EXPECT_EQ(TakeLog(), "+heels ");
    body.RemoveAttachmentTag("HighHeels");
    EXPECT_EQ(TakeLog(), "-heels -heels +bun +dress ");
}

// When an attachment is replaced, the new one is added before the old one is removed.
TEST_F(DressedPeople, OverlappingAttachmentsKeepTheirOverride) {
    Node& wrenna = AddWrenna();
    AddElement(wrenna, "Feet", "heels");
    wrenna.Find<CharacterCustomizationConfiguration>()->attachmentOverrides.push_back(
        {.elementIds = {"heels"}, .category = "Feet", .attachmentTag = "HighHeels"});
    wrenna.SetActive(false);
    wrenna.SetActive(true);
    auto& body = *wrenna.Find<CharacterVisualizer>();
    body.AddAttachmentTag("HighHeels");
    body.AddAttachmentTag("HighHeels");
    TakeLog();
    body.RemoveAttachmentTag("HighHeels");
    EXPECT_EQ(TakeLog(), "");
    characters.GetCharacter("Wrenna")->ReloadCustomizations();
    EXPECT_TRUE(TakeLog().ends_with("+heels ")) << "even when a scene shows her own clothes again";
    body.RemoveAttachmentTag("HighHeels");
    EXPECT_EQ(TakeLog(), "-heels -heels +bun +dress ");
}

TEST_F(DressedPeople, OtherModulesCanControlABody) {
    struct Widgets : ICharacterVisualizerControllerProvider, ICharacterVisualizerController {
        int count = 0;
        ICharacterVisualizerController* TryGetVisualizer(CharacterVisualizer&) override {
            return this;
        }
        void InitializeComponent(CharacterVisualizer&) override { ++count; }
        void TeardownComponent(CharacterVisualizer&) override { --count; }
    } widgets;
    controllers.Add(widgets);
    Node& wrenna = AddWrenna();
    EXPECT_EQ(widgets.count, 1);
    EXPECT_FALSE(characters.GetCharacter("Wrenna"));
    wrenna.SetActive(false);
    EXPECT_EQ(widgets.count, 0);
    controllers.Remove(widgets);
    wrenna.SetActive(true);
    EXPECT_EQ(TakeLog(), "-bun -curls -dress +bun +dress ");
}

TEST_F(DressedPeople, ToolsGenerateMissingDefaults) {
    Node original("Hobbe");
    auto& sheet = original.Add<CharacterCustomizationConfiguration>();
    sheet.customizations = {{.isDefault = true, .id = "cap", .category = "Hair"}};
    auto& body = original.Add<CharacterVisualizer>();
    for (const char* const id : {"hat", "boots", "laces"}) {
        AddElement(original, id == std::string_view("hat") ? "Hair" : "Feet", id);
        original.FindNode(id)->Find<ToldElement>()->isDefault = true;
    }
    sheet.GenerateMissingDefaults(body);
    ASSERT_EQ(sheet.customizations.size(), 2u);
    EXPECT_EQ(sheet.customizations[1].name, "Default_Feet");
    EXPECT_EQ(sheet.customizations[1].elementIds, (std::vector<std::string>{"boots", "laces"}));
    sheet.GenerateHiddenOptions(body);
    EXPECT_EQ(sheet.customizations.size(), 4u);

    Node& wrenna = AddWrenna();
    EXPECT_THROW(wrenna.Find<CharacterCustomizationConfiguration>()->GenerateMissingDefaults(body),
                 std::logic_error);
}

TEST_F(DressedPeople, AreCustomizableWhileTheyAreActive) {
    Node& wrenna = Add("Wrenna", {{"Hair", "bun", true}, {"Hat", "straw"}});
    const auto& hair = dynamic_cast<const CharacterCustomizable&>(
        *customizables.TryGetCustomizableFromId("WrennaHair"));
    EXPECT_EQ(hair.Name(), "Wrenna/Hair");
    EXPECT_EQ(hair.GetIconId("bun"), "WrennaHairbun");
    EXPECT_FALSE(customizables.TryGetCustomizableFromId("WrennaHat"));  // the setup has no hats
    const auto offered = characters.GetCharacter("Wrenna")->FindAllUserSelectableCustomizables();
    EXPECT_EQ(offered.size(), 1u);
    wrenna.SetActive(false);
    EXPECT_TRUE(customizables.IterateAllCustomizables().empty());
    wrenna.SetActive(true);
    EXPECT_EQ(characters.GetCharacter("Wrenna")->FindAllUserSelectableCustomizables(), offered)
        << "with everything that was added meanwhile";
}
