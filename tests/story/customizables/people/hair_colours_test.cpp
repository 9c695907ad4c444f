// Tests which hair colours are offered and shown, and when a new hairstyle changes the colour.
#include "PeopleWithLooks.h"
#include "story/customizables/people/HairColourVisualizerController.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"

namespace {
const std::string hairColor = "WrennaHairColor";

HairColourDatabase Dyes() {
    std::vector<HairColour> dyes;
    for (const char* const id : {"plum", "sea", "copper"}) {
        HairColour& dye = PeopleWithLooks::AddTo(dyes, id);
        dye.baseColor = {float(dyes.size()) / 10, 0, 0};
    }
    HairColourDatabase database;
    database.SetItems(std::move(dyes));
    return database;
}

struct ColouredHair : PeopleWithLooks {
    ColouredHair() {
        PackTemplate("Wrenna", R"({ active: false,
            CharacterCustomizationConfiguration: { characterGuid: "Wrenna", characterName: "Miss Wrenna", customizations: [
                { id: "bun", category: "Hair", elementIds: ["Pin", "Bun"] },
                { id: "curls", category: "Hair", elementIds: ["Curls"] },
                { id: "bob", category: "Hair", elementIds: ["Bob"] },
            ] },
            children: {
                Bun: { VisibilityToggle: { id: "Bun", category: "Hair" },
                       children: { Strands: { ModelPart: {}, HairColourVisualizer: { defaultHairColorId: "copper" } } } },
                Curls: { active: false, ModelPart: {}, VisibilityToggle: { id: "Curls", category: "Hair" },
                         HairColourVisualizer: { defaultHairColorId: "sea" } },
                Bob: { active: false, ModelPart: {}, VisibilityToggle: { id: "Bob", category: "Hair" }, HairColourVisualizer: {} },
            } })");
    }

    // The hair colours of all three styles; "-" for the template's own.
    static std::string Seen(const Node& wrenna) {
        std::string seen;
        for (const auto* const part : wrenna.FindAllBelow<ModelPart>(Search::All)) {
            const auto* const strands = part->material ? part->material->Find("hair") : nullptr;
            seen += !strands                   ? "- "
                    : strands->value.x < 0.15f ? "plum "
                    : strands->value.x < 0.25f ? "sea "
                                               : "copper ";
        }
        return seen;
    }
    std::string Preferred() const {
        std::string all;
        if (const auto* const ids = customizables.TryGetPreferredVariationIds(hairColor))
            for (const std::string& id : *ids) all += id + " ";
        return all;
    }
    std::string Stored() const {
        return choices.model.TryGetVariation(hairColor).value_or("-").value_or("none");
    }

    const HairColourDatabase database = Dyes();
    IChooseCustomizationFlowEvents events;
    HairColourVisualizerController controller{
        {customizables, choices.model, placement}, database, events};
};
}  // namespace

TEST_F(ColouredHair, ColoursAreOfferedWhileAnyStyleExists) {
    Place();
    Place();
    const SharedCustomizable offered = customizables.TryGetCustomizableFromId(hairColor);
    ASSERT_TRUE(offered);
    EXPECT_EQ(offered->Name(), "Miss Wrenna HairColor");
    EXPECT_EQ(offered->Variations().size(), 3u);
    EXPECT_EQ(offered->DefaultVariation()->Id(), "copper") << "her own, not the first in the list";
    ASSERT_TRUE(customizables.Secondaries().TryGet("WrennaHair"));
    EXPECT_EQ(*customizables.Secondaries().TryGet("WrennaHair"), std::vector{hairColor});
    EXPECT_EQ(Preferred(), "copper sea ");

    placement.RemoveCharacter("Wrenna");
    tree.DeleteDestroyed();
    EXPECT_FALSE(customizables.TryGetCustomizableFromId(hairColor));
    EXPECT_FALSE(customizables.Secondaries().TryGet("WrennaHair"));
    EXPECT_EQ(Preferred(), "");

    Place().Destroy();  // she wasn't removed before, so all her styles are destroyed together
    tree.DeleteDestroyed();
    EXPECT_FALSE(customizables.TryGetCustomizableFromId(hairColor));
    EXPECT_EQ(Preferred(), "");
}

TEST_F(ColouredHair, HasTheChosenColourInAllStyles) {
    EXPECT_EQ(Seen(Place()), "- - - ");
    placement.RemoveCharacter("Wrenna");
    choices.model.SetVariation(hairColor, "plum");
    Node& wrenna = Place();
    EXPECT_EQ(Seen(wrenna), "plum plum plum ");

    auto& curls = *wrenna.FindNode("Curls")->Find<HairColourVisualizer>();
    curls.SetEnabled(false);
    choices.model.SetVariation(hairColor, "sea");
    EXPECT_EQ(Seen(wrenna), "sea plum sea ");
    curls.SetEnabled(true);
    for (const OptionalId& none : {OptionalId("sold out"), OptionalId("")}) {
        choices.model.SetVariation(hairColor, "sea");
        choices.model.SetVariation(hairColor, none);
        EXPECT_EQ(Seen(wrenna), "- - - ");
    }
}

TEST_F(ColouredHair, NewStylesOnlyBringTheirColourInScenes) {
    Place();
    const auto choose = [&](const char* hair) {
        choices.model.SetVariation("WrennaHair", hair);
        return Stored();
    };
    choices.model.SetVariation(hairColor, "plum");
    events.FlowStarted.Raise(nullptr, OpenedBy::Player);
    EXPECT_EQ(choose("curls"), "plum");
    events.FlowEnded.Raise(nullptr, OpenedBy::Player);

    events.FlowStarted.Raise(nullptr, OpenedBy::Story);
    EXPECT_EQ(choose("curls"), "sea");
    EXPECT_EQ(choose("bun"), "copper");
    EXPECT_EQ(choose("bob"), "copper");
    EXPECT_EQ(choose("curls"), "copper") << "after a style without a colour, no style brings one";

    for (const bool isChosen : {true, false}) {
        events.FlowStarted.Raise(nullptr, OpenedBy::Story);
        if (isChosen)
            events.CustomizationChosen.Raise({});
        else
            events.FlowEnded.Raise(nullptr, OpenedBy::Story);
        EXPECT_EQ(choose("curls"), "copper") << "later choices don't change the colour";
    }
}
