// What players buy and win while they choose, and that it is still theirs in the next run.
#include "game_run.h"

namespace {
struct Wardrobe : GameTest {
    void ExpectTold(std::vector<std::string> commands, const std::vector<std::string>& lines) {
        const std::string told = Tell(std::move(commands));
        for (const std::string& line : lines)
            EXPECT_NE(told.find(line + "\n"), told.npos) << line << " isn't in\n" << told;
    }
};
}  // namespace

TEST_F(Wardrobe, SellsAnOutfit) {
    ExpectTold({"View.Show Gallery/Stage", "Characters.Place Wrenna 0 0 180",
                "Items.Give Inventory.Coin 700", "Customization.Offer WrennaTorso",
                "Customization.Choose WrennaTorso", "Customization.Pick wrenna-gala",
                "Input.Press Accept", "Input.Press Buy", "Wait 4", "View.Stack"},
               {"Shop wrenna-gala - price=600", "Stage\nMainView"});
    ExpectTold({"View.Show Gallery/Stage", "Characters.Place Wrenna 0 0 180",
                "Customization.Offer WrennaTorso", "Items.Print"},
               {"Character wrenna-gala - chosen", "Inventory.Coin 100"});
}

TEST_F(Wardrobe, HoldsAPresentForAChoice) {
    const std::vector<std::string> start = {"Locations.Switch Lumora", "Customization.Choose sign",
                                            "Customization.Prize sign", "Wait 1"};
    std::vector<std::string> opened = start;
    opened.insert(opened.end(), {"Input.Press Touch", "Wait 2", "Input.Press Claim/All", "Wait 3",
                                 "View.Stack", "Items.Print"});
    ExpectTold(opened, {"ChooseCustomizationView\nMainView", "Inventory.Coin 50"});
    std::vector<std::string> again = start;
    again.emplace_back("View.Stack");
    ExpectTold(again, {"ChooseCustomizationView\nMainView"});
}
