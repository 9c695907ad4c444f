/*
 * Checks that a smoke test's record is saved as JSON text inside a string of the file, and that
 * reading a file replaces the record.
 */
#include "board/play/LevelSmokeTest.h"
#include "foundation/records/json_serializer.h"

#include <gtest/gtest.h>

TEST(LevelSmokeTestAsset, KeepsItsRecordAsText) {
    LevelSmokeTestAsset asset;
    asset.Set({"Harbour", "12ab", "77", "moves", "today"});
    const std::string file = JsonSerializer::Encode(asset);
    // The quotes around the keys are escaped because the record is a string within the file's own
    // JSON.
    for (const char* key : {"n", "guid", "hash", "rec", "timeStamp"})
        EXPECT_NE(file.find(std::string("\\\"") + key + "\\\":"), file.npos) << key;

    LevelSmokeTestAsset read = JsonSerializer::Decode<LevelSmokeTestAsset>(file).value();
    EXPECT_EQ(read.Get().LevelRecording, "moves");
    const Json changed = Json::Table({{"json", R"({"rec": "others"})"}});
    std::vector<std::string> problems;
    JsonSerializer::FromTree(changed, memberType<LevelSmokeTestAsset>, &read, problems);
    EXPECT_EQ(read.Get().LevelRecording, "others");
}
