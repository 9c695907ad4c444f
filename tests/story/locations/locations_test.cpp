/*
 * Decodes and encodes the records of locations and checks that ids are found and numbers are kept.
 */
#include "foundation/records/json_serializer.h"
#include "story/locations/Location.h"
#include "story/locations/ValueRecords.h"

#include <gtest/gtest.h>

TEST(Locations, AreFoundById) {
    const auto places = JsonSerializer::Decode<LocationCollection>(R"({"locations": [
        {"id": "Workroom", "scene": {"guid": "room"}}, {"id": "Quay", "scene": {"guid": "outside"}},
        {"id": "Attic", "scene": {"guid": "room"}}, {"id": "Quay", "scene": {"guid": "other"}}]})");
    ASSERT_TRUE(places);
    // The room is listed once, at its first position, though two places use it.
    EXPECT_EQ(places->UniqueScenes(), (std::vector<std::string>{"room", "outside", "other"}));
    // The first of two equal ids wins, and upper and lower case differ.
    EXPECT_EQ(places->TryFindLocationFromId("Quay")->scene.guid, "outside");
    EXPECT_FALSE(places->TryFindLocationFromId("quay"));
}

TEST(Locations, ValuesStayAsTheyAre) {
    const JsonSerializableColor colour = Colour{2, -1, 0.25f, 0};
    EXPECT_EQ(JsonSerializer::Encode(colour), R"({"r":2,"g":-1,"b":0.25,"a":0})");
    // Only the conversion normalises: 3 and 4 have the length 5, which gives 0.6 and 0.8, while
    // encoding the record still writes 3 and 4.
    const auto turn = JsonSerializer::Decode<JsonSerializableQuaternion>(R"({"x": 3, "w": 4})");
    EXPECT_EQ(Quaternion(*turn), (Quaternion{0.6f, 0, 0, 0.8f})) << "written by hand";
    EXPECT_EQ(JsonSerializer::Encode(*turn), R"({"x":3,"y":0,"z":0,"w":4})");
    EXPECT_EQ(Quaternion(JsonSerializableQuaternion()), Quaternion()) << "left out";
    const JsonSerializableVector3 place = Vector3{1, 2, 3};
    EXPECT_EQ(JsonSerializer::Encode(place), R"({"x":1,"y":2,"z":3})");
}
