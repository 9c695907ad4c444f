// What changes on the service changes in the game.
#include "game_run.h"

#include <algorithm>

namespace {
// What stands behind each of these words in a line of its own.
std::string Find(const std::string& told, std::string_view word) {
    std::string found;
    for (const std::string_view line : Split(told, '\n'))
        if (const std::size_t at = line.find(word); at != line.npos)
            found += std::string(line.substr(at + word.size())) + ' ';
    return found;
}
}  // namespace

TEST_F(GameTest, TakesNewSettingsBetweenTwoLevels) {
    const std::string seven = R"(Service.Configure LivesConfig {"NotLoggedInMaxlives": 7})",
                      asShipped = "Service.Configure LivesConfig";
    std::string told = Tell({seven, "Lives.Print", "Levels.Play", "Levels.Win",
                             "Input.Press GoHome", "Lives.Print", "Service.Answer * odd", asShipped,
                             "Cloud.Synchronize", "Lives.Print"});
    EXPECT_EQ(Find(told, "most "), "5 7 7 ") << told;
    told = Tell({"Lives.Print", R"(Configuration.Set LivesConfig {"NotLoggedInMaxlives": 8})",
                 seven, "Cloud.Synchronize", "Lives.Print"});
    EXPECT_EQ(Find(told, "most "), "5 8 ") << "what is set for a run holds, whatever comes";
    options.service = "none";
    EXPECT_EQ(Find(Tell({"Lives.Print"}), "most "), "7 ");
}

TEST_F(GameTest, SaysWhatTheServiceCannotDo) {
    const std::string told =
        Refusals({"Service.Configure Moths {}", R"(Service.Configure LivesConfig {"moths": 1})",
                  "Content.Offer /nowhere", "Service.Away on", "Cloud.Synchronize"});
    for (const char* const why : {"There is no section \"Moths\"", "moths: unknown name",
                                  "\"/nowhere\" has no manifest", "The service can't be reached"})
        EXPECT_NE(told.find(why), told.npos) << told;
}

TEST_F(GameTest, TakesThePriceThatItShows) {
    const char* const dearer =
        R"(Service.Configure IAPConfig {"InAppProducts": [{"Identifier": "coins1", "Title": "500 coins", "Price": 1.99, "CurrencyCode": "EUR", "FormattedPrice": "€1.99", "Amount": 500, "ProductType": "Consumable"}]})";
    const std::string told = Tell({"Shop.Open", dearer, "Cloud.Synchronize", "Shop.Buy coins1",
                                   "View.Texts", "Input.Press Cancel", "Input.Press Close",
                                   "Shop.Open", "Shop.Buy coins1", "View.Texts"});
    EXPECT_EQ(Find(told, "Product/Price: "), "€0.99 €1.99 ") << told;
}
