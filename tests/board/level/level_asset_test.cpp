#include "board/BoardFrom.h"
#include "board/level/LevelProxy.h"
#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>

TEST(LevelAsset, ReadsItsDocumentOnce) {
    GameAssets();
    LevelAsset asset("first", R"({"s":5})");
    const auto level = asset.LevelData();
    EXPECT_EQ(level->seed, 5);
    EXPECT_EQ(asset.LevelData(), level);

    JsonSerializer::ApplyHashtableToObject(
        asset, Json::Table({{"levelDataJSON", R"({"s":6})"}, {"contentHash", "4f"}}));
    EXPECT_EQ(asset.LevelData()->seed, 6);
    EXPECT_EQ(level->seed, 5);  // boards may still use the old one
    EXPECT_EQ(asset.ContentHash(), "4f");
}

TEST(LevelAsset, MayBeEmptyOrBroken) {
    GameAssets();
    EXPECT_FALSE(LevelAsset("empty").LevelData()->GetData<LevelBasicData>());
    EXPECT_FALSE(LevelAsset("broken", "{").LevelData());
}

TEST(LevelAsset, HasTags) {
    LevelAsset asset;
    JsonSerializer::ApplyHashtableToObject(
        asset, Json::Table({{"tags", Json::List({"easy", "", "winter"})}}));
    EXPECT_EQ(asset.Tags(), (std::vector<std::string>{"easy", "winter"}));
    EXPECT_TRUE(asset.HasTag(LevelTags::easy));
    EXPECT_FALSE(asset.HasTag("Easy"));
}

TEST(LevelProxy, DescribesItsLevel) {
    GameAssets();
    const auto asset =
        std::make_shared<LevelAsset>("first", R"({"sd": {"b": {"_type_": "b", "d": 30, "t": 4}}})");
    const LevelProxy proxy(asset, 11, 12);
    EXPECT_EQ(proxy.GetLevelAsset<LevelAsset>(), asset.get());
    EXPECT_EQ(proxy.DisplayName(), "12");
    EXPECT_EQ(proxy.LevelType(), "Challenge");
    EXPECT_EQ(proxy.Difficulty(), "Hard");
    EXPECT_FALSE(proxy.IsCompleted());
    EXPECT_EQ(LevelProxy(nullptr, 0, 1).GetLevelAsset<LevelAsset>(), nullptr);
}
