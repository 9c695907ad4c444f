#include "economy/grants/GameItemId.h"
#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>

TEST(GameItems, AreSplitAtTheLastDot) {
    const struct {
        const char* text;
        GameItemId id;
    } cases[] = {{"Inventory.Coin", {"Inventory", "Coin"}},
                 {"Coin", {"", "Coin"}},
                 {"a.b.c", {"a.b", "c"}},
                 {"x.", {"x", ""}},
                 {"", {}}};
    for (const auto& [text, id] : cases) {
        GameItemId read;
        EXPECT_TRUE(FromText(text, read));
        EXPECT_EQ(read, id) << text;
        EXPECT_EQ(ToText(id), text);
    }
}

TEST(GameItems, EachDecodedPackageGetsItsOwnId) {
    const char* const text = R"({"items":[{"id":"Inventory.Coin","amount":100}]})";
    const auto first = JsonSerializer::Decode<GameItemsPackage>(text);
    const auto second = JsonSerializer::Decode<GameItemsPackage>(text);
    ASSERT_TRUE(first && second);
    EXPECT_EQ(first->items, (std::vector<GameItemAmount>{{{"Inventory", "Coin"}, 100}}));
    EXPECT_NE(first->id, second->id);
    EXPECT_EQ(JsonSerializer::Encode(*first), text);
}
