// The button for the original fabric of a person's clothes.
#include "story/customizables/fabrics/DefaultFabricCustomizableVariationButton.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/core/StoredChoices.h"
#include "story/customization/view/CustomizationSelectionWidget.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/canvas/canvas_views.h"

// Covers the button that stands for no fabric, from its creation by the factory to the icon that
// it shows. The icon follows the look chosen for the main customizable, not the fabric: the
// controller listens to the choices and updates the buttons in the tree. Tests therefore add a
// button, change choices or the button's customizable id, and read the texture id.
void RegisterCustomizationItemClasses();

namespace {
struct DefaultFabricButtons : CanvasViewsTest {
    static void SetUpTestSuite() {
        // This function hides the one of the base class, so the base has to be called explicitly.
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered =
            (RegisterCustomizationItemClasses(),
             RegisterComponent<DefaultFabricCustomizableVariationButton>(
                 "DefaultFabricCustomizableVariationButton"),
             RegisterComponent<CustomizationSelectionWidget>("CustomizationSelectionWidget"),
             RegisterComponent<TextureWidget>("TextureWidget"), true);
        ASSERT_TRUE(registered);
    }
    DefaultFabricButtons() {
        files["Fabrics/DefaultFabricCustomizableVariationButton"] = R"({
            CustomizationSelectionWidget: { selectedPivot: "Free", deselectedPivot: "Free" },
            CustomizationItemVariationButton: { selection: "." },
            DefaultFabricCustomizableVariationButton: { selection: ".", icon: "Picture" },
            children: { Picture: { TextureWidget: {} }, Free: {} } })";
    }

    // Gives null if the factory has no button for the variation.
    std::unique_ptr<Node> Make(const char* thing, SharedVariation variation) {
        return factory.TryCreateButton(TestCustomizable::Make(thing, {}), variation);
    }
    DefaultFabricCustomizableVariationButton& Show(const char* thing) {
        return *tree.Root()
                    .Add(Make(thing, FabricVariation::None()))
                    .Find<DefaultFabricCustomizableVariationButton>();
    }
    static std::string Seen(const DefaultFabricCustomizableVariationButton& button) {
        // An inactive picture counts as showing nothing, whatever texture id it may still hold.
        return button.Icon().Owner().Active() ? button.Icon().TextureId() : "";
    }

    StoredChoices choices;
    FabricCustomizableVariationButtonFactory factory;
    DefaultFabricCustomizableVariationButtonController controller{choices.model};
};
}  // namespace

TEST_F(DefaultFabricButtons, AreOnlyForNoFabric) {
    const auto plain = std::make_shared<TestVariation>();
    EXPECT_TRUE(Make("WrennaTorso_material", FabricVariation::None()));
    EXPECT_FALSE(Make("WrennaTorso_material", std::make_shared<FabricVariation>("dots", "Dots")));
    // An empty id alone doesn't make a variation the original fabric.
    EXPECT_FALSE(Make("WrennaTorso_material", std::make_shared<FabricVariation>("", "Nameless")));
    EXPECT_FALSE(Make("WrennaTorso_material", plain));
}

TEST_F(DefaultFabricButtons, ShowWhatIsWorn) {
    auto& button = Show("WrennaTorso_material");
    EXPECT_EQ(button.MainCustomizableId(), "WrennaTorso");
    EXPECT_EQ(Seen(button), "") << "nothing was chosen yet";
    choices.model.SetVariation("WrennaTorso", "smock");
    // Joins the main id, the look and a suffix: WrennaTorso + smock + _default. The main id is the
    // button's own id without _material.
    EXPECT_EQ(Seen(button), "WrennaTorsosmock_default");

    choices.model.SetVariation("HobbeTorso", "jersey");
    // Created after the choice was made, so it has to pick up the current look without waiting for
    // a change.
    auto& second = Show("WrennaTorso_material");
    EXPECT_EQ(Seen(second), "WrennaTorsosmock_default");
    second.SetCustomizableId("HobbeTorso_material");
    EXPECT_EQ(Seen(second), "HobbeTorsojersey_default");
    second.SetCustomizableId("");
    EXPECT_EQ(Seen(second), "");

    // The change below must reach the second button although the first one is gone.
    button.Owner().Destroy();
    tree.DeleteDestroyed();
    second.SetCustomizableId("WrennaTorso_material");
    choices.model.SetVariation("WrennaTorso", "dress");
    EXPECT_EQ(Seen(second), "WrennaTorsodress_default");
}
